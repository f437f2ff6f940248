/*
 * Compares the client's requests with the exact method, address, headers and body that the server
 * is to receive, then checks what comes back through the callbacks. The fixture loads the tables,
 * makes the network manager, signs in and sets a fresh player record, since the expected bodies
 * carry the uid, the token and values of that record. A call only starts a request; the Frame or
 * Run after it lets it reach the local server, whose last request and paths are then read.
 */
#include <gmock/gmock.h>

#include "GameTest.h"
#include "TestServer.h"
#include "TestTables.h"
#include "data/BuildVersion.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "engine/io/Storage.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/NetworkManager.h"
#include "net/protocol/Routes.h"
#include "stage/host/ActionArcadeSystem.h"

namespace {

class NetRequests : public GameTest {
protected:
    NetRequests() {
        TestTables::Load();
        Make<NetworkManager>();
        server.SignIn();
        ActionArcadeSystem::Initialized = true;
        PlayerDataManager::playerData = std::make_shared<KZ::PlayerData>();
    }

    KZ::PlayerData& Record() { return *PlayerDataManager::playerData; }

    TestServer server;
    const std::string version = std::to_string(BuildVersion::BUNDLE_VERSION());
};

TEST_F(NetRequests, EachGoesOverTheWireAsTheServerExpects) {
    // Without this the ranking requests would send nothing, as a later test shows.
    Utils::BEGINNER_RANK_VIEW = 1;
    Record().obscuredlevel = 7;
    Record().gamePlayData.playtime = 90;
    const std::string uid = R"(,"uid":1000001)", token = R"(,"token":")" + NetworkManager::Token + '"';
    // The bodies are compared as text, so these fragments fix the order of the members as well as
    // their values. RequestReset cannot use the member fragment: it sends zeros although the
    // record holds level 7.
    const std::string account = uid + token, member = R"(,"level":7,"vip_level":0,"vip_point":0,"play_time":90)";
    const std::string noOrders = R"(,"cp_order_id_arr":null,"force_set":0)";
    // Each kind adds to the one before: Bearer brings the Authorization header, Signed the digest
    // as well.
    enum Headers { Plain, Bearer, Signed };
    const struct {
        std::string path;
        Headers headers;
        std::string members;
        // A plain function pointer takes only lambdas without captures, so the entries use static
        // calls and fixed values.
        void (*send)();
    } kCases[] = {
        {"version", Plain, "", [] { NetRequestVersionCheck::Request({}); }},
        {"auth/login", Plain, R"(,"auth_platform":"facebook","auth_id":"f1")",
         [] { NetRequestLogin::Request({}, "facebook", "f1"); }},
        {"auth/linkedPlatform", Plain, R"(,"auth_platform":"facebook","auth_id":"f1","uid":5,"auth_paste":1)",
         [] { NetRequestLinkedPlatform::Request({}, "facebook", "f1", 1, 5); }},
        {"auth/platformInfo", Bearer, account, [] { NetRequestConfigureUserData::Request({}); }},
        {"auth/platformInitialize", Bearer, uid + R"(,"input_uid":5)" + token,
         [] { NetRequestDeleteUserData::Request({}, 5); }},
        {"data/getUserData", Bearer, account, [] { NetRequestGetUserData::Request({}); }},
        {"data/setUserData", Signed, account + R"(,"data":{"userData":)" + ToJson(Record()) + "}" + member + noOrders,
         [] { NetRequestSetUserData::Request({}); }},
        {"data/setUserData", Bearer,
         account + R"(,"data":{"userData":null},"level":0,"vip_level":0,"vip_point":0,"play_time":0)" + noOrders,
         [] { NetRequestSetUserData::RequestReset({}); }},
        {"data/setMemberData", Bearer, account + member, [] { NetRequestSetMemberData::Request({}); }},
        {"data/getUserSyncData", Bearer, account, [] { NetRequestGetUserSyncData::Request({}); }},
        {"data/setUserSyncData", Bearer, account + R"(,"sync_key":"K")",
         [] { NetRequestSetUserSyncData::Request({}, "K"); }},
        {"data/existUserNickname", Bearer, account + R"(,"nickname":"N")",
         [] { NetRequestCheckNickname::Request({}, "N"); }},
        {"data/setUserNickname", Bearer, account + R"(,"nickname":"N")",
         [] { NetRequestSetNickname::Request({}, "N"); }},
        {"users/teamname/save", Bearer, R"(,"uid":5,"teamname":"T")", [] { NetRequestSetName::Request({}, 5, "T"); }},
        {"data/getUserPostBox", Bearer, account, [] { NetRequestGetPost::Request({}); }},
        {"data/setUserPostBox", Bearer, uid + R"(,"id":3)" + token, [] { NetRequestSetPost::Request({}, 3); }},
        {"user/coupon", Bearer, uid + R"(,"code":"C")", [] { NetRequestCoupon::Request({}, "C"); }},
        {"user/couponChecker", Bearer, uid, [] { NetRequestGetVeskCoupon::Request({}); }},
        {"rank/getGlobalList", Bearer, uid, [] { NetRequestRanking::Request({}); }},
        {"rank/setGlobalScore", Bearer,
         uid + R"(,"score":9,"country":null,"profile":{"equipments":{"vip":0,"weapon":2,"costumes":[4,5]}})",
         [] {
             // Only the lower 32 bits travel: 4294967305 becomes the 9 in the expected body.
             NetPostRankingScore::Request((1ull << 32) + 9, 2, {4, 5});
         }},
        {"logs/setCurrencyJewel", Plain, uid + R"(,"jewel":100,"spend":30,"gain":0,"desc":"shop")",
         [] { NetRequestJewelChangeLog::Request({}, eJewelChangeLogType::Consume, 30, 100, "shop"); }},
        {"logs/setCurrencyJewel", Plain, uid + R"(,"jewel":100,"spend":0,"gain":30,"desc":"")",
         [] { NetRequestJewelChangeLog::Request({}, eJewelChangeLogType::Increase, 30, 100, ""); }},
        {"user/checker", Plain, account, [] { NetRequestChecker::Request({}); }},
        {"notice", Bearer, R"(,"country":"KR")", [] { NetRequestNotice::Request({}, "KR"); }},
        {"spec/getSpecDataVersion", Plain, "", [] { NetRequestGetSpecDataVersion::Request({}); }},
    };
    const std::string envelope = R"({"v":)" + version + R"(,"p":"android","d":")" + Files::DeviceId() + '"';
    for (const auto& [path, headers, members, send] : kCases) {
        SCOPED_TRACE(path);
        send();
        Frame();
        const WebRequest& sent = server.lastRequest;
        // Content-Length counts the body as sent, that is packed, while LastBody below gives the
        // readable text.
        WebHeaders expected = {{"Content-Type", "application/json"},
                               {"Content-Encoding", "gzip"},
                               {"Content-Length", std::to_string(sent.body.size())}};
        // The digest is taken over the packed bytes too, and it has to stand before Authorization
        // because the lists are compared in order.
        if (headers == Signed) expected.emplace_back("EWKG-ENC", Routes::Digest(sent.body));
        if (headers != Plain) expected.emplace_back("Authorization", "Bearer" + NetworkManager::Token);
        EXPECT_EQ(sent.method + " " + sent.url, "POST http://127.0.0.1:8787/ewk/" + path);
        EXPECT_EQ(sent.headers, expected);
        EXPECT_EQ(server.LastBody(), envelope + members + "}");
        // A single path proves that nothing else was sent, and taking it clears the list for the
        // next case.
        EXPECT_EQ(server.TakePaths(), Paths{path});
    }
}

