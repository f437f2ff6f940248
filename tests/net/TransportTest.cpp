#include <gmock/gmock.h>

#include "GameTest.h"
#include "TestServer.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/NetworkManager.h"
#include "net/protocol/ReachabilityManager.h"
#include "net/protocol/WebCommand.h"
#include "stage/host/ActionArcadeSystem.h"

namespace {

using Lines = std::vector<std::string>;

class Transport : public GameTest {
protected:
    Transport() {
        server.SignIn();
        NetworkManager::OnNetworkError.Add(network, [this](const std::string& message) { Hear("error " + message); });
        NetworkManager::OnAccountBlocked.Add(network,
                                             [this] { Hear("blocked " + std::to_string(PlayerDataManager::UID)); });
        NetworkManager::OnClientStopped.Add(network, [this] { Hear("stopped"); });
    }

    void Hear(std::string line) { heard.push_back(std::move(line)); }
    auto Noted(std::string name) {
        return [=, this](const ResPacketBase* res) { Hear(name + " " + (res ? std::to_string(res->code) : "none")); };
    }
    Lines HeardWithin(double seconds) {
        Run(seconds);
        return std::exchange(heard, {});
    }

    TestServer server;
    NetworkManager* network = Make<NetworkManager>();
    Lines heard;
};

class TransportInGame : public Transport {
protected:
    TransportInGame() { ActionArcadeSystem::Initialized = true; }
};

TEST_F(Transport, AFailureAtTheStartEndsAllExchangesAndTheRetryReplaysThemInOrder) {
    int windowsClosed = 0;
    NetworkManager::OnRetry.Add(network, [&] { windowsClosed++; });
    server.Fail("version", {.drop = true});
    server.Fail("data/getUserPostBox", {.delay_ms = 500});
    NetRequestGetPost::Request(Noted("posts"));
    NetRequestVersionCheck::Request(Noted("version"));
    NetRequestChecker::Request(Noted("checker"));
    EXPECT_EQ(HeardWithin(1), Lines{"error The connection was closed"});

    server.switches.mishaps.clear();
    server.TakePaths();
    EXPECT_TRUE(NetworkManager::TryRetry());
    EXPECT_EQ(windowsClosed, 1);
    EXPECT_EQ(HeardWithin(1), (Lines{"posts 200", "version 200", "checker 200"}));
    EXPECT_EQ(server.TakePaths(), (Paths{"data/getUserPostBox", "version", "user/checker"}));
    EXPECT_FALSE(NetworkManager::TryRetry());
}

TEST_F(Transport, CommandsThatOverlapAtTheStartAreSentAndCompletedOnce) {
    server.Fail("version", {.delay_ms = 500});
    NetRequestVersionCheck::Request(Noted("version"));
    NetRequestChecker::Request(Noted("checker"));
    NetRequestGetPost::Request(Noted("posts"));
    EXPECT_TRUE(NetworkManager::TryRetry());
    EXPECT_EQ(HeardWithin(2), (Lines{"checker 200", "posts 200", "version 200"}));
    EXPECT_EQ(server.TakePaths(), (Paths{"version", "user/checker", "data/getUserPostBox"}));
}

TEST_F(Transport, AnAbandonedExchangeDoesNotDisturbTheRetryOfItsCommand) {
    NetRequestVersionCheck::Request(Noted("version"));
    Web::SetReachable(Reachability::None);
    NetRequestChecker::Request(Noted("checker"));
    Web::SetReachable(Reachability::Carrier);
    NetworkManager::TryRetry();
    EXPECT_EQ(HeardWithin(1), (Lines{"error Network Offline", "version 200", "checker 200"}));
}

TEST_F(Transport, OfflineAndSilentServersAreNamedInTheError) {
    Web::SetReachable(Reachability::None);
    NetRequestVersionCheck::Request(Noted("version"));
    EXPECT_EQ(HeardWithin(1), Lines{"error Network Offline"});
    EXPECT_EQ(server.TakePaths(), Paths{});

    Web::SetReachable(Reachability::Carrier);
    server.Fail("version", {.delay_ms = 20000});
    NetworkManager::TryRetry();
    EXPECT_EQ(HeardWithin(14.9), Lines{});
    EXPECT_EQ(HeardWithin(10), Lines{"error Timeout"});
}

TEST_F(Transport, ADownloadHasLongerThanACall) {
    server.Fail("spec_data", {.delay_ms = 50000});
    NetRequestSpecData::Request(server.content.tables.Version(), Noted("tables"));
    EXPECT_EQ(HeardWithin(51), Lines{"tables 0"});
}

TEST_F(Transport, ACommandLeftPendingFromTheStartIsGivenUpOnlyOnce) {
    server.Fail("version", {.drop = true, .delay_ms = 500});
    NetRequestVersionCheck::Request(Noted("version"));
    ActionArcadeSystem::Initialized = true;
    EXPECT_EQ(HeardWithin(1), Lines{"version none"});
    EXPECT_FALSE(NetworkManager::TryRetry());
}

TEST_F(Transport, ARequestThatCannotBeWrittenIsNotSent) {
    struct Unwritable : WebCommand<ReqPacketBase, ResPacketVersionCheck> {
        using WebCommand::WebCommand;
        std::string RequestString() const override { throw std::runtime_error("no ink"); }
    };
    NetworkManager::StartNetwork(std::make_shared<Unwritable>(Routes::kVersion, ReqPacketBase(), Noted("version")));
    EXPECT_EQ(HeardWithin(1), Lines{"version none"});
    EXPECT_THAT(TakeFault(), testing::HasSubstr("no ink"));
    EXPECT_EQ(server.TakePaths(), Paths{});
    EXPECT_FALSE(NetworkManager::TryRetry());
}

TEST_F(TransportInGame, AFailureConcernsOnlyItsOwnCommand) {
    server.Fail("logs/setCurrencyJewel", {.drop = true});
    server.Fail("data/getUserPostBox", {.delay_ms = 500});
    NetRequestGetPost::Request(Noted("posts"));
    NetRequestJewelChangeLog::Request(Noted("log"), eJewelChangeLogType::Consume, 1, 1, "");
    EXPECT_EQ(HeardWithin(1), (Lines{"log none", "posts 200"}));
}

TEST_F(TransportInGame, WhatIsNotSentCompletesWithNoneAfterTheCall) {
    Web::SetReachable(Reachability::None);
    NetRequestGetPost::Request(Noted("offline"));
    Web::SetReachable(Reachability::Carrier);
    NetRequestChecker::Request(Noted("in flight"));
    NetworkManager::IsStopNetwork = true;
    NetRequestGetPost::Request(Noted("stopped"));
    EXPECT_EQ(heard, Lines{});
    EXPECT_EQ(HeardWithin(0.02), (Lines{"in flight 200", "offline none", "stopped none"}));
    EXPECT_EQ(server.TakePaths(), Paths{"user/checker"});
}

TEST_F(TransportInGame, TheOwnerIsAskedAtDelivery) {
    Component* window = Make<Component>();
    NetRequestGetPost::Request({window, Noted("closed window")});
    NetRequestGetPost::Request({network, Noted("open window")});
    window->node->Destroy();
    EXPECT_EQ(HeardWithin(1), Lines{"open window 200"});
}

TEST_F(TransportInGame, AnswersAreReadWhateverTheirHttpStatus) {
    const std::pair<const char*, const char*> kCases[] = {
        {" \r\n{\"code\": 200, \"unknown\": [1]}\n", "version 200"},
        {R"({"code": 500, "msg": {"odd": 1}, "data": "odd"})", "version 500"},
        {R"({"code": {"fakeValue": 200}})", "version 0"},
        {"<html>Bad Gateway</html>", "version none"},
        {"", "version none"},
        {"null", "version none"},
        {"[]", "version none"},
    };
    for (const auto& [text, expected] : kCases) {
        server.Fail("version", {.raw = text});
        NetRequestVersionCheck::Request(Noted("version"));
        EXPECT_EQ(HeardWithin(0.1), Lines{expected}) << text;
    }
}

TEST_F(TransportInGame, AServerSaveArrivesInTodaysFormAndUnjudged) {
    const auto arrived = [&](const std::string& record) {
        server.Fail("data/getUserData", {.raw = R"({"code":200,"data":{"userData":)" + record + "}}"});
        NetRequestGetUserData::Request([&](auto* res) { Hear(res->data->userData.text); });
        return HeardWithin(0.1).at(0);
    };
    EXPECT_EQ(arrived(R"({"exp":{"currentCryptoKey":4,"fakeValue":77}})"), R"({"exp":77})");
    EXPECT_EQ(arrived(R"({"exp":"much"})"), R"({"exp":"much"})");
}

TEST_F(Transport, ABlockedAccountFreezesTheGameAndLearnsItsId) {
    const int32_t uid = std::exchange(PlayerDataManager::UID, 0);
    server.Fail("version", {.code = 921001});
    NetRequestVersionCheck::Request(Noted("version"));
    EXPECT_EQ(HeardWithin(1), Lines{"blocked " + std::to_string(uid)});

    TimeScale::Set(2);
    EXPECT_EQ(Clock::scale, 0);
    EXPECT_TRUE(NetworkManager::IsStopNetwork);
}

TEST_F(TransportInGame, TheStopCodeCountsWithoutACallbackButNotForUnheardRequests) {
    server.Fail("resume", {.code = 10003});
    NetRequestResume::Request();
    EXPECT_EQ(HeardWithin(1), Lines{});

    server.Fail("logs/setCurrencyJewel", {.code = 10003});
    NetRequestJewelChangeLog::Request({}, eJewelChangeLogType::Increase, 1, 1, "");
    EXPECT_EQ(HeardWithin(1), Lines{"stopped"});
    EXPECT_EQ(Clock::scale, 0);
}

TEST_F(TransportInGame, AFailedExchangeHasTheReachabilityVerifiedAgain) {
    Make<ReachabilityManager>();
    Run(1);
    for (const bool networkIsGone : {false, true}) {
        server.Fail("user/checker", {.drop = true});
        if (networkIsGone) server.Fail("reachable", {.drop = true});
        NetRequestChecker::Request({});
        Run(1);
        EXPECT_EQ(ReachabilityManager::IsNetworkErrorOrOffline(), networkIsGone);
    }
    server.Mend("reachable");
    Run(3);
    EXPECT_TRUE(ReachabilityManager::IsNetworkOnline());
}

TEST_F(TransportInGame, ReachabilityIsVerifiedUntilItHoldsAndAgainOnAnotherNetwork) {
    const auto expect = [&](NetStatus status, const char* outcome) {
        EXPECT_EQ(NameOf(ReachabilityManager::CurrentNetStatus()), NameOf(status));
        NetRequestChecker::Request(Noted("checker"));
        EXPECT_EQ(HeardWithin(0.1), Lines{outcome}) << NameOf(status);
    };
    server.Fail("reachable", {.drop = true});
    Make<ReachabilityManager>();
    expect(NetStatus::PendingVerification, "checker 200");
    expect(NetStatus::Error, "checker none");

    server.Fail("reachable", {.raw = "<html>Sign in to our network</html>"});
    Run(3);
    expect(NetStatus::Mismatch, "checker none");

    server.Mend("reachable");
    Run(3);
    expect(NetStatus::NetVerified, "checker 200");

    Web::SetReachable(Reachability::None);
    expect(NetStatus::Offline, "checker none");

    server.Fail("reachable", {.delay_ms = 1000});
    Web::SetReachable(Reachability::Carrier);
    expect(NetStatus::PendingVerification, "checker 200");
    Run(1);
    EXPECT_TRUE(ReachabilityManager::IsNetworkOnline());
}

}  // namespace
