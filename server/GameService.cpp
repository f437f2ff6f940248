/*
 * Answers the game's packets. Find picks an endpoint by the end of the path, and the endpoint
 * reads the request from JSON, runs one handler and writes the answer as JSON. The handlers keep
 * no state of their own: they work on the accounts in Call, and most on call.caller, the account
 * that asks, which must be set before such a handler runs. Saved records pass through as raw text.
 */
#include "server/GameService.h"

#include <algorithm>
#include <cctype>
#include <cmath>

#include "engine/base/Codecs.h"
#include "net/protocol/Routes.h"
#include "server/RankingService.h"

// The packets with a saved record, as the server sees them: it keeps the record without reading it.
struct RawUserData {
    RawJson userData;
    FIELDS(userData)
};
struct RawSave : RawUserData {
    double saveTimeStamp = 0;
    FIELDS_OF(RawUserData, saveTimeStamp)
};
struct ReqRawSave : ReqPacketSetMemberData {
    RawUserData data;
    FIELDS_OF(ReqPacketSetMemberData, data)
};
template <class Data>
struct ResWith : ResPacketBase {
    Data data;
    FIELDS_OF(ResPacketBase, data)
};

namespace {

constexpr std::string_view kGuest = "guest";
constexpr int32_t kSaveDuration = 600;
// A Hangul syllable takes three bytes in UTF-8, so a name can have 16 of them.
constexpr size_t kLongestName = 48;  // bytes

// ---- The account

void Version(Call& call, const ReqPacketBase& req, ResPacketVersionCheck& res) {
    const Account* known = call.accounts.Find([&](const Account& account) { return account.devices.Has(req.d); });
    // The uid goes out only when the call's code is not success and the device is known; otherwise
    // it is 0.
    res.data = {.status = call.switches.status,
                .uid = known && call.code != ResPacketBase::kSuccess ? known->uid : 0,
                .app_version = 1,
                .spec_version = call.content.tables.Version(),
                .language_version = call.content.texts.Version(),
                .optionData = call.switches.options};
}

// A guest is known by the device.
const std::string& SignInId(const auto& req) {
    // The result refers to a field of the request and must not outlive it.
    const std::string& id = req.auth_platform == kGuest ? req.d : req.auth_id;
    Require(!req.auth_platform.empty() && req.auth_platform.size() <= kLongestName && !id.empty());
    return id;
}

// A device whose date was wrong at the first sign-in has its first day when it signs in with a right one.
void MendFirstDay(Account& account, double now) {
    constexpr double kOldestAccount = 1'704'067'200;  // 2024/01/01, as the option BASE_DATE_YYYYMMDD
    // A first day of 50 seconds after 1970, or one still ahead of the clock, becomes the present
    // second. While the clock itself is before the limit, nothing is changed.
    if (now >= kOldestAccount && (account.created > now || account.created < kOldestAccount))
        account.created = std::floor(now);
}

void DescribeAccount(const Call& call, const Account& account, auto& data) {
    data.uid = account.uid;
    data.nickname = account.nickname;
    data.time = call.now;
    data.created = account.created;
    data.save_duration = kSaveDuration;
}

void Login(Call& call, const ReqPacketLogin& req, ResPacketLogin& res) {
    Account* known = call.accounts.WithSignIn(req.auth_platform, SignInId(req));
    Account& account = known ? *known : call.accounts.Create(call.now);
    // The index makes the entry at the first sign-in on a platform; an id that is already there is
    // not added twice.
    account.keys[req.auth_platform].Add(SignInId(req));
    account.devices.Add(req.d);
    MendFirstDay(account, call.now);
    DescribeAccount(call, account, res.data.emplace());
    // Sixteen bytes make 32 hex digits. The answer is the one place where the token stands in
    // plain form, as the account keeps its digest. Earlier tokens are not ended here.
    res.data->token = Codecs::Hex(Codecs::RandomBytes(16));
    account.tokens.Add(res.data->token);
    res.data->isNew = !known;
    res.data->isRecoveryAuth = 1;
}

// No token comes with this call, so the device must be one that has signed in to the account. It keeps its token.
void LinkPlatform(Call& call, const ReqPacketLinkedPlatform& req, ResPacketLinkedPlatform& res) {
    Account* account = call.accounts.WithUid(req.uid);
    Require(account && account->devices.Has(req.d), Refusal::kWrongToken);
    const Account* owner = call.accounts.WithSignIn(req.auth_platform, SignInId(req));
    // An id that already has an owner is not moved to the asking account.
    if (!owner) account->keys[req.auth_platform].Add(SignInId(req));

    // The head of the answer is the asking account, accountInfo the owner of the id. They are the
    // same when the id was free, or was this account's already; only the second case sets
    // isAuthLinked.
    const Account& described = owner ? *owner : *account;
    DescribeAccount(call, *account, res.data.emplace());
    res.data->isAuthLinked = owner != nullptr;
    res.data->accountInfo = {described.nickname, described.level, described.uid};
}

void PlatformInfo(Call& call, const ReqPacketAccount&, ResPacketConfigureUserData& res) {
    const Account& account = *call.caller;
    res.data = {.uid = account.uid,
                .nickname = account.nickname,
                .level = account.level,
                .guest = account.keys.contains("guest"),
                .google = account.keys.contains("googlesign"),
                .apple = account.keys.contains("applesign"),
                .facebook = account.keys.contains("facebook"),
                .onestore = account.keys.contains("onestore")};
}

void DeleteAccount(Call& call, const ReqPacketDeleteUserData& req, ResPacketDeleteUserData& res) {
    Require(req.input_uid == req.uid);
    // This moves the accounts behind it in the list, so call.caller must not be used from here on.
    std::erase_if(call.accounts.list, [&](const Account& account) { return account.uid == req.uid; });
    res.data.emplace();
}

bool IsTaken(Call& call, const std::string& nickname) {
    // The caller's own name does not count as taken, so it can be set again. Names are compared
    // byte for byte: "Ann" and "ann" are two names.
    return call.accounts.Find(
        [&](const Account& account) { return &account != call.caller && account.nickname == nickname; });
}

void CheckNickname(Call& call, const ReqPacketNickname& req, ResPacketCheckNickname& res) {
    res.data = {IsTaken(call, req.nickname)};
}

void SetNickname(Call& call, const ReqPacketNickname& req, ResPacketSetNickname& res) {
    // Asked again although the client can check first: another player may have taken the name in
    // between.
    Require(!req.nickname.empty() && req.nickname.size() <= kLongestName && !IsTaken(call, req.nickname));
    call.caller->nickname = req.nickname;
    res.data = {UserInfo{req.uid, req.nickname, 1, "", 1, req.token, ""}};
}

void SetTeamName(Call& call, const ReqPacketSetName& req, ResPacketSetName& res) {
    // An empty team name is allowed, and clears the old one.
    Require(req.teamname.size() <= kLongestName);
    call.caller->teamname = req.teamname;
    res.data = {req.teamname};
}

// ---- The save

void GetUserData(Call& call, const ReqPacketAccount&, ResWith<RawSave>& res) {
    res.data = {{call.caller->userData}, call.caller->timeStamp};
}

void SetMemberData(Call& call, const ReqPacketSetMemberData& req, ResPacketSetMemberData&) {
    call.caller->level = Fit<int32_t>(req.level);
}

// Only a record that is written as null deletes the save; one that is missing is a broken request.
void SetUserData(Call& call, const ReqRawSave& req, ResPacketSetUserData& res) {
    Account& account = *call.caller;
    const bool reset = req.data.userData.text == "null";
    account.Save(req.data.userData, call.now);
    Require(reset || (call.isSigned && account.HasSave()));
    account.level = Fit<int32_t>(req.level);
    res.data = {.matched = 1, .modified = 1, .optionData = call.switches.options, .timeStamp = account.timeStamp};
    // The answer above has already copied the new stamp. With 0 in the account, the next save
    // takes its stamp from the clock alone.
    if (reset) account.timeStamp = 0;
}

std::string InCapitals(std::string_view typed) {
    std::string text(Trim(typed));
    // The cast is needed because toupper is undefined for negative values, which bytes above 127
    // can be as plain char.
    for (char& c : text) c = char(std::toupper(static_cast<unsigned char>(c)));
    return text;
}

void GetSyncKey(Call& call, const ReqPacketAccount&, ResPacketGetUserSyncData& res) {
    // Six bytes give a key of 12 digits. The digest is made of the form in capitals, so Sync has
    // to bring the typed key to capitals before it looks.
    res.data = {InCapitals(Codecs::Hex(Codecs::RandomBytes(6)))};
    call.caller->syncKeys.Add(res.data->sync_key);
}

void Sync(Call& call, const ReqPacketSetUserSyncData& req, ResWith<RawUserData>& res) {
    const Account* source =
        call.accounts.Find([&](const Account& account) { return account.syncKeys.Has(InCapitals(req.sync_key)); });
    // A player's own key is refused, and so is one of an account without a save. The key is not
    // used up: it works again until newer ones push it out.
    Require(source && source != call.caller && source->HasSave(), ResPacketSetUserSyncData::kKeyRefused);
    // Only the record and the level are copied; name, mailbox and score stay the caller's. The
    // stamp is a new one of the caller's own, not that of the source.
    call.caller->Save(source->userData, call.now);
    call.caller->level = source->level;
    res.data.userData = source->userData;
}

// ---- Mailbox and coupons

UserPostBox PostBoxOf(const Account& account) {
    UserPostBox box;
    // Each post is copied, so the box stays whole when the account's list changes.
    for (const auto& post : account.posts) box.userPostBox.push_back(std::make_shared<ResPacketGetPostData>(post));
    return box;
}

void GetPosts(Call& call, const ReqPacketAccount&, ResPacketGetPost& res) { res.data = PostBoxOf(*call.caller); }

void ClaimPost(Call& call, const ReqPacketSetPost& req, ResPacketSetPost& res) {
    // An id that is not in the box is refused, so a second claim of the same post fails.
    Require(std::erase_if(call.caller->posts, [&](const auto& post) { return post.id == req.id; }) > 0);
    res.data = PostBoxOf(*call.caller);
}

void Coupon(Call& call, const ReqPacketCoupon& req, ResPacketCoupon& res) {
    // The codes here have to be in capitals, as the typed one is brought to capitals before the
    // lookup.
    static const std::map<std::string, std::vector<ResPacketDataCoupon>> kCoupons = {{"WELCOME", {{"gem", 0, 100}}}};
    constexpr int32_t kUnknown = ResPacketCoupon::kFirstRefusal, kUsed = kUnknown + 1;

    const std::string code = InCapitals(req.code);
    Require(kCoupons.contains(code), kUnknown);
    Require(std::ranges::count(call.caller->usedCoupons, code) == 0, kUsed);
    // Kept in the same form, so "welcome" and " WELCOME " count as one coupon and work once for
    // each account.
    call.caller->usedCoupons.push_back(code);
    res.data = kCoupons.at(code);
    // A reward goes into the answer and also into the mailbox: WELCOME leaves one post with 100 of
    // "gem".
    for (const ResPacketDataCoupon& reward : res.data) {
        ResPacketGetPostData post;
        post.item_type = reward.item_type;
        post.item_idx = reward.item_idx;
        post.item_count = reward.item_count;
        post.message = "mail_coupon_reward";
        call.caller->AddPost(post);
    }
}

void VeskCoupon(Call&, const ReqPacketUid& req, ResPacketGetVeskCoupon& res) {
    res.data = {UserVeskCouponDataInfo{req.uid, "LOCAL", 0, "", ""}};
}

// ---- Ranking

void SetScore(Call& call, const ReqRanking& req, ResPacketBase&) {
    // With a best of 500, a score of 400 changes nothing, 500 replaces only the equipment, and 600
    // replaces both.
    if (req.score < call.caller->score) return;
    call.caller->score = req.score;
    call.caller->equipments = req.profile.equipments;
}

void Ranking(Call& call, const ReqPacketUid&, ResPacketRanking& res) {
    res.data = RankingService::ViewOf(call.accounts, *call.caller, call.now);
}

// ---- Logs and services

void Checker(Call& call, const ReqPacketAccount& req, ResPacketChecker& res) {
    // Looks the account up by the request's own token instead of using call.caller, and refuses a
    // uid that is not that account's.
    const Account* account = call.accounts.WithToken(req.token);
    Require(account && account->uid == req.uid, Refusal::kWrongToken);
    res.data = {int32_t(account->posts.size()), call.switches.options};
}

void Notices(Call&, const ReqPacketNotice&, ResPacketNotice& res) { res.data.emplace(); }

// Leaves the answer as it was made, so the client gets its code and times and no more.
template <class Req, class Res>
void Acknowledge(Call&, const Req&, Res&) {}

// ---- From bytes to handlers

void Stamp(ResPacketBase& res, int32_t code, double now) {
    constexpr double kKoreanTimeAhead = 9 * 3600;
    res.code = code;
    res.time = {now, now + kKoreanTimeAhead, 0};
}

template <class Req>
Req Read(const Call& call, std::string_view json) {
    Req req;
    FromJson(json, req);
    Require(!req.d.empty());
    // Packets without a uid compile without this test, and calls without a caller pass it. For the
    // rest, the uid in the body must be the caller's, so handlers can use req.uid as the caller's
    // number.
    if constexpr (requires { req.uid; }) Require(!call.caller || call.caller->uid == req.uid, Refusal::kWrongToken);
    return req;
}

// type_identity_t keeps the handler out of the deduction: the packet types come from the route
// alone, which is what lets the handler be left out.
template <class Req, class Res>
Endpoint Serve(Route<Req, Res> route, std::type_identity_t<void (*)(Call&, const Req&, Res&)> handle = Acknowledge) {
    return {route.subUrl, route.rules, [=](Call& call, std::string_view json) {
                // Comes before the handler, so SetScore cannot change the score before the ended
                // days are closed.
                if (call.caller) RankingService::CloseEndedDays(call.accounts, *call.caller, call.now);
                Res res;
                // A form has no JSON body to read, so its handler gets an empty request and none
                // of the tests in Read.
                handle(call, route.rules & kForm ? Req() : Read<Req>(call, json), res);
                // Stamped last, so code and times come from the call whatever the handler wrote
                // there.
                Stamp(res, call.code, call.now);
                return ToJson(res);
            }};
}

// Keeps the address and rules of a route but takes the packet types from the handler, for packets
// whose record stays raw text.
template <class Req, class Res>
Endpoint ServeRaw(auto route, void (*handle)(Call&, const Req&, Res&)) {
    return Serve(Route<Req, Res>{route.subUrl, route.rules}, handle);
}

}  // namespace

