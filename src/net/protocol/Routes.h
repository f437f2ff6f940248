// The protocol: each path of the game server with its request, its answer and its rules. Game and local server both
// read it from here.
#pragma once

#include <string>
#include <string_view>

#include "net/protocol/PostPackets.h"
#include "net/protocol/RankingPackets.h"
#include "net/protocol/SavePackets.h"
#include "net/protocol/ServicePackets.h"

// Without other rules, a request is a POST of compressed JSON.
enum RouteRule : unsigned {
    kBearer = 1,     // the token travels in a header
    kSigned = 2,     // a digest of the body travels in a header
    kSave = 4,       // the answer may hold protected values of older builds, and counts only if all of it can be read
    kForm = 8,       // form fields in the place of JSON
    kUnheard = 16,   // nothing comes of the answer, not even of a code that stops the game
    kDownload = 32,  // a GET from the content host; the version and ".gz" follow the path
};

template <class Req, class Res>
struct Route {
    std::string_view subUrl;
    unsigned rules = 0;
};

namespace Routes {

constexpr Route<ReqPacketBase, ResPacketVersionCheck> kVersion{"version"};
constexpr Route<ReqPacketLogin, ResPacketLogin> kLogin{"auth/login"};
constexpr Route<ReqPacketLinkedPlatform, ResPacketLinkedPlatform> kLinkedPlatform{"auth/linkedPlatform"};
constexpr Route<ReqPacketAccount, ResPacketConfigureUserData> kPlatformInfo{"auth/platformInfo", kBearer};
constexpr Route<ReqPacketDeleteUserData, ResPacketDeleteUserData> kDeleteAccount{"auth/platformInitialize", kBearer};
constexpr Route<ReqPacketNickname, ResPacketCheckNickname> kCheckNickname{"data/existUserNickname", kBearer};
constexpr Route<ReqPacketNickname, ResPacketSetNickname> kSetNickname{"data/setUserNickname", kBearer};
constexpr Route<ReqPacketSetName, ResPacketSetName> kSetTeamName{"users/teamname/save", kBearer};

constexpr Route<ReqPacketAccount, ResPacketGetUserData> kGetUserData{"data/getUserData", kBearer | kSave};
constexpr Route<ReqPacketSetUserData, ResPacketSetUserData> kSetUserData{"data/setUserData", kBearer | kSave | kSigned};
constexpr decltype(kSetUserData) kResetUserData{kSetUserData.subUrl, kBearer | kSave};
constexpr Route<ReqPacketSetMemberData, ResPacketSetMemberData> kSetMemberData{"data/setMemberData", kBearer};
constexpr Route<ReqPacketAccount, ResPacketGetUserSyncData> kGetSyncKey{"data/getUserSyncData", kBearer};
constexpr Route<ReqPacketSetUserSyncData, ResPacketSetUserSyncData> kSync{"data/setUserSyncData", kBearer};

constexpr Route<ReqPacketBase, ResPacketSpecData> kTables{"prod/Emberwake/spec_data_", kDownload};
constexpr Route<ReqPacketBase, ResPacketLanguageData> kTexts{"prod/Emberwake/spec_language_", kDownload};

constexpr Route<ReqPacketAccount, ResPacketGetPost> kGetPosts{"data/getUserPostBox", kBearer};
constexpr Route<ReqPacketSetPost, ResPacketSetPost> kClaimPost{"data/setUserPostBox", kBearer};
constexpr Route<ReqPacketCoupon, ResPacketCoupon> kCoupon{"user/coupon", kBearer};
constexpr Route<ReqPacketUid, ResPacketGetVeskCoupon> kVeskCoupon{"user/couponChecker", kBearer};

constexpr Route<ReqPacketUid, ResPacketRanking> kRanking{"rank/getGlobalList", kBearer};
constexpr Route<ReqRanking, ResPacketBase> kScore{"rank/setGlobalScore", kBearer | kUnheard};

constexpr Route<ReqPacketJewelChangeLog, ResPacketJewelChangeLog> kJewelLog{"logs/setCurrencyJewel"};
constexpr Route<ReqPacketAccount, ResPacketChecker> kChecker{"user/checker"};
constexpr Route<ReqPacketNotice, ResPacketNotice> kNotice{"notice", kBearer};
constexpr Route<ReqPacketBase, ResPacketGetSpecDataVersion> kTableVersions{"spec/getSpecDataVersion"};
constexpr Route<ReqPacketBase, ResPacketBase> kResume{"resume", kForm | kUnheard};

inline std::string FileOf(std::string_view download, int32_t version) {
    return std::string(download) + std::to_string(version) + ".gz";
}

constexpr const char* kTokenHeader = "Authorization";
constexpr std::string_view kTokenStart = "Bearer";  // no blank follows
constexpr const char* kDigestHeader = "EWKG-ENC";
std::string Digest(std::string_view bodyAsSent);

}  // namespace Routes
