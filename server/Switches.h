// What tests can make the local server do.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "net/protocol/PostPackets.h"
#include "server/Collectors.h"

// What goes wrong with every call of one path.
struct Mishap {
    std::optional<int32_t> code = {};     // refuse with this code
    std::optional<std::string> raw = {};  // answer with this text, as an error page
    bool drop = false;                    // close the connection at once
    bool lose = false;                    // do the work, then close the connection
    int32_t delay_ms = 0;
    FIELDS(code, raw, drop, lose, delay_ms)
};

struct ReceivedCall {
    std::string path;
    bool compressed = false, isSigned = false, withToken = false;
    FIELDS(path, compressed, isSigned, withToken)
};

// Paths are those of the game server ("auth/login"), or "spec_data", "spec_language" and "reachable".
struct Switches {
    int32_t status = 0;                                                  // of "version"
    ResOptionData options{"0", "0", "1", "0", "0", "0", "0", "0", "0"};  // only the ranking is on
    std::map<std::string, Mishap> mishaps;
    std::vector<ReceivedCall> calls;
    Collectors analytics;  // these are not among the calls
    FIELDS(status, options, mishaps, calls, analytics)
};

// The body of "POST /_test". What it does not name stays as it is.
struct SwitchChange : Mishap {
    std::optional<std::string> path;  // gets this mishap in the place of its last one
    std::optional<int32_t> status;
    RawJson options;                           // some members of the options
    std::optional<ResPacketGetPostData> post;  // for the account of its `uid`
    FIELDS_OF(Mishap, path, status, options, post)
};
