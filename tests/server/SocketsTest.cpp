// The web client and the transport against emberwake-server, on this device's own network.
#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <sys/socket.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "Process.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/GameSpec.h"
#include "engine/base/Random.h"
#include "net/protocol/NetRequests.h"
#include "net/protocol/NetworkManager.h"
#include "server/ServerTest.h"
#include "stage/host/ActionArcadeSystem.h"

using testing::HasSubstr;

namespace {

// Runs the real server as a process of its own and plays frames while it waits, since answers are
// delivered during frames. The process lives in an optional, so that a test can kill it with reset
// and bring it back with Start.
class Sockets : public ServerTest {
protected:
    Sockets() {
        // The value 7 is what the download test finds again at the far end.
        Files::Write(folder + "/spec_data.json", R"({"spec_option":[{"id":1,"option_id":"A","option_value":7}]})");
        Files::Write(folder + "/spec_language.json", "[]");
        Start();
        Make<NetworkManager>();
        // From here on a lost call reports null to its caller. The retry test sets this to false
        // to get the other behaviour, where the call waits for TryRetry.
        ActionArcadeSystem::Initialized = true;
    }

    // Also serves as a restart: emplace destroys the old process before it makes the new one. Port
    // 0 lets the system choose a free port, so the address has to be read from the server's output
    // and handed to the game each time.
    void Start(std::vector<std::string> options = {"--test-switches"}) {
        std::vector<std::string> words = {Process::Built("emberwake-server"), "--port", "0", "--data", folder};
        words.insert(words.end(), options.begin(), options.end());
        server.emplace(words);
        address = "http://" + server->RestOfLineAfter("http://");
        LocalServer::ConnectGame(address);
    }
    // Plays at least one frame before the first look at the condition. It has no time limit, so
    // wait only for something that is bound to happen, a failure included.
    void RunUntil(const std::function<bool()>& done) {
        for (Frame(); !done(); Frame()) std::this_thread::sleep_for(std::chrono::microseconds(200));
    }
    WebAnswer Send(WebRequest request) override {
        // The address ends in a slash, so the path gives up its own. Full addresses pass
        // unchanged, which the tests of foreign hosts rely on.
        if (request.url.starts_with('/')) request.url = address + request.url.substr(1);
        std::optional<WebAnswer> got;
        Web::Send(std::move(request), [&](const WebAnswer& answer) { got = answer; });
        RunUntil([&] { return got.has_value(); });
        return *got;
    }
    WebAnswer Get(const std::string& url) { return Send({"GET", url, {}, ""}); }
    int32_t Switch(const std::string& json) { return Ask({"POST", "/_test", {}, json}).code; }

    TestPlayer SignInGame() {
        // The game's own requests name this device, so the account must belong to it and not to an
        // invented one.
        const TestPlayer player = SignIn(Files::DeviceId());
        PlayerDataManager::UID = player.uid;
        NetworkManager::SetToken(player.token);
        return player;
    }

