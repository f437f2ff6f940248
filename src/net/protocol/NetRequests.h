// Everything the game asks of the game server and the content host. The account id, the token and what the player's
// record knows are filled in here. The answers' records are in the packet headers of this folder.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "net/protocol/NetReqCompleteHandler.h"
#include "net/protocol/PostPackets.h"
#include "net/protocol/RankingPackets.h"
#include "net/protocol/SavePackets.h"
#include "net/protocol/ServicePackets.h"

// ---- The account

struct NetRequestVersionCheck {
    // The options inside the answer take effect only when ApplyServerOptions is called with them.
    static void Request(NetReqCompleteHandler<ResPacketVersionCheck> callback);
};
struct NetRequestLogin {
    // `auth_platform` takes the names in SignInPlatform, such as "googlesign", and `auth_id` is
    // the id that a sign-in reports to its callback. The uid and token for later requests come
    // with the answer.
    static void Request(NetReqCompleteHandler<ResPacketLogin> callback, std::string auth_platform, std::string auth_id);
};
struct NetRequestLinkedPlatform {
    // The uid is sent as given, in place of the signed-in account's. In the answer, `isAuthLinked`
    // tells whether the sign-in belongs to the account described.
    static void Request(NetReqCompleteHandler<ResPacketLinkedPlatform> callback, std::string auth_platform,
                        std::string auth_id, int32_t auth_paste, int32_t uid);
};
struct NetRequestConfigureUserData {
    // The answer has one flag for each kind of sign-in, so several can be set at once.
    static void Request(NetReqCompleteHandler<ResPacketConfigureUserData> callback);
};
struct NetRequestDeleteUserData {
    // Sends the typed number together with the signed-in uid and the token.
    static void Request(NetReqCompleteHandler<ResPacketDeleteUserData> callback, int32_t input_uid);
};
struct NetRequestCheckNickname {
    // The result is `exist` in the answer's data. Setting the name is a request of its own.
    static void Request(NetReqCompleteHandler<ResPacketCheckNickname> callback, std::string nickname);
};
struct NetRequestSetNickname {
    static void Request(NetReqCompleteHandler<ResPacketSetNickname> callback, std::string nickname);
};
struct NetRequestSetName {
    // Needs the uid from its caller, unlike the nickname requests, which use the signed-in
    // account.
    static void Request(NetReqCompleteHandler<ResPacketSetName> callback, int32_t uid, std::string teamName);
};

// ---- The save

struct NetRequestGetUserData {
    static void Request(NetReqCompleteHandler<ResPacketGetUserData> callback);
};
struct NetRequestSetUserData {
    // ServerStamp is told the outcome before the callback runs, and also when the callback's owner
    // is gone. With the defaults, no order ids are sent and `force_set` is 0.
    static void Request(NetReqCompleteHandler<ResPacketSetUserData> callback,
                        std::optional<std::vector<std::string>> cp_order_id_arr = std::nullopt, int32_t force_set = 0);
    static void RequestReset(NetReqCompleteHandler<ResPacketSetUserData> callback);  // deletes the server's copy
};
struct NetRequestSetMemberData {
    // Sends level, VIP level, VIP points and play time, the same values that accompany a save.
    static void Request(NetReqCompleteHandler<ResPacketSetMemberData> callback);
};
struct NetRequestGetUserSyncData {
    static void Request(NetReqCompleteHandler<ResPacketGetUserSyncData> callback);
};
struct NetRequestSetUserSyncData {
    // The code travels as the packet's `sync_key`.
    static void Request(NetReqCompleteHandler<ResPacketSetUserSyncData> callback, std::string code);
};

// ---- Tables and texts, from the content host

struct NetRequestSpecData {
    // The version selects the file to fetch, so it has to be one that the content host really has.
    static void Request(int32_t version, NetReqCompleteHandler<ResPacketSpecData> callback);
};
struct NetRequestLangauge {
    static void Request(int32_t version, NetReqCompleteHandler<ResPacketLanguageData> callback);
};

// ---- Mailbox and coupons

struct NetRequestGetPost {
    // The posts lie two steps down, in `data` and then `userPostBox`, and `data` may be none.
    static void Request(NetReqCompleteHandler<ResPacketGetPost> callback);
};
struct NetRequestSetPost {
    // The answer has the same shape as the mailbox request's, a list of posts.
    static void Request(NetReqCompleteHandler<ResPacketSetPost> callback, int32_t id);
};
struct NetRequestCoupon {
    // A refusal shows in the answer's `code`, so look at that before reading the list of items.
    static void Request(NetReqCompleteHandler<ResPacketCoupon> callback, std::string code);
};
struct NetRequestGetVeskCoupon {
    static void Request(NetReqCompleteHandler<ResPacketGetVeskCoupon> callback);
};

// ---- Ranking. While the server has it switched off, nothing is sent and nobody is called.

struct NetRequestRanking {
    // Do not let a window wait for this callback alone: with the ranking off it never comes.
    static void Request(NetReqCompleteHandler<ResPacketRanking> callback);
};
struct NetPostRankingScore {
    // Takes no callback, so success and failure look the same to the caller.
    static void Request(uint64_t score, int32_t weapon, std::vector<int32_t> costumes);
};

// ---- Logs and services

struct NetRequestJewelChangeLog {
    // Pass `changeJewel` as an amount; its direction is told by `type`, which selects the field it
    // is sent in.
    static void Request(NetReqCompleteHandler<ResPacketJewelChangeLog> callback, eJewelChangeLogType type,
                        int32_t changeJewel, int32_t jewel, std::string where);
};
struct NetRequestChecker {
    static void Request(NetReqCompleteHandler<ResPacketChecker> callback);
};
struct NetRequestNotice {
    // The country is sent exactly as passed; no lookup is made here.
    static void Request(NetReqCompleteHandler<ResPacketNotice> callback, std::string country);
};
struct NetRequestGetSpecDataVersion {
    static void Request(NetReqCompleteHandler<ResPacketGetSpecDataVersion> callback);
};
struct NetRequestResume {
    // Sent without a handler, so the answer reaches nobody.
    static void Request();
};
