// Requests and answers that carry the player's record, and the two table downloads.
#pragma once

#include <memory>
#include <vector>

#include "net/protocol/AccountPackets.h"

struct GameSpec;
struct LocalizedTextSpecData;
namespace KZ {
struct PlayerData;
}

// "data/getUserData"
struct ResPacketDataGetUserData {
    RawJson userData;  // a record that may be damaged, or null
    double saveTimeStamp = 0;
    FIELDS(userData, saveTimeStamp)
    bool HasSave() const { return !userData.text.empty() && userData.text != "null"; }
};
struct ResPacketGetUserData : ResPacketBase {
    std::optional<ResPacketDataGetUserData> data;
    FIELDS_OF(ResPacketBase, data)
};

// "data/setUserData"
struct ReqPacketDataSetUserData {
    std::shared_ptr<KZ::PlayerData> userData;  // none: deletes the save
    FIELDS(userData)
};
struct ReqPacketSetUserData : ReqPacketAccount {
    ReqPacketDataSetUserData data;
    int64_t level = 0;
    int32_t vip_level = 0, vip_point = 0;
    int32_t play_time = 0;  // seconds
    std::optional<std::vector<std::string>> cp_order_id_arr;
    int32_t force_set = 0;
    FIELDS_OF(ReqPacketAccount, data, level, vip_level, vip_point, play_time, cp_order_id_arr, force_set)
};
struct ResPacketDataSetUser {
    int32_t matched = 0, modified = 0, inserted = 0;
    std::optional<ResOptionData> optionData;
    double timeStamp = 0;
    FIELDS(matched, modified, inserted, optionData, timeStamp)
};
struct ResPacketSetUserData : ResPacketBase {
    std::optional<ResPacketDataSetUser> data;
    FIELDS_OF(ResPacketBase, data)
};

// "data/setMemberData"
struct ReqPacketSetMemberData : ReqPacketAccount {
    int64_t level = 0;
    int32_t vip_level = 0, vip_point = 0;
    int32_t play_time = 0;
    FIELDS_OF(ReqPacketAccount, level, vip_level, vip_point, play_time)
};
struct ResPacketSetMemberData : ResPacketBase {};

// "data/getUserSyncData" and "data/setUserSyncData": moves the save to another account by a code
struct ResPacketGetUserSyncDataData {
    std::string sync_key;
    FIELDS(sync_key)
};
struct ResPacketGetUserSyncData : ResPacketBase {
    std::optional<ResPacketGetUserSyncDataData> data;
    FIELDS_OF(ResPacketBase, data)
};
struct ReqPacketSetUserSyncData : ReqPacketAccount {
    std::string sync_key;  // as the player typed it
    FIELDS_OF(ReqPacketAccount, sync_key)
};
struct ResPacketSetUserSyncDataData {
    std::shared_ptr<KZ::PlayerData> userData;
    FIELDS(userData)
};
struct ResPacketSetUserSyncData : ResPacketBase {
    static constexpr int32_t kKeyRefused = 70001;

    std::optional<ResPacketSetUserSyncDataData> data;
    FIELDS_OF(ResPacketBase, data)
};

// Downloads from the content host: the whole file is the answer.
struct ResPacketSpecData : ResPacketBase {
    std::shared_ptr<GameSpec> spec_data;
    FIELDS_OF(ResPacketBase, spec_data)
};
struct ResPacketLanguageData : ResPacketBase {
    std::vector<LocalizedTextSpecData> spec_localizing;
    FIELDS_OF(ResPacketBase, spec_localizing)
};
