/*
 * Checks the local server through whole requests: sign-ins, saves, linked accounts, names, sync
 * keys, coupons, posts, the ranking and the switches for tests. A TestPlayer builds a packed and
 * signed request, Ask hands it to the server and reads the answer, and State gives what the server
 * has stored. Restarting the server over the same folder shows what really reached the state file.
 * Time is a plain number that the tests set, so days pass at once. Tokens depend on the order of
 * sign-ins and calls, so steps cannot be swapped freely.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "data/spec/GameSpec.h"
#include "engine/base/Random.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/NetworkManager.h"
#include "server/ServerTest.h"

using testing::HasSubstr;
using testing::Not;

namespace {

// The server sits in an optional so that it can be ended and built anew inside a test. The folder
// stays, so a new server knows only what the old one wrote there. The switches answer only when it
// was started for tests.
class Server : public ServerTest {
protected:
    Server() { Restart(); }
    void Restart(bool forTests = false) { server.emplace(folder, PackedContent("{}", "[]"), forTests); }
    WebAnswer Send(WebRequest request) override { return server->Answer(request, now); }
    int32_t Switch(const std::string& json) { return Ask({"POST", "/_test", {}, json}).code; }

    std::optional<LocalServer> server;
    // A quarter of a second is exact in a double, so time stamps can be compared without a
    // tolerance.
    double now = kStartDate + 0.25;
};

// Replaces a header, or removes it if the value is empty. It works on a copy, so one valid request
// can serve as the start of many wrong ones.
WebRequest WithHeader(WebRequest request, const std::string& name, const std::string& value) {
    std::erase_if(request.headers, [&](const auto& header) { return header.first == name; });
    if (!value.empty()) request.headers.emplace_back(name, value);
    return request;
}

// Signs the new bytes too. Without that a damaged body would already fail at its digest and never
// reach the unpacking or parsing that a case is about.
WebRequest WithBytes(WebRequest request, std::string bytes) {
    request.body = std::move(bytes);
    return WithHeader(request, "EWKG-ENC", Routes::Digest(request.body));
}

// Fixed results are needed here because the test requests are signed with the same function: if it
// changed, both sides would still agree with each other and no other test would notice.
TEST(Digest, IsTakenOverTheSaltAndTheBytesAsSent) {
    EXPECT_EQ(Routes::Digest("{}"), "ab310f72377d868e555575bc73b50c8d");
    const char* gzip = "H4sIAAAAAAACA6tWKlOyMtRRKlCyUkrMSynKz0xR0lFKAfJSUst0DYHsUqCIlaEBCBjWAgA5ruvMLwAAAA==";
    // Base64 only carries the packed bytes through the source text. The digest is taken over them
    // still packed, not over the JSON inside.
    EXPECT_EQ(Routes::Digest(Codecs::FromBase64(gzip).value()), "c51936fc6f6be3e42a6c8af31320a4b5");
}

TEST_F(Server, TheOneInsideTheGameServesTheShippedContentInTheNextFrame) {
    LocalServer::ConnectGame("");
    Make<NetworkManager>();
    bool valid = false;
    // The file is asked for from inside the answer to the version, as its address depends on that
    // number. Each of the two requests is answered a frame after it was sent, hence two frames.
    NetRequestVersionCheck::Request([&](const ResPacketVersionCheck* res) {
        NetRequestSpecData::Request(res->data->spec_version,
                                    [&](auto* file) { valid = file->spec_data->CheckIsValid(); });
    });
    Frame();
    Frame();
    EXPECT_TRUE(valid);

    NetRequestLogin::Request({}, "guest", "");
    Frame();
    EXPECT_TRUE(Files::Exists(folder + "/server/state.json"));
}

// The same device finds the same account after a restart, now no longer as a new one. The second
// sign-in puts an end to the first token, but a third that nobody uses does not put an end to the
// second. Otherwise a request that arrives twice would throw the player out.
TEST_F(Server, ASignInFindsItsAccountAgain) {
    const WebRequest guest = TestPlayer{"phone"}.Request("auth/login", R"("auth_platform":"guest","auth_id":"")");
    const auto first = Ask<ResPacketLogin>(guest).data.value();
    Restart();
    const auto second = Ask<ResPacketLogin>(guest).data.value();
    Ask(guest);  // arrives once more, and nobody goes on with it
    EXPECT_EQ(std::tuple(first.uid, first.isNew, first.isRecoveryAuth, first.time),
              std::tuple(1000001, 1, 1, kStartDate + 0.25));
    EXPECT_EQ(std::tuple(second.uid, second.isNew, second.isRecoveryAuth), std::tuple(1000001, 0, 1));
    for (const auto& [signIn, code] : {std::pair(second, 200), {first, ResPacketBase::kClientStopped}})
        EXPECT_EQ(Ask(TestPlayer{"phone", signIn.uid, signIn.token}.Request("data/getUserData")).code, code);

    // An account belongs to the platform and its id together: the guest "phone" and the facebook
    // id "phone" are two accounts, while the same facebook id leads to one account from either
    // device.
    EXPECT_EQ(SignIn("tablet").uid, 1000002);
    EXPECT_EQ(SignIn("phone", "facebook", "phone").uid, 1000003);
    EXPECT_EQ(SignIn("tablet", "facebook", "phone").uid, 1000003);
}

TEST_F(Server, ASaveIsKeptMemberForMemberUnderARisingStamp) {
    const TestPlayer player = SignIn("phone");
    EXPECT_EQ(SaveOf(player).userData.text, "null");

    // The largest unsigned 64-bit number would be rounded in a double, and the server has no use
    // for the member "unknown"; both must come back as they were sent.
    const std::string record = R"({"gold":18446744073709551615,"unknown":{"fakeValue":[0.1,null,"é"]}})";
    const double first = Ask<ResPacketSetUserData>(player.Save("{}")).data->timeStamp;
    // Both saves arrive at the same moment, so the second stamp is put a millisecond after the
    // first. Equal stamps could not tell which save is the newer.
    const double second = Ask<ResPacketSetUserData>(player.Save(record)).data->timeStamp;
    EXPECT_EQ(first, 1767614400.25);
    EXPECT_EQ(second, 1767614400.251);
    Restart();
    EXPECT_EQ(SaveOf(player), (FetchedSave{{record}, second}));

    // Zeros in an unusual form, one of them with some 400 digits, are accepted and come back as a
    // plain 0.0.
    Send(player.Save(R"({"odd":[0e100,0.)" + std::string(400, '0') + "]}"));
    EXPECT_EQ(SaveOf(player).userData.text, R"({"odd":[0.0,0.0]})");

    // A record of null clears the save and sets its stamp back to 0. It is the one save that is
    // taken without a digest.
    EXPECT_EQ(Ask(WithHeader(player.Save("null"), "EWKG-ENC", "")).code, 200);
    EXPECT_EQ(SaveOf(player), (FetchedSave{{"null"}, 0}));
}

TEST_F(Server, WrongAndHostileRequestsAreRefusedAndChangeNothing) {
    // Both phone sign-ins lead to one account, so the save that follows, made with the later
    // token, makes the earlier one worthless.
    const TestPlayer earlier = SignIn("phone"), player = SignIn("phone"), other = SignIn("tablet");
    Send(player.Save(R"({"gold":1})"));
    const std::string before = State();

    // Differs from the stored record, so a case that was wrongly accepted would show in the state.
    const WebRequest save = player.Save(R"({"gold":2})");
    const std::string blanks(LocalServer::kLargestBody, ' ');
    constexpr int32_t kStopped = ResPacketBase::kClientStopped;
    // Takes the request as a copy and returns it with another path; headers and body stay valid,
    // so only the path can be the reason for a refusal.
    const auto under = [](WebRequest request, const char* url) { return request.url = url, request; };
    // Nearly every case is a valid request with one thing wrong, so the code shows which check
    // caught it: 40101 for a token that does not fit, the code for a stopped client if it is
    // outdated or unknown, 40001 for the content and 40401 for the path. The token follows
    // "Bearer" without a blank. The gzip bomb is small as sent and passes the largest size only
    // when unpacked.
    const struct {
        const char* what;
        int32_t code;
        WebRequest request;
    } kCases[] = {
        {"no token", 40101, WithHeader(save, "Authorization", "")},
        {"a blank before the token", kStopped, WithHeader(save, "Authorization", "Bearer " + player.token)},
        {"another's token", 40101, WithHeader(save, "Authorization", "Bearer" + other.token)},
        {"a save after a newer sign-in", kStopped, earlier.Save(R"({"gold":2})")},
        {"no digest", 40001, WithHeader(save, "EWKG-ENC", "")},
        {"a digest of the JSON", 40001, WithHeader(save, "EWKG-ENC", Routes::Digest(*Codecs::Gunzip(save.body)))},
        {"not gzip", 40001, WithBytes(save, *Codecs::Gunzip(save.body))},
        {"half a gzip", 40001, WithBytes(save, save.body.substr(0, save.body.size() - 4))},
        {"a gzip bomb", 40001, player.Save("{" + blanks + "}")},
        {"too large", 40001, WithHeader(WithBytes(save, *Codecs::Gunzip(save.body) + blanks), "Content-Encoding", "")},
        {"a large call without a token", 40001, player.Request("version", blanks.substr(0, 1 << 20) + R"("a":1)")},
        {"not JSON", 40001, player.Save("{")},
        {"more after a zero byte", 40001, player.Wrap("version", player.Body("") + '\0' + "more")},
        {"no envelope", 40001, player.Wrap("version", "[]")},
        {"a save without a record", 40001, player.Request("data/setUserData", R"("data":{})")},
        {"a record that is none", 40001, player.Save("5")},
        {"endless nesting", 40001, player.Save(R"({"a":)" + std::string(200000, '[') + std::string(200000, ']') + "}")},
        {"a number beyond all", 40001, player.Save(R"({"a":9e308})")},
        {"a level beyond all", 40001, player.Request("data/setMemberData", R"("level":1e15)")},
        {"a sign-in without an id", 40001, player.Request("auth/login", R"("auth_platform":"facebook")")},
        {"linking to another's account", 40101,
         TestPlayer{"tablet", player.uid}.Request("auth/linkedPlatform",
                                                  R"("auth_platform":"facebook","auth_id":"x")")},
        {"checking another's account", 40101, TestPlayer{"tablet", player.uid, other.token}.Request("user/checker")},
        {"deleting under a wrong id", 40001, player.Request("auth/platformInitialize", R"("input_uid":1000002)")},
        {"an unknown path", 40401, under(save, "/ewk/data/nothing")},
        {"part of a segment", 40401, under(save, "/ewk/mydata/setUserData")},
        {"no path", 40401, under(save, "")},
        {"switches that are off", 40401, {"POST", "/_test", {}, R"({"post":{"uid":1000001}})"}},
    };
    for (const auto& [what, code, request] : kCases) {
        EXPECT_EQ(Ask(request).code, code) << what;
        // Compared after each case, not once at the end, so that a trace is charged to the request
        // that left it.
        EXPECT_EQ(State(), before) << what;
    }
    EXPECT_EQ(SaveOf(player).userData.text, R"({"gold":1})");
    // What stands before the last two segments of a path does not matter, but those two must match
    // in full, which is why "mydata" was refused above.
    EXPECT_EQ(Ask(under(save, "/php74/ewk_qa/data/setUserData")).code, 200);
}

// Makes one to three random changes: a byte replaced, up to 11 bytes cut out, up to 33 copied to
// another place, or a piece put in. The pieces are what parsers stumble over, such as half
// escapes, numbers just beyond 32 and 64 bits, and very long digits.
std::string Mutated(std::string text) {
    static const std::vector<std::string> kPieces = {"{",
                                                     "}",
                                                     "[",
                                                     "]",
                                                     ":",
                                                     ",",
                                                     "\"",
                                                     "\\",
                                                     "null",
                                                     "true",
                                                     "-",
                                                     "\\u0000",
                                                     "\\ud800",
                                                     "\xff",
                                                     "{}",
                                                     "[[]]",
                                                     "0.",
                                                     "0e100",
                                                     "e308",
                                                     "e-400",
                                                     "1e999",
                                                     "e2147483648",
                                                     "2147483648",
                                                     "18446744073709551616",
                                                     std::string(400, '9'),
                                                     std::string(400, '0'),
                                                     R"("uid":)",
                                                     R"("data":)"};
    // A cut can leave nothing, and then there is no position left to draw, so the loop ends early.
    for (int changes = Random::Within(1, 3); changes > 0 && !text.empty(); changes--) {
        const size_t at = size_t(Random::Below(0, int(text.size()))), length = size_t(Random::Below(0, 12));
        switch (Random::Below(0, 4)) {
            case 0:
                text[at] = char(Random::Below(0, 256));
                break;
            case 1:
                text.erase(at, length);
                break;
            case 2:
                text.insert(at, text.substr(size_t(Random::Below(0, int(text.size()))), length * 3));
                break;
            default:
                // The length is 0 to 11, so a sixth of it is 0 or 1: the piece is either pushed in
                // or takes the place of one byte.
                text.replace(at, length / 6, Random::Pick(kPieces));
        }
    }
    return text;
}

TEST_F(Server, MutatedRequestsAreServedOrRefusedWithoutATrace) {
    const std::vector<std::pair<std::string, std::string>> kSeeds = {
        {"version", ""},
        {"auth/login", R"("auth_platform":"facebook","auth_id":"f1")"},
        {"auth/linkedPlatform", R"("auth_platform":"applesign","auth_id":"a1","auth_paste":0)"},
        {"data/setUserData", R"("data":{"userData":{"a":[1.5,2e3,0.001,-7,{"b":"c"}],"d":123456.789}},"level":3)"},
        {"data/setUserData", R"("data":{"userData":{"a":[1.25,3.5,12.0e10,0.5e-7,99.9,1234567890123.456,0.0]}})"},
        {"data/setUserNickname", R"("nickname":"Ember")"},
        {"data/setUserSyncData", R"("sync_key":"ABCD")"},
        {"data/setUserPostBox", R"("id":1)"},
        {"user/coupon", R"("code":"WELCOME")"},
        {"rank/setGlobalScore", R"("score":70,"country":null,"profile":{"equipments":{"weapon":2,"costumes":[1,2]}})"},
        {"rank/getGlobalList", ""},
    };
    const TestPlayer player = SignIn("phone");
    int served = 0, refused = 0;
    for (int i = 0; i < 2000; i++) {
        const auto& [path, members] = Random::Pick(kSeeds);
        // Damage to the members alone leaves the envelope whole and gets further into the server;
        // damage to the whole body tries the envelope too.
        const std::string body = Random::Coin() ? player.Body(Mutated(members)) : Mutated(player.Body(members));
        WebRequest request = player.Wrap(path, body);
        // Three rounds of eight go below the JSON, to the packed bytes, the path and a header. As
        // 8 and 3 have no common divisor, i % 3 reaches the first three headers in turn.
        if (i % 8 == 0) request = WithBytes(request, Mutated(request.body));
        if (i % 8 == 1) request.url = Mutated(request.url);
        if (i % 8 == 2) request.headers[i % 3].second = Mutated(request.headers[i % 3].second);

        const std::string before = State();
        const bool success = Ask(request).code == 200;
        // The rule under test: a request either succeeds or leaves the state as it was. ASSERT
        // stops at the first breach, while the path and body that caused it are at hand.
        ASSERT_TRUE(success || State() == before) << path << " " << body;
        (success ? served : refused)++;
    }
    // Keeps the test from becoming empty: if nearly all requests were refused at the door, or
    // hardly any, the rule above would hold without having been tried.
    EXPECT_GT(served, 100);
    EXPECT_GT(refused, 1000);
    // The stored state must still be readable after everything that was accepted, and lead the
    // phone to its account.
    Restart();
    EXPECT_EQ(SignIn("phone").uid, player.uid);
}

TEST_F(Server, TheStateFileGivesNoSecretAway) {
    const TestPlayer player = SignIn("my-phone", "facebook", "my-sign-in");
    const std::string key = Ask<ResPacketGetUserSyncData>(player.Request("data/getUserSyncData")).data->sync_key;
    // None of these may stand in the file as plain text. The last is spelled out as a std::string
    // because a braced list in a loop needs a single type.
    for (const std::string& secret : {player.token, key, player.device, std::string("my-sign-in")})
        EXPECT_THAT(State(), Not(HasSubstr(secret)));
}

TEST_F(Server, WhatCannotBeStoredIsNotConfirmed) {
    const TestPlayer player = SignIn("phone");
    // A directory with something in it stands where the new state file would be written, so the
    // write fails whatever rights the test runs with.
    std::filesystem::create_directories(stateFile + ".new/in-the-way");
    EXPECT_EQ(Ask(player.Save("{}")).code, 50001);
    EXPECT_THAT(TakeFault(), HasSubstr("cannot write"));
    // The save that could not be written is taken back in memory as well. Otherwise the server
    // would hand out a record that a restart would lose.
    EXPECT_EQ(SaveOf(player).userData.text, "null");
}

// The file breaks off in the middle. The server starts empty instead of failing, and the sign-in
// makes it write a new state; the damaged bytes must outlive that under another name, exactly as
// they were.
TEST_F(Server, ADamagedStateFileIsKeptAside) {
    Files::Write(stateFile, R"({"lastUid":10)");
    Restart();
    EXPECT_THAT(TakeFault(), HasSubstr("cannot be read"));
    SignIn("phone");
    EXPECT_EQ(Files::Read(stateFile + ".damaged1"), R"({"lastUid":10)");
}

TEST_F(Server, ALinkedSignInLeadsToItsAccountAndIsNotTakenFromAnother) {
    const TestPlayer player = SignIn("phone"), other = SignIn("tablet");
    Send(player.Save("{}"));
    // Tries to link the same Google sign-in for whoever is given. The answer names the caller,
    // whether the sign-in already belongs to another account, and the account that holds it.
    const auto link = [&](const TestPlayer& who) {
        const char* signIn = R"("auth_platform":"googlesign","auth_id":"g1")";
        const auto data = Ask<ResPacketLinkedPlatform>(who.Request("auth/linkedPlatform", signIn)).data.value();
        return std::tuple(data.uid, data.isAuthLinked, data.accountInfo->uid, data.accountInfo->level);
    };
    EXPECT_EQ(link(player), std::tuple(player.uid, 0, player.uid, 12));
    // Links as often as the server's limit kMost, which must not push out the token the game is
    // still using.
    for (size_t i = 0; i < Secrets::kMost; i++) link(player);
    EXPECT_EQ(Ask(player.Save("{}")).code, 200) << "the game goes on with its token";
    // The sign-in stays where it is: the 1 reports another owner, and the account shown is that of
    // the first player, so the game can offer to change over to it.
    EXPECT_EQ(link(other), std::tuple(other.uid, 1, player.uid, 12));
    const TestPlayer again = SignIn("new phone", "googlesign", "g1");
    EXPECT_EQ(Ask<ResPacketConfigureUserData>(again.Request("auth/platformInfo")).data,
              (PlatformInformation{player.uid, "User1000001", 12, true, true}));
}

// The player confirms with the account's own id. The deletion and the last id given must both
// survive the restart, or the next newcomer would get 1000001 again and with it whatever still
// names the old account.
TEST_F(Server, ADeletedAccountIsGoneAndItsIdIsNotGivenAgain) {
    const TestPlayer player = SignIn("phone");
    EXPECT_EQ(Ask(player.Request("auth/platformInitialize", R"("input_uid":1000001)")).code, 200);
    Restart();
    EXPECT_EQ(Ask(player.Request("data/getUserData")).code, ResPacketBase::kClientStopped);
    EXPECT_EQ(SignIn("phone").uid, 1000002);
}

TEST_F(Server, ANicknameBelongsToOneAccount) {
    const TestPlayer player = SignIn("phone"), other = SignIn("tablet");
    const char* name = R"("nickname":"Ember")";
    EXPECT_EQ(Ask<ResPacketSetNickname>(player.Request("data/setUserNickname", name)).data->userInfo->nickname,
              "Ember");
    // A player's own name does not count as taken for that player, but it does for anyone else.
    EXPECT_FALSE(Ask<ResPacketCheckNickname>(player.Request("data/existUserNickname", name)).data->exist);
    EXPECT_TRUE(Ask<ResPacketCheckNickname>(other.Request("data/existUserNickname", name)).data->exist);
    EXPECT_EQ(Ask(other.Request("data/setUserNickname", name)).code, 40001);
    EXPECT_EQ(Ask<ResPacketLogin>(player.Request("auth/login", R"("auth_platform":"guest")")).data->nickname, "Ember");
}

TEST_F(Server, ASyncKeyCopiesTheSaveUnderANewerStamp) {
    const TestPlayer from = SignIn("phone"), to = SignIn("tablet");
    Send(to.Save(R"({"gold":1})"));
    const double before = SaveOf(to).saveTimeStamp;
    const std::string key = Ask<ResPacketGetUserSyncData>(from.Request("data/getUserSyncData")).data->sync_key;
    // Built once and sent twice. The first attempt fails because the source has no save yet, and
    // must not use up the key, since the same request succeeds later.
    const WebRequest sync = to.Request("data/setUserSyncData", R"("sync_key":")" + key + '"');
    EXPECT_EQ(Ask(sync).code, 70001) << "there is nothing to copy yet";

    Send(from.Save(R"({"gold":2})"));
    EXPECT_EQ(Ask(to.Request("data/setUserSyncData", R"("sync_key":"")")).code, 70001);
    EXPECT_EQ(Ask(from.Request("data/setUserSyncData", R"("sync_key":")" + key + '"')).code, 70001) << "its own";
    EXPECT_EQ(Ask<ResFetchedSave>(sync).data.userData.text, R"({"gold":2})");
    EXPECT_EQ(SaveOf(to).userData.text, R"({"gold":2})");
    // The copy gets a stamp of its own, above that of the save it replaces, so that it counts as
    // the newer one.
    EXPECT_GT(SaveOf(to).saveTimeStamp, before);
}

TEST_F(Server, ACouponAndItsPostPayOnce) {
    const TestPlayer player = SignIn("phone");
    EXPECT_EQ(Ask(player.Request("user/coupon", R"("code":"GUESS")")).code, 60000);
    // Letter case does not matter, and "welcome" uses up "WELCOME" too.
    EXPECT_EQ(Ask<ResPacketCoupon>(player.Request("user/coupon", R"("code":"welcome")")).data.at(0).item_count, 100);
    EXPECT_EQ(Ask(player.Request("user/coupon", R"("code":"WELCOME")")).code, 60001);

    const auto posts = Ask<ResPacketGetPost>(player.Request("data/getUserPostBox")).data->userPostBox;
    // Has to stop the test here, since the next line reads the first post.
    ASSERT_EQ(posts.size(), 1u);
    const WebRequest claim = player.Request("data/setUserPostBox", R"("id":)" + std::to_string(posts[0]->id));
    EXPECT_THAT(Ask<ResPacketSetPost>(claim).data.value().userPostBox, testing::IsEmpty());
    // The claim removed the post, so the same request sent again finds nothing to pay.
    EXPECT_EQ(Ask(claim).code, 40001);
}

TEST_F(Server, TheRankingPlacesTheBestScoreAmongTheRivals) {
    const TestPlayer player = SignIn("phone");
    const auto ranking = [&] { return Ask<ResPacketRanking>(player.Request("rank/getGlobalList")).data.value(); };
    EXPECT_GE(ranking().rankingList.size(), 5u);
    Send(player.Request("rank/setGlobalScore", R"("score":300)"));
    // A lower score later does not replace the better one: with 60 the player would not keep the
    // second place that 300 gives. Ranks begin at 1, so rank 2 is entry 1 of the list.
    Send(player.Request("rank/setGlobalScore", R"("score":60)"));
    EXPECT_EQ(ranking().myRanking->rank, 2);
    EXPECT_EQ(ranking().rankingList.at(1), ranking().myRanking);
}

TEST_F(Server, ANewcomersDaysArePaidOnceByPostAndThenTheRankingIsGlobal) {
    constexpr double kDay = 86'400;
    const TestPlayer player = SignIn("phone");
    const auto ranking = [&] { return Ask<ResPacketRanking>(player.Request("rank/getGlobalList")).data.value(); };
    // Lists which day was paid and how much; the post carries its day as the first number of its
    // flag.
    const auto paidByDay = [&] {
        std::vector<std::pair<int32_t, int32_t>> paid;
        const auto box = Ask<ResPacketGetPost>(player.Request("data/getUserPostBox")).data.value();
        for (const auto& post : box.userPostBox) paid.emplace_back(post->flag.at(0), post->item_count);
        return paid;
    };
    using testing::Pair;

    now += kDay + 400;  // the first day ends without a score
    Send(player.Request("rank/setGlobalScore", R"("score":100)"));
    const RankingDataContainer second = ranking();
    // The clock stands 400 s into the second day, so 86,400 − 400 seconds are left of it.
    EXPECT_EQ(std::tuple(second.day, second.rankType, second.remainDayRewardTime), std::tuple(2, "nru", 86'000));

    now += kDay;
    Send(player.Request("rank/setGlobalScore", R"("score":300)"));  // too late for the second day
    Restart();
    // The first day had no score and brings no post. The second pays what its ranking showed while
    // it ran, although the better score came in before the post was fetched.
    EXPECT_THAT(paidByDay(), testing::ElementsAre(Pair(2, second.myRanking->reward)));

    now += 30 * kDay;
    // The best score goes on counting on days without a new one, so days 2 to 7 make six posts,
    // and the second day is not paid again.
    EXPECT_EQ(paidByDay().size(), 6u);
    EXPECT_THAT(paidByDay().back(), Pair(7, 90));
    // From here on the place comes from the best stage in the save and no longer from the scores
    // sent, and the global ranking pays nothing by the day.
    Send(player.Save(R"({"_bestStageObscured":900})"));
    const RankingDataContainer global = ranking();
    EXPECT_EQ(std::tuple(global.rankType, global.myRanking->rank, global.myRanking->stage, global.myRanking->reward),
              std::tuple("global", 1, 900, 0));
    const TestPlayer newcomer = SignIn("tablet");
    // A newcomer is placed among the rivals of the first days, and so does not meet the 900 of the
    // player before.
    EXPECT_EQ(Ask<ResPacketRanking>(newcomer.Request("rank/getGlobalList")).data->rankingList.at(0).stage, 400);
}

TEST_F(Server, WhoFirstCameWithAWrongDateHasHisFirstDayWithTheRightOne) {
    constexpr double kYear = 365 * 86'400.0;
    const double today = now;
    // A clock that starts at zero and one that runs ten years ahead. Each gets a device name of
    // its own, so the second round does not find the first one's account.
    for (const double wrong : {0., today + 10 * kYear}) {
        const std::string device = std::to_string(wrong);
        now = wrong;
        SignIn(device);
        // The first sign-in with a right date is to count as day 1, so a day later it is day 2.
        now = today + 86'400;
        const TestPlayer player = SignIn(device);
        now += 86'400;
        EXPECT_EQ(Ask<ResPacketRanking>(player.Request("rank/getGlobalList")).data->day, 2) << wrong;
        // A clock that falls back once more must not begin the days anew; at the same right time
        // as before, it is still day 2.
        now = 0;  // once more, as with an empty battery
        SignIn(device);
        now = today + 2 * 86'400;
        EXPECT_EQ(Ask<ResPacketRanking>(SignIn(device).Request("rank/getGlobalList")).data->day, 2) << wrong;
    }
}

TEST_F(Server, AVersionChangesWithItsFileAlone) {
    const auto versions = [&] {
        return Ask<ResPacketVersionCheck>(TestPlayer{"phone"}.Request("version")).data.value();
    };
    const auto before = versions();
    // Replaces the content under a running server. Only the number of the changed file may move,
    // or players would load the other file again for nothing, and the old number no longer leads
    // to a file.
    server->content = PackedContent(R"({"spec_vip":[]})", "[]");
    EXPECT_GT(versions().spec_version, 0);
    EXPECT_NE(versions().spec_version, before.spec_version);
    EXPECT_EQ(versions().language_version, before.language_version);
    EXPECT_EQ(Send({"GET", "/prod/Emberwake/spec_data_" + std::to_string(before.spec_version) + ".gz", {}, ""}).status,
              404);
}

TEST_F(Server, SwitchesHoldUntilTheyAreChanged) {
    Restart(true);
    const TestPlayer player = SignIn("phone");
    EXPECT_EQ(Switch(R"({"status":3,"options":{"VERSION_AOS_MAX":"9"},"post":{"uid":1000001,"item_count":5}})"), 200);
    // The unknown account makes the whole order fail, its valid part included: the status is still
    // 3 below. VERSION_AOS_MIN shows that options left out of an order keep their values.
    EXPECT_EQ(Switch(R"({"status":0,"post":{"uid":7}})"), 40001);
    const auto version = Ask<ResPacketVersionCheck>(player.Request("version")).data.value();
    EXPECT_EQ(std::tuple(version.status, version.optionData->VERSION_AOS_MAX, version.optionData->VERSION_AOS_MIN),
              std::tuple(3, "9", "0"));
    EXPECT_EQ(Ask<ResPacketChecker>(player.Request("user/checker")).data->newPostCount, 1);

    // Three ways for a save to go wrong. Dropped or answered with an error it is not stored; with
    // a lost answer it is stored and the game just does not hear of it. That one comes last, as it
    // leaves a save behind.
    for (const auto& [mishap, kept] :
         {std::pair(R"("drop":true)", "null"), {R"("code":500)", "null"}, {R"("lose":true)", "{}"}}) {
        Switch(R"({"path":"data/setUserData",)" + std::string(mishap) + "}");
        EXPECT_THAT(Send(player.Save("{}")).body, Not(HasSubstr("timeStamp"))) << mishap;
        EXPECT_EQ(SaveOf(player).userData.text, kept) << mishap;
    }
    // Naming the path without a mishap ends the one that was set.
    Switch(R"({"path":"data/setUserData"})");
    EXPECT_EQ(Ask(player.Save("{}")).code, 200);
    // Asking for the switches is not itself entered among the calls, so the save is still the last
    // one.
    EXPECT_EQ(Ask<Switches>({"GET", "/_test", {}, ""}).calls.back(),
              (ReceivedCall{"data/setUserData", true, true, true}));
}

}  // namespace
