// Stands in for the game server, the content host and the small outside services. It is a function from a request and
// the time to an answer: the game calls it directly, and emberwake-server puts it behind sockets. What an answer
// confirms is on the disk before the answer leaves, and a refused request changes nothing.
#pragma once

#include <string>
#include <string_view>

#include "engine/io/Web.h"
#include "server/Accounts.h"
#include "server/PackedContent.h"
#include "server/Switches.h"

struct Endpoint;

class LocalServer {
public:
    static constexpr const char* kAddress = "http://127.0.0.1:8787/";
    static constexpr size_t kLargestBody = 4u << 20;  // packed or unpacked; a far advanced save has 0.1 MB

    // `forTests` opens "/_test" and makes it note the calls.
    LocalServer(const std::string& folder, PackedContent content, bool forTests = false);

    // The game's start: talks to the server at this address, or without one to a local server inside the program.
    static void ConnectGame(const std::string& address);

    // The request's address may be the path alone. The state Error stands for a connection closed without an answer.
    WebAnswer Answer(const WebRequest& request, double now);

    void AddPost(const ResPacketGetPostData& post);  // for the account of its `uid`; throws when there is none

    PackedContent content;
    Switches switches;

private:
    WebAnswer ServeHosts(const WebRequest& request, std::string_view path, double now);
    std::string ServeGame(const WebRequest& request, const Endpoint& endpoint, int32_t code, double now);
    std::string ChangeSwitches(std::string_view json, double now);
    void Keep(Accounts draft);

    const std::string stateFile;
    const bool forTests;
    Accounts accounts;
};