const Endpoint* GameService::Find(std::string_view path) {
    using namespace Routes;
    // Built at the first call and kept to the end of the program, so the pointers given out stay
    // valid.
    static const Endpoint kEndpoints[] = {
        Serve(kVersion, Version),
        Serve(kLogin, Login),
        Serve(kLinkedPlatform, LinkPlatform),
        Serve(kPlatformInfo, PlatformInfo),
        Serve(kDeleteAccount, DeleteAccount),
        Serve(kCheckNickname, CheckNickname),
        Serve(kSetNickname, SetNickname),
        Serve(kSetTeamName, SetTeamName),
        ServeRaw(kGetUserData, GetUserData),
        ServeRaw(kSetUserData, SetUserData),
        Serve(kSetMemberData, SetMemberData),
        Serve(kGetSyncKey, GetSyncKey),
        ServeRaw(kSync, Sync),
        Serve(kGetPosts, GetPosts),
        Serve(kClaimPost, ClaimPost),
        Serve(kCoupon, Coupon),
        Serve(kVeskCoupon, VeskCoupon),
        Serve(kRanking, Ranking),
        Serve(kScore, SetScore),
        Serve(kJewelLog),
        Serve(kChecker, Checker),
        Serve(kNotice, Notices),
        Serve(kTableVersions),
        Serve(kResume),
    };
    // The slash makes the last part match as a whole: an endpoint "sync" would answer "/api/sync"
    // but not "/api/resync".
    for (const Endpoint& endpoint : kEndpoints)
        if (path.ends_with("/" + std::string(endpoint.subUrl))) return &endpoint;
    return nullptr;
}

// The bare answer, with a code and times like any other but no data, for a reply that no handler
// makes.
std::string GameService::Envelope(int32_t code, double now) {
    ResPacketBase res;
    Stamp(res, code, now);
    return ToJson(res);
}