    std::optional<Process> server;
    std::string address;
};

TEST_F(Sockets, ALargeSaveTravelsCompressedAndSigned) {
    const TestPlayer player = SignInGame();
    PlayerDataManager::playerData = std::make_shared<KZ::PlayerData>();
    // A mebibyte of random bytes becomes 2,097,152 hex digits. Each digit carries four random bits
    // in an eight-bit character, so gzip can at best halve the text and the body stays large on
    // the wire.
    PlayerDataManager::playerData->mail = Codecs::Hex(Codecs::RandomBytes(1 << 20));
    const auto save = [&] {
        int32_t code = 0;
        // Zero means no answer yet, so a lost call is noted as -1 and ends the wait too.
        NetRequestSetUserData::Request([&](auto* res) { code = res ? res->code : -1; });
        RunUntil([&] { return code != 0; });
        return code;
    };
    EXPECT_EQ(save(), 200);
    EXPECT_EQ(Decoded<Switches>(Get("/_test")).calls.back(), (ReceivedCall{"data/setUserData", true, true, true}));
    // A plain comparison keeps two texts of two megabytes out of the failure message.
    EXPECT_TRUE(SaveOf(player).userData.text == ToJson(*PlayerDataManager::playerData));

    // Only the game's side changes its salt. The server is another process and keeps its own, so
    // the digests differ and the save is refused.
    ServiceSettings::Get().integritySalt = "another salt..";
    EXPECT_EQ(save(), 40001);
}

// The server started by the fixture still holds the folder, so a second lock has to throw.
TEST_F(Sockets, NoSecondServerWritesInItsFolder) { EXPECT_ANY_THROW(Files::Lock(folder)); }

TEST_F(Sockets, OnlyDownloadsAreCompressed) {
    const WebAnswer version = Send(TestPlayer{"phone"}.Request("version"));
    EXPECT_EQ(version.Header("Content-Encoding"), "");
    EXPECT_EQ(version.Header("content-type"), "application/json");
    EXPECT_EQ(version.Header("Connection"), "close");

    std::shared_ptr<GameSpec> tables;
    // The request for the tables needs the version that the server has just named, hence this
    // order.
    NetRequestSpecData::Request(Decoded<ResPacketVersionCheck>(version).data->spec_version,
                                [&](auto* file) { tables = file->spec_data; });
    RunUntil([&] { return tables != nullptr; });
    EXPECT_EQ(tables->spec_option.at(0).option_value, 7);
    EXPECT_EQ(Get("/json/?fields=49155&key=k").body, R"({"countryCode":"US"})");
}

TEST_F(Sockets, SeveralCallsAtOnceEachMeetTheirOwnFate) {
    SignInGame();
    // The delay of 100 seconds keeps this call open until the server is killed below.
    Switch(R"({"path":"version","delay_ms":100000})");
    Switch(R"({"path":"user/checker","drop":true})");
    std::map<std::string, int> heard;
    int count = 0;
    const auto noted = [&](std::string name) {
        // The name is copied because the callback outlives this call; the counters are shared by
        // reference.
        return [&, name](const ResPacketBase* res) { count++, heard[name + (res ? " answered" : " lost")]++; };
    };
    NetRequestVersionCheck::Request(noted("slow"));
    for (int i = 0; i < 6; i++) {
        NetRequestChecker::Request(noted("dropped"));
        NetRequestGetPost::Request(noted("posts"));
    }
    // Six dropped and six answered calls make 12. The map is compared whole, so an entry for the
    // slow call would show that it had ended too early.
    RunUntil([&] { return count == 12; });
    EXPECT_EQ(heard, (std::map<std::string, int>{{"dropped lost", 6}, {"posts answered", 6}}));

    // The death of the server breaks the connection that was still waiting, and the thirteenth
    // callback comes with null.
    server.reset();
    RunUntil([&] { return count == 13; });
    EXPECT_EQ(heard["slow lost"], 1);
}

TEST_F(Sockets, AtTheStartATimeLimitAndADeadServerLeadToTheRetry) {
    ActionArcadeSystem::Initialized = false;
    std::vector<std::string> heard;
    // One request goes through all three stages. Failures reach this listener instead of the
    // callback, which is called only with the final answer.
    NetworkManager::OnNetworkError.Add(NetworkManager::Instance.Get(),
                                       [&](const std::string& text) { heard.push_back(text); });
    Switch(R"({"path":"version","delay_ms":100000})");
    // A limit of 0.2 seconds runs out long before the delay of 100 seconds, and exchange keeps the
    // old value for the next stage.
    const double limit = std::exchange(ServiceSettings::Get().serverTimeLimit, 0.2);
    NetRequestVersionCheck::Request([&](auto* res) { heard.push_back(res ? "answered" : "none"); });
    RunUntil([&] { return heard.size() == 1; });

    // With the normal limit back, the next attempt fails because nobody listens and not because
    // time ran out.
    ServiceSettings::Get().serverTimeLimit = limit;
    server.reset();
    NetworkManager::TryRetry();
    RunUntil([&] { return heard.size() == 2; });

    // The new process listens on a new port, so the answer also shows that a retry goes to the
    // current address.
    Start();
    NetworkManager::TryRetry();
    RunUntil([&] { return heard.size() == 3; });
    EXPECT_THAT(heard, testing::ElementsAre("Timeout", HasSubstr("connect"), "answered"));
}

TEST_F(Sockets, ACancelledExchangeCompletesOnceAndLater) {
    std::vector<WebState> ends;
    const int number =
        Web::Send({"GET", address + "reachable", {}, ""}, [&](auto& answer) { ends.push_back(answer.state); });
    // Cancelling doesn't call back at once; the callback comes in a later frame. The frames of the
    // next exchange give it time to arrive, and cancelling the finished number again must add no
    // second end.
    Web::Cancel(number);
    EXPECT_TRUE(ends.empty());
    Get("/reachable");
    Web::Cancel(number);
    Frame();
    EXPECT_EQ(ends, std::vector{WebState::Aborted});
}

TEST_F(Sockets, WhatWasConfirmedSurvivesAKillAtAnyMoment) {
    const TestPlayer player = SignIn("phone");
    // The 300,000 characters make each save long enough for a kill to fall in the middle of one.
    const std::string ballast = R"(,"ballast":")" + std::string(300000, 'x') + "\"}";
    const auto recordOf = [&](int number) { return R"({"number":)" + std::to_string(number) + ballast; };
    int confirmed = 0;
    ASSERT_EQ(Ask(player.Save(recordOf(0))).code, 200);
    for (int round = 0; round < 6; round++) {
        // The wait is drawn before the thread starts. While the thread runs, the loop below uses
        // only the address; the process object is touched again after join.
        std::thread killer([this, wait = Random::Below(0, 150)] {
            std::this_thread::sleep_for(std::chrono::milliseconds(wait));
            server.reset();
        });
        while (Send(player.Save(recordOf(confirmed + 1))).Ok()) confirmed++;
        killer.join();
        Start();
        const std::string kept = SaveOf(player).userData.text;
        // If 7 was the last confirmed save, the kill may have hit 8 after it was stored but before
        // its answer arrived, so 7 and 8 are both right. Anything else is a lost or torn record.
        // The next round sends 8 again.
        EXPECT_TRUE(kept == recordOf(confirmed) || kept == recordOf(confirmed + 1)) << kept.substr(0, 30);
    }
}

