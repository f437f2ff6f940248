/*
 * Builds the requests of the game and hands them to NetworkManager as commands. A Request function
 * picks a route and, where needed, a `fill` function for the fields that its caller supplies.
 * `Send` creates the packet, puts in sender, account and token, runs `fill` and starts the command
 * together with the callback. Tables and texts take a detour through Download, which first turns
 * the version into a file name. Saves also have their callback wrapped, so that ServerStamp learns
 * how each one ended.
 */
#include "net/protocol/NetRequests.h"

#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/ServerStamp.h"
#include "data/spec/FixedTables.h"
#include "data/spec/GameSpec.h"
#include "net/protocol/CountryCode.h"
#include "net/protocol/NetworkManager.h"
#include "net/protocol/WebCommand.h"

namespace {

template <class Res>
using Handler = NetReqCompleteHandler<Res>;

// `fill` sets what is not the sender's or the account's.
template <class Req, class Res, class Fill>
void Send(Route<Req, Res> route, Handler<Res> callback, Fill fill) {
    // A fresh packet for each call, so fields that nobody sets keep the defaults of their
    // declaration.
    Req req;
    req.SetSender();
    // Decided at compile time for each packet type: ReqPacketLogin has neither field,
    // ReqPacketCoupon has a uid but no token, and ReqPacketAccount has both. A renamed member
    // would be skipped silently.
    if constexpr (requires { req.uid; }) req.uid = PlayerDataManager::UID;
    if constexpr (requires { req.token; }) req.token = NetworkManager::Token;
    // Runs after the defaults, so it may replace them, as the linking request does with the uid.
    // It also runs before `Send` returns, which is why the callers' lambdas can capture their
    // parameters by reference.
    fill(req);
    // NetworkManager tells commands apart by this pointer, so two equal requests are still two
    // commands.
    NetworkManager::StartNetwork(std::make_shared<WebCommand<Req, Res>>(route, std::move(req), std::move(callback)));
}

template <class Req, class Res>
void Send(Route<Req, Res> route, Handler<Res> callback) {
    Send(route, std::move(callback), [](Req&) {});
}

template <class Req, class Res>
void Download(Route<Req, Res> route, int32_t version, Handler<Res> callback) {
    // The version is part of what names the file, so the packet itself needs no field for it. The
    // route's rules are carried over unchanged.
    const std::string file = Routes::FileOf(route.subUrl, version);
    Send(Route<Req, Res>{file, route.rules}, std::move(callback));
}

// Serves two packet types, the save and the member data, which therefore must both keep these four
// member names.
void SetMemberData(auto& req) {
    req.level = PlayerDataManager::GetLevel();
    req.vip_level = PlayerDataManager::GetVipLevel();
    req.vip_point = PlayerDataManager::GetAccumulatedVipPoint();
    req.play_time = PlayerDataManager::GetGamePlayData().playtime;
}

// Whoever sends the record, and whether or not that sender is still there for the answer, the stamp follows.
Handler<ResPacketSetUserData> FollowedByStamp(Handler<ResPacketSetUserData> callback) {
    // SaveSent runs while the handler is being built, before the command starts, and its result
    // ties the later SaveEnded to this save. The wrapper has no owner, so it runs even when the
    // original sender is gone; the inner callback still checks its own owner.
    return [save = ServerStamp::SaveSent(), callback = std::move(callback)](ResPacketSetUserData* res) {
        // Three things are needed: an answer, code 200 and data. Otherwise SaveEnded gets none,
        // which also covers requests that failed or were dropped.
        const bool confirmed = res && res->code == ResPacketBase::kSuccess && res->data;
        ServerStamp::SaveEnded(save, confirmed ? std::optional(res->data->timeStamp) : std::nullopt);
        // Called last, so that the callback already finds ServerStamp up to date.
        callback(res);
    };
}

}  // namespace

void NetRequestVersionCheck::Request(Handler<ResPacketVersionCheck> callback) { Send(Routes::kVersion, callback); }

void NetRequestLogin::Request(Handler<ResPacketLogin> callback, std::string auth_platform, std::string auth_id) {
    Send(Routes::kLogin, callback, [&](auto& req) {
        req.auth_platform = auth_platform;
        req.auth_id = auth_id;
    });
}

void NetRequestLinkedPlatform::Request(Handler<ResPacketLinkedPlatform> callback, std::string auth_platform,
                                       std::string auth_id, int32_t auth_paste, int32_t uid) {
    Send(Routes::kLinkedPlatform, callback, [&](auto& req) {
        req.auth_platform = auth_platform;
        req.auth_id = auth_id;
        req.auth_paste = auth_paste;
        // Replaces the signed-in uid that `Send` has just put in.
        req.uid = uid;
    });
}

void NetRequestConfigureUserData::Request(Handler<ResPacketConfigureUserData> callback) {
    Send(Routes::kPlatformInfo, callback);
}

void NetRequestDeleteUserData::Request(Handler<ResPacketDeleteUserData> callback, int32_t input_uid) {
    // Goes beside the uid of the signed-in account and does not replace it.
    Send(Routes::kDeleteAccount, callback, [&](auto& req) { req.input_uid = input_uid; });
}

