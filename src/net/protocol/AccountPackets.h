// Requests and answers of the account: version, sign-in, linked sign-ins, nickname.
#pragma once

#include "net/protocol/EnvelopePackets.h"

// Has no token member, so `Send` in NetRequests.cpp fills in the uid alone.
struct ReqPacketUid : ReqPacketBase {
    int32_t uid = 0;  // the signed-in account
    FIELDS_OF(ReqPacketBase, uid)
};
// `Send` finds uid and token by their names and fills in both, so a packet derived from this one
// gets them without code of its own.
struct ReqPacketAccount : ReqPacketBase {
    int32_t uid = 0;
    std::string token;
    FIELDS_OF(ReqPacketBase, uid, token)
};

// "version"
struct ResPacketVersionCheckData {
    // Values such as 1, 2 and 4 are neither open for IsServerOpen nor closed for IsServerClosed,
    // so one test is not the opposite of the other.
    int32_t status = 0;  // 0: open; 3, 5 and 6: closed
    int32_t uid = 0;
    int32_t app_version = 0, spec_version = 0, language_version = 0;
    // Input for ApplyServerOptions, to be checked for none first, since that function takes a
    // reference.
    std::optional<ResOptionData> optionData;
    FIELDS(status, uid, app_version, spec_version, language_version, optionData)
};
struct ResPacketVersionCheck : ResPacketBase {
    // Can be none even though an answer arrived, so a reader checks the answer pointer, then this,
    // and then uses the fields.
    std::optional<ResPacketVersionCheckData> data;
    FIELDS_OF(ResPacketBase, data)
};

// "auth/login"
struct ReqPacketLogin : ReqPacketBase {
    // A login carries neither uid nor token: both come back in ResPacketLoginData, and `Send`
    // skips what a packet lacks.
    std::string auth_platform, auth_id;
    FIELDS_OF(ReqPacketBase, auth_platform, auth_id)
};
struct ResPacketLoginData {
    int32_t uid = 0;
    std::string nickname;
    int32_t isNew = 0, isBanned = 0;
    // A double holds whole seconds exactly far beyond 2038, where int32_t would overflow. This
    // `time` is a plain number, unlike the TimeData of the same name in ResPacketBase.
    double time = 0, created = 0;  // Unix seconds: now, and the sign-up
    std::string token;
    int32_t save_duration = 0;
    int32_t isRecoveryAuth = 0;  // 0: a cached sign-in found no account
    FIELDS(uid, nickname, isNew, isBanned, time, created, token, save_duration, isRecoveryAuth)
};
struct ResPacketLogin : ResPacketBase {
    std::optional<ResPacketLoginData> data;
    FIELDS_OF(ResPacketBase, data)
};

// "auth/linkedPlatform"
struct ReqPacketLinkedPlatform : ReqPacketBase {
    std::string auth_platform, auth_id;
    // `Send` first puts the signed-in account here, and NetRequestLinkedPlatform then overwrites
    // it with the uid that its caller passes.
    int32_t uid = 0;
    int32_t auth_paste = 0;
    FIELDS_OF(ReqPacketBase, auth_platform, auth_id, uid, auth_paste)
};
struct AccountInfoData {
    std::string nickname;
    int32_t level = 0;
    int32_t uid = 0;
    FIELDS(nickname, level, uid)
};
struct ResPacketLinkedPlatformData {
    int32_t uid = 0;
    std::string nickname;
    int32_t isNew = 0, isBanned = 0;
    double time = 0, created = 0;
    std::string token;
    int32_t save_duration = 0;
    int32_t isAuthLinked = 0;  // 1: the sign-in belongs to the account described
    // Needs a check of its own: it can be none while the record around it is present.
    std::optional<AccountInfoData> accountInfo;
    FIELDS(uid, nickname, isNew, isBanned, time, created, token, save_duration, isAuthLinked, accountInfo)
};
struct ResPacketLinkedPlatform : ResPacketBase {
    std::optional<ResPacketLinkedPlatformData> data;
    FIELDS_OF(ResPacketBase, data)
};

// "auth/platformInfo"
struct PlatformInformation {
    int32_t uid = 0;
    std::string nickname;
    int32_t level = 0;
    bool guest = false, google = false, apple = false, facebook = false, onestore = false;  // linked sign-ins
    FIELDS(uid, nickname, level, guest, google, apple, facebook, onestore)
};
struct ResPacketConfigureUserData : ResPacketBase {
    std::optional<PlatformInformation> data;
    FIELDS_OF(ResPacketBase, data)
};

// "auth/platformInitialize": deletes the account
struct ReqPacketDeleteUserData : ReqPacketBase {
    // Filled in from the signed-in account, independently of what the player typed, so the request
    // carries both numbers side by side.
    int32_t uid = 0;
    int32_t input_uid = 0;  // as the player typed it
    std::string token;
    FIELDS_OF(ReqPacketBase, uid, input_uid, token)
};
struct AccountDeleteResult {
    std::string account;
    FIELDS(account)
};
struct ResPacketDeleteUserData : ResPacketBase {
    std::optional<AccountDeleteResult> data;
    FIELDS_OF(ResPacketBase, data)
};

// "data/existUserNickname" and "data/setUserNickname"
struct ReqPacketNickname : ReqPacketAccount {
    // Checking and setting a nickname share this packet. FIELDS_OF names ReqPacketAccount as the
    // base, which brings uid and token along with the sender's fields.
    std::string nickname;
    FIELDS_OF(ReqPacketAccount, nickname)
};
struct ResPacketCheckNicknameData {
    bool exist = false;
    FIELDS(exist)
};
struct ResPacketCheckNickname : ResPacketBase {
    std::optional<ResPacketCheckNicknameData> data;
    FIELDS_OF(ResPacketBase, data)
};
struct UserInfo {
    int32_t uid = 0;
    std::string nickname;
    int32_t is_nickname = 0;
    std::string login_device_id;
    int32_t version = 0;
    // `created` is text here, while the login answers carry theirs as a number.
    std::string token, created;
    FIELDS(uid, nickname, is_nickname, login_device_id, version, token, created)
};
struct ResPacketSetNicknameData {
    // The second optional on the way to the user: `data` may be present and this still none.
    std::optional<UserInfo> userInfo;
    FIELDS(userInfo)
};
struct ResPacketSetNickname : ResPacketBase {
    std::optional<ResPacketSetNicknameData> data;
    FIELDS_OF(ResPacketBase, data)
};

// "users/teamname/save"
struct ReqPacketSetName : ReqPacketBase {
    // The caller of NetRequestSetName chooses this uid. The packet has no token member, so none is
    // sent.
    int32_t uid = 0;
    std::string teamname;
    FIELDS_OF(ReqPacketBase, uid, teamname)
};
struct ResPacketSetNameData {
    std::string teamname;
    FIELDS(teamname)
};
struct ResPacketSetName : ResPacketBase {
    std::optional<ResPacketSetNameData> data;
    FIELDS_OF(ResPacketBase, data)
};