TEST_F(Sockets, HostileBodiesAreRefusedAndTheSwitchesAreOffUnlessAskedFor) {
    Start({});
    EXPECT_EQ(Switch(R"({"status":3})"), 40401);

    const TestPlayer player = SignIn("phone");
    // The blanks alone fill the limit and the rest of the body goes beyond it. Gzip shrinks them
    // to very little, so the size that counts here is the one after unpacking.
    WebRequest request = player.Save("{" + std::string(LocalServer::kLargestBody, ' ') + "}");
    request.timeLimit = 100;
    EXPECT_EQ(Ask(request).code, 40001);
    request.body = "not gzip";
    request.headers = {{"content-encoding", "gzip"}, {"Content-Type", "multipart/form-data"}, {"Range", "bytes=0-1"}};
    request.url = "/ewk/version";
    EXPECT_EQ(Ask(request).code, 40001);
    // This refusal is an HTTP status, so it goes through Send; Ask would expect 200.
    EXPECT_EQ(Send({"DELETE", "/ewk/version", {}, "unread"}).status, 405);
    EXPECT_EQ(Ask({"POST", "/line%0Abreak", {}, "{}"}).code, 40401) << "our handler reads it, within the limit";
}

TEST_F(Sockets, WhoTricklesIsCutOffInTheHeadAsInTheBody) {
    Start({"--patience", "0.2"});
    sockaddr_in place = {.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    // The number is read up to the slash that ends the address.
    place.sin_port = htons(uint16_t(std::stoi(address.substr(address.rfind(':') + 1))));
    // The three starts stop inside the request line, inside a header, and after a head that
    // promises a billion bytes of body.
    for (const std::string_view start :
         {"GET /", "GET / HTTP/1.1\r\nName: ", "POST /ewk/version HTTP/1.1\r\nContent-Length: 1000000000\r\n\r\n"}) {
        SCOPED_TRACE(start);
        const int client = socket(AF_INET, SOCK_STREAM, 0);
        ASSERT_EQ(connect(client, reinterpret_cast<sockaddr*>(&place), sizeof place), 0);
        // Without MSG_NOSIGNAL, writing to a connection closed by the server would end the whole
        // test program with a signal. With it, send returns -1 and the loop below stops. A byte
        // each millisecond means the connection is never idle, and the promised body would take
        // more than eleven days.
        send(client, start.data(), start.size(), MSG_NOSIGNAL);
        while (send(client, "x", 1, MSG_NOSIGNAL) == 1) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        close(client);
    }
}

TEST_F(Sockets, NothingUnprotectedLeavesTheDevice) {
    // Plain HTTP is accepted for this device alone. The near misses are a host name that merely
    // begins with the loopback address, and one where that address is the user name before the @
    // and the real host is example.org.
    for (const char* url : {"http://example.org/", "http://127.0.0.1.example.org/", "http://127.0.0.1:1@example.org/",
                            "http://192.168.0.1/", "ftp://127.0.0.1/", "file:///etc/hostname"})
        EXPECT_EQ(Get(url).error, "Not a secure address") << url;
    // A line break in a value would let it add a header of its own.
    EXPECT_EQ(Send({"GET", "/reachable", {{"Authorization", "a\r\nOther: b"}}, ""}).error, "Bad header Authorization");

    // Port 1 stands for a proxy that can't answer, and no_proxy makes no exception for this
    // device. The request succeeds only if the client ignores both.
    setenv("http_proxy", "http://127.0.0.1:1/", true);
    setenv("no_proxy", "none", true);
    EXPECT_TRUE(Get("/reachable").Ok());
}

TEST_F(Sockets, ACertificateThatNobodyVouchesForIsRefused) {
    // The folder arrives in the shell as $0. The exec replaces the shell with openssl, so ending
    // the process ends the listener itself, and the port chosen by the system is read from its
    // ACCEPT line.
    Process secure(
        {"sh", "-c",
         "cd \"$0\" && openssl req -x509 -newkey ed25519 -nodes -keyout key.pem -out cert.pem -subj /CN=127.0.0.1 "
         "2>/dev/null && exec openssl s_server -accept 127.0.0.1:0 -key key.pem -cert cert.pem -www",
         folder});
    EXPECT_THAT(Get("https://" + secure.RestOfLineAfter("ACCEPT")).error, HasSubstr("certificate"));
}

}  // namespace
