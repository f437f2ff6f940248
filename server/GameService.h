// The game server's side of each path of the protocol.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "server/Accounts.h"
#include "server/PackedContent.h"
#include "server/Switches.h"

// Thrown to answer with this code and nothing else.
struct Refusal {
    static constexpr int32_t kBadRequest = 40001, kWrongToken = 40101, kUnknownPath = 40401, kNotStored = 50001;
    int32_t code;
};

inline void Require(bool condition, int32_t code = Refusal::kBadRequest) {
    if (!condition) throw Refusal{code};
}

// What one call works with.
struct Call {
    Accounts& accounts;  // a draft: it is kept only when the call succeeds
    const PackedContent& content;
    const Switches& switches;
    double now;
    Account* caller = nullptr;               // whose token came in the header
    bool isSigned = false;                   // the body came with its digest
    int32_t code = ResPacketBase::kSuccess;  // of the answer
};

struct Endpoint {
    std::string_view subUrl;
    unsigned rules;
    // From the request's JSON to the answer's. Throws a Refusal, or what the JSON reader throws.
    std::function<std::string(Call& call, std::string_view request)> serve;
};

namespace GameService {
const Endpoint* Find(std::string_view path);  // whatever base path stands in front; null: none
std::string Envelope(int32_t code, double now);
}  // namespace GameService
