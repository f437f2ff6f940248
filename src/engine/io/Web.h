// Requests to servers. Answers come in step 1 of a later frame; nothing blocks.
// Certificates are checked, plain HTTP goes only to this device, and redirections are not followed.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Notice.h"

using WebHeaders = std::vector<std::pair<std::string, std::string>>;
std::string HeaderOf(const WebHeaders& headers, std::string_view name);  // names in any case; "": there is none

struct WebRequest {
    std::string method = "GET";
    std::string url;
    WebHeaders headers;
    std::string body;
    double timeLimit = 15;  // seconds of real time for the whole exchange
};

ENUM(WebState, Finished, Error, Aborted, ConnectionTimedOut, TimedOut)

struct WebAnswer {
    WebState state = WebState::Error;
    int status = 0;  // HTTP
    WebHeaders headers;
    std::string body;  // unpacked when the server packed it
    std::string error;
    double delay = 0;  // seconds of real time by which a local answer is late
    std::string Header(std::string_view name) const { return HeaderOf(headers, name); }
    bool Ok() const { return state == WebState::Finished && status >= 200 && status < 300; }
};

ENUM(Reachability, None, Carrier, LocalNetwork)

namespace Web {

// Returns a number for Cancel. `done` is called exactly once, unless its owner is gone by then.
int Send(WebRequest request, Component* owner, std::function<void(const WebAnswer&)> done);
int Send(WebRequest request, std::function<void(const WebAnswer&)> done);
void Cancel(int number);  // it completes as Aborted
void CancelAll();
Reachability Reachable();
void SetReachable(Reachability state);  // tests and script mode; with None every request fails

// An address that is answered inside the program, in the next frame: no port, no thread. An empty answerer ends that.
using Answerer = std::function<WebAnswer(const WebRequest&)>;
void AnswerLocally(std::string addressStart, Answerer answer);

void RunFrame();  // step 1

}  // namespace Web
