// A local server inside the test, at the game's default address, with its switches turned on. Its accounts stand in the
// test's data folder, so a second process on that folder meets them again.
//
//     TestServer server;                             // a member of a GameTest
//     server.switches.status = 3;                    // closed
//     server.switches.options.VERSION_AOS_MAX = "999";
//     server.Fail("auth/login", {.lose = true});     // until server.Mend("auth/login")
//     server.Fail("version", {.code = 921001});
//     EXPECT_EQ(server.TakePaths(), (Paths{"version", "spec_data", "spec_language", "auth/login"}));
//
// Requests leave the game only while there is a NetworkManager: the title scene has one, or `Make<NetworkManager>()`.
#pragma once

#include <string>
#include <vector>

#include "server/LocalServer.h"

using Paths = std::vector<std::string>;

class TestServer : public LocalServer {
public:
    static PackedContent TestContent();  // the tests' own tables, and one text

    explicit TestServer(PackedContent content = TestContent());
    ~TestServer();

    void Fail(const std::string& path, Mishap mishap) { switches.mishaps[path] = std::move(mishap); }
    void Mend(const std::string& path) { switches.mishaps.erase(path); }
    Paths TakePaths();  // of the calls since it was last asked

    void SignIn();  // as this device's guest, without a login: sets the account id and the token

    WebRequest lastRequest;        // analytics aside
    std::string LastBody() const;  // unpacked
};
