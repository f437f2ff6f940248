/*
 * Answers the game's web requests inside the test process. Requests arrive through the handler
 * registered at the default address, or straight from SignIn, and both ways end in the server's
 * Answer.
 */
#include "TestServer.h"

#include "TestTables.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Codecs.h"
#include "engine/io/Storage.h"
#include "net/protocol/NetworkManager.h"
#include "net/protocol/WebCommand.h"

PackedContent TestServer::TestContent() {
    LocalizedTextSpecData text;
    EachField(text, [](std::string_view name, std::string& field) { field = name; });
    return {TestTables::Make(), {text}};
}

TestServer::TestServer(PackedContent content) : LocalServer(Files::Root() + "/server", std::move(content), true) {
    switches.options.BEGINNER_RANK_VIEW = "0";  // a test that wants the ranking switches it on
    Web::AnswerLocally(kAddress, [this](const WebRequest& request) {
        // Requests that a collector takes are not remembered here, but they still go on to Answer.
        if (!Collectors::Serve(request)) lastRequest = request;
        return Answer(request, Clock::Date());
    });
}

TestServer::~TestServer() {
    // The handler captures this, so both lines must run before the server is gone.
    Web::CancelAll();
    Web::AnswerLocally(kAddress, {});
}

Paths TestServer::TakePaths() {
    Paths paths;
    for (const ReceivedCall& call : std::exchange(switches.calls, {})) paths.push_back(call.path);
    return paths;
}

void TestServer::SignIn() {
    ReqPacketLogin req;
    req.SetSender();
    req.auth_platform = "guest";
    ResPacketLogin res;
    FromJson(Answer(WebCommand(Routes::kLogin, req, {}).Pack(), Clock::Date()).body, res);
    PlayerDataManager::UID = res.data.value().uid;
    NetworkManager::SetToken(res.data->token);
    // Takes the login off the call list again, so TakePaths does not show it.
    switches.calls.pop_back();
}

// A body that does not unpack is returned as it came.
std::string TestServer::LastBody() const { return Codecs::Gunzip(lastRequest.body).value_or(lastRequest.body); }