TEST_F(NetRequests, ResumeIsAForm) {
    Files::Write(folder + "/device", "a b&c");
    Files::SetDataFolder(folder);  // the id is read once a run
    NetRequestResume::Request();
    Frame();
    // The space becomes %20 and the ampersand %26, which keeps it from ending the field d; this
    // body is not packed.
    EXPECT_EQ(server.lastRequest.body, "v=" + version + "&p=android&d=a%20b%26c");
}

TEST_F(NetRequests, WithoutATokenNoHeaderIsSent) {
    // An empty token has to drop the header altogether, not send it with nothing behind Bearer.
    NetworkManager::SetToken("");
    NetRequestGetPost::Request({});
    Frame();
    EXPECT_FALSE(server.switches.calls.at(0).withToken);
}

TEST_F(NetRequests, ARankingThatIsSwitchedOffSendsNothingAndNeverAnswers) {
    // A call of this lambda would fail the test; the second of running below gives a late answer
    // time to come.
    NetRequestRanking::Request([](auto*) { ADD_FAILURE(); });
    NetPostRankingScore::Request(60, 1, {});
    Run(1);
    EXPECT_EQ(server.TakePaths(), Paths{});
}

TEST_F(NetRequests, TablesAndTextsComeUnderTheVersionsThatTheServerAnnounces) {
    GameSpec tables;
    std::vector<LocalizedTextSpecData> texts;
    // The version numbers are known only in this answer, so both downloads start inside it and
    // need more time than the single Frame used elsewhere.
    NetRequestVersionCheck::Request([&](const ResPacketVersionCheck* res) {
        NetRequestSpecData::Request(res->data->spec_version, [&](auto* file) { tables = *file->spec_data; });
        NetRequestLangauge::Request(res->data->language_version, [&](auto* file) { texts = file->spec_localizing; });
    });
    Run(0.1);
    EXPECT_TRUE(tables == TestTables::Make());
    EXPECT_EQ(texts.at(0).vn, "vn");

    bool refused = false;
    // A version that the server does not hold still calls back, with spec_data unset.
    NetRequestSpecData::Request(31, [&](auto* file) { refused = !file->spec_data; });
    Frame();
    EXPECT_EQ(server.lastRequest.method + " " + server.lastRequest.url,
              "GET http://127.0.0.1:8787/prod/Emberwake/spec_data_31.gz");
    EXPECT_TRUE(refused);
}

TEST_F(NetRequests, TheRecordComesBackAsItWasSaved) {
    // These values are easily damaged on the way: UINT64_MAX has no exact double, 0.1 + 0.2 needs
    // 17 digits to come back as 0.30000000000000004, and the mail holds quotes, a line break and
    // letters beyond ASCII.
    Record().monsterKillCnt = UINT64_MAX;
    Record().stepPlayTimeNew = 0.1 + 0.2;
    Record().mail = "\"불씨\"\n";
    double stamp = 0;
    ResPacketDataGetUserData fetched;
    NetRequestSetUserData::Request([&](auto* res) { stamp = res->data->timeStamp; });
    // Both requests are made before the Frame, so the save has to be handled before the read.
    NetRequestGetUserData::Request([&](auto* res) { fetched = *res->data; });
    Frame();
    EXPECT_EQ(fetched.userData.text, ToJson(Record()));
    EXPECT_EQ(fetched.saveTimeStamp, stamp);
    EXPECT_NEAR(stamp, kStartDate, 1);
}

}  // namespace