void NetRequestCheckNickname::Request(Handler<ResPacketCheckNickname> callback, std::string nickname) {
    Send(Routes::kCheckNickname, callback, [&](auto& req) { req.nickname = nickname; });
}

void NetRequestSetNickname::Request(Handler<ResPacketSetNickname> callback, std::string nickname) {
    Send(Routes::kSetNickname, callback, [&](auto& req) { req.nickname = nickname; });
}

void NetRequestSetName::Request(Handler<ResPacketSetName> callback, int32_t uid, std::string teamName) {
    Send(Routes::kSetTeamName, callback, [&](auto& req) {
        // Replaces the uid that `Send` filled in, so the caller's value is the one sent.
        req.uid = uid;
        req.teamname = teamName;
    });
}

void NetRequestGetUserData::Request(Handler<ResPacketGetUserData> callback) { Send(Routes::kGetUserData, callback); }

void NetRequestSetUserData::Request(Handler<ResPacketSetUserData> callback,
                                    std::optional<std::vector<std::string>> cp_order_id_arr, int32_t force_set) {
    // The handler is wrapped here, so callers of Request need not touch ServerStamp themselves.
    Send(Routes::kSetUserData, FollowedByStamp(callback), [&](auto& req) {
        SetMemberData(req);
        req.data.userData = PlayerDataManager::playerData;
        req.cp_order_id_arr = cp_order_id_arr;
        req.force_set = force_set;
    });
}

void NetRequestSetUserData::RequestReset(Handler<ResPacketSetUserData> callback) {
    // Shares the answer type of a save but sends no record, so it is not wrapped in
    // FollowedByStamp.
    Send(Routes::kResetUserData, callback);
}

void NetRequestSetMemberData::Request(Handler<ResPacketSetMemberData> callback) {
    // Refreshes the four member values without sending the player's record.
    Send(Routes::kSetMemberData, callback, [](auto& req) { SetMemberData(req); });
}

void NetRequestGetUserSyncData::Request(Handler<ResPacketGetUserSyncData> callback) {
    Send(Routes::kGetSyncKey, callback);
}

void NetRequestSetUserSyncData::Request(Handler<ResPacketSetUserSyncData> callback, std::string code) {
    Send(Routes::kSync, callback, [&](auto& req) { req.sync_key = code; });
}

void NetRequestSpecData::Request(int32_t version, Handler<ResPacketSpecData> callback) {
    Download(Routes::kTables, version, callback);
}

void NetRequestLangauge::Request(int32_t version, Handler<ResPacketLanguageData> callback) {
    Download(Routes::kTexts, version, callback);
}

void NetRequestGetPost::Request(Handler<ResPacketGetPost> callback) { Send(Routes::kGetPosts, callback); }

void NetRequestSetPost::Request(Handler<ResPacketSetPost> callback, int32_t id) {
    Send(Routes::kClaimPost, callback, [&](auto& req) { req.id = id; });
}

void NetRequestCoupon::Request(Handler<ResPacketCoupon> callback, std::string code) {
    Send(Routes::kCoupon, callback, [&](auto& req) { req.code = code; });
}

void NetRequestGetVeskCoupon::Request(Handler<ResPacketGetVeskCoupon> callback) { Send(Routes::kVeskCoupon, callback); }

void NetRequestRanking::Request(Handler<ResPacketRanking> callback) {
    // While the option is 0 the callback is dropped uncalled; it does not even get a null answer.
    if (Utils::BEGINNER_RANK_VIEW != 0) Send(Routes::kRanking, callback);
}

void NetPostRankingScore::Request(uint64_t score, int32_t weapon, std::vector<int32_t> costumes) {
    if (Utils::BEGINNER_RANK_VIEW == 0) return;
    // The empty handler means that nobody learns whether the score arrived.
    Send(Routes::kScore, {}, [&](auto& req) {
        req.score = int32_t(score);
        // Takes what an earlier lookup left behind and starts none here, so the country may still
        // be unknown.
        req.country = CountryCode::Code;
        // Set by position, so the values must stay in the order in which the target declares its
        // members.
        req.profile.equipments = {PlayerDataManager::GetVipLevel(), weapon, costumes};
    });
}

void NetRequestJewelChangeLog::Request(Handler<ResPacketJewelChangeLog> callback, eJewelChangeLogType type,
                                       int32_t changeJewel, int32_t jewel, std::string where) {
    // The type chooses the field: a Consume of 30 sets `spend` to 30 and leaves `gain` at its
    // default, and another type does the reverse.
    Send(Routes::kJewelLog, callback, [&](auto& req) {
        (type == eJewelChangeLogType::Consume ? req.spend : req.gain) = changeJewel;
        req.jewel = jewel;
        req.desc = where;
    });
}

void NetRequestChecker::Request(Handler<ResPacketChecker> callback) { Send(Routes::kChecker, callback); }

void NetRequestNotice::Request(Handler<ResPacketNotice> callback, std::string country) {
    Send(Routes::kNotice, callback, [&](auto& req) { req.country = country; });
}

void NetRequestGetSpecDataVersion::Request(Handler<ResPacketGetSpecDataVersion> callback) {
    Send(Routes::kTableVersions, callback);
}

void NetRequestResume::Request() { Send(Routes::kResume, {}); }
