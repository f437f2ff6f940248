/*
 * Answers the game's requests from the accounts in memory and one state file. Answer cuts the path
 * out of the address, looks up an endpoint, applies the mishap set under that name, and passes the
 * rest on: reports to the collectors, game calls to ServeGame, other paths to ServeHosts. A game
 * call works on a draft of the accounts, which Keep writes to the disk before it becomes the
 * shared state. A throw on the way drops the draft and turns into an envelope with a code.
 */
#include "server/LocalServer.h"

#include <memory>

#include "core/ServiceSettings.h"
#include "data/spec/ContentFolder.h"
#include "engine/base/Clock.h"
#include "engine/base/Codecs.h"
#include "engine/io/Storage.h"
#include "net/protocol/ReachabilityManager.h"
#include "net/protocol/Routes.h"
#include "server/GameService.h"
#include "server/PromotionService.h"

namespace {

constexpr size_t kLargestPlainCall = 64u << 10;  // of every call but the save

// The services that the game can do without get a fixed answer.
constexpr std::pair<std::string_view, std::string_view> kFixedAnswers[] = {
    {"/reachable", ReachabilityManager::kExpectedText},
    {"/json/", R"({"countryCode":"US"})"},
    {"/auth", R"({"data":{"app_id":1,"jwt":"local","spec_option":[]}})"},
};

// Refusals of the game protocol also go out with status 200, since their code stands in the
// envelope.
WebAnswer Page(std::string_view body, int status = 200) {
    WebAnswer answer;
    answer.state = WebState::Finished;
    answer.status = status;
    answer.headers = {{"Content-Type", "application/json"}};
    answer.body = body;
    return answer;
}

WebAnswer ClosedConnection() {
    WebAnswer answer;
    answer.error = "The connection was closed";
    return answer;
}

std::string_view PathOf(std::string_view url) {
    // The search starts at index 8, because sizeof counts the closing zero; that is one past the
    // first character of the host. Without a slash after the host the path becomes empty, which
    // Answer refuses.
    if (url.starts_with("http://")) url.remove_prefix(std::min(url.size(), url.find('/', sizeof "http://")));
    return url.substr(0, url.find('?'));
}

// Needs a path that is not empty, or substr throws; Answer has checked for the leading slash.
bool IsDownload(std::string_view path, std::string_view start) { return path.substr(1).starts_with(start); }

// As the switches know it.
std::string NameOf(std::string_view path, const Endpoint* endpoint) {
    // An endpoint's name leaves out the base path in front, and a download's leaves out the
    // version, so one mishap entry covers all such addresses.
    if (endpoint) return std::string(endpoint->subUrl);
    if (IsDownload(path, Routes::kTables.subUrl)) return "spec_data";
    if (IsDownload(path, Routes::kTexts.subUrl)) return "spec_language";
    return std::string(path.substr(1));
}

// A sign-in ends the earlier ones with its first call: an older game is stopped, since what it plays, buys and claims
// from here on would be lost, or take the place of what was played since. The answer alone ends nothing, for a sign-in
// may arrive twice or late, and then nobody goes on with it.
Account* CallerOf(const WebRequest& request, Accounts& accounts) {
    std::string token = HeaderOf(request.headers, Routes::kTokenHeader);
    Require(token.starts_with(Routes::kTokenStart), Refusal::kWrongToken);
    token.erase(0, Routes::kTokenStart.size());
    Account* caller = accounts.WithToken(token);
    Require(caller, ResPacketBase::kClientStopped);
    // This changes the draft of ServeGame, so a call that is refused later ends no sign-in.
    caller->tokens.EndOlder(token);
    return caller;
}

bool IsSigned(const WebRequest& request) {
    const std::string digest = HeaderOf(request.headers, Routes::kDigestHeader);
    // The digest covers the body as it was sent, still packed. A missing one just leaves the call
    // unsigned; a wrong one is refused.
    Require(digest.empty() || digest == Routes::Digest(request.body));
    return !digest.empty();
}

bool IsCompressed(const WebRequest& request) { return HeaderOf(request.headers, "Content-Encoding") == "gzip"; }

std::string BodyOf(const WebRequest& request, size_t most) {
    // The limit applies to the bytes received, and again in Gunzip to what they unpack to.
    Require(request.body.size() <= most);
    auto body = IsCompressed(request) ? Codecs::Gunzip(request.body, most) : request.body;
    Require(body.has_value());
    return std::move(*body);
}

// Refusal is not a std::exception, so it needs its own handler. Other exceptions, such as those of
// the JSON reader, count as a bad request.
template <class Serve>
std::string OrRefusal(double now, Serve serve) {
    try {
        return serve();
    } catch (const Refusal& refusal) {
        return GameService::Envelope(refusal.code, now);
    } catch (const std::exception&) {
        return GameService::Envelope(Refusal::kBadRequest, now);
    }
}

}  // namespace

// stateFile must stay declared before accounts in the class: members are initialised in that
// order, and Load needs the path.
LocalServer::LocalServer(const std::string& folder, PackedContent content, bool forTests)
    : content(std::move(content)),
      stateFile(folder + "/state.json"),
      forTests(forTests),
      accounts(Accounts::Load(stateFile)) {}

void LocalServer::ConnectGame(const std::string& address) {
    if (!address.empty()) {
        ServiceSettings::Get().host = address;
        return;
    }
    const std::string folder = Files::Root() + "/server";
    Files::Lock(folder);
    // Made at the first request, when the title screen is showing already.
    Web::AnswerLocally(kAddress, [folder, server = std::shared_ptr<LocalServer>()](const WebRequest& request) mutable {
        if (!server) server = std::make_shared<LocalServer>(folder, PackedContent::OfFolder(ContentFolder::Shipped()));
        return server->Answer(request, Clock::Date());
    });
}

WebAnswer LocalServer::Answer(const WebRequest& request, double now) {
    const std::string_view path = PathOf(request.url);
    if (!path.starts_with('/')) return Page(GameService::Envelope(Refusal::kUnknownPath, now));
    if (forTests && path == "/_test")
        return Page(request.method == "GET" ? ToJson(switches) : ChangeSwitches(request.body, now));

    const Endpoint* endpoint = request.method == "POST" ? GameService::Find(path) : nullptr;
    const std::string name = NameOf(path, endpoint);
    const bool isReport = Collectors::Serve(request);
    // Noted before a mishap strikes, so tests also see the calls that were dropped or refused.
    if (forTests && name != "reachable" && !isReport)
        switches.calls.push_back({name, IsCompressed(request),
                                  !HeaderOf(request.headers, Routes::kDigestHeader).empty(),
                                  !HeaderOf(request.headers, Routes::kTokenHeader).empty()});

    const Mishap mishap = switches.mishaps.contains(name) ? switches.mishaps.at(name) : Mishap();
    WebAnswer answer = [&] {
        if (mishap.drop) return ClosedConnection();
        if (mishap.raw) return Page(*mishap.raw, 502);
        // A blocked account learns its id from the answer to "version", so that one keeps its data.
        if (mishap.code && name != Routes::kVersion.subUrl) return Page(GameService::Envelope(*mishap.code, now));
        if (isReport) {
            const bool taken = !forTests || switches.analytics.Keep(path, request.body);
            return taken ? Page(Collectors::AnswerTo(path)) : Page("{}", 400);
        }
        if (!endpoint) return ServeHosts(request, path, now);
        // Only "version" can still carry a mishap's code here; the others were refused above.
        return Page(ServeGame(request, *endpoint, mishap.code.value_or(ResPacketBase::kSuccess), now));
    }();
    // The work is done and stored by now, but the game does not hear of it. The delay is set
    // afterwards because this assignment replaces the whole answer; 1500 ms become 1.5 seconds.
    if (mishap.lose) answer = ClosedConnection();
    answer.delay = mishap.delay_ms / 1000.0;
    return answer;
}

WebAnswer LocalServer::ServeHosts(const WebRequest& request, std::string_view path, double now) {
    for (auto [start, file] :
         {std::pair(Routes::kTables.subUrl, &content.tables), {Routes::kTexts.subUrl, &content.texts}}) {
        if (!IsDownload(path, start)) continue;
        // Just the current version is served: an older file name gets 404, not newer content under
        // the old name.
        if (path.substr(1) != Routes::FileOf(start, file->Version())) return Page("{}", 404);
        WebAnswer answer = Page(file->Gzip());
        answer.headers.emplace_back("Content-Encoding", "gzip");
        return answer;
    }
    if (path.starts_with(PromotionService::kRoot)) return PromotionService::Answer(request, path);
    for (const auto& [fixedPath, body] : kFixedAnswers)
        if (path == fixedPath) return Page(body);
    return Page(GameService::Envelope(Refusal::kUnknownPath, now));
}

// The token comes first: nobody unknown makes the server unpack a large body.
std::string LocalServer::ServeGame(const WebRequest& request, const Endpoint& endpoint, int32_t code, double now) {
    return OrRefusal(now, [&] {
        Accounts draft = accounts;
        Call call{.accounts = draft, .content = content, .switches = switches, .now = now, .code = code};
        if (endpoint.rules & kBearer) call.caller = CallerOf(request, draft);
        call.isSigned = IsSigned(request);
        std::string answer =
            endpoint.serve(call, BodyOf(request, endpoint.rules & kSigned ? kLargestBody : kLargestPlainCall));
        // Throws when the file cannot be written, and then the finished answer gives way to one
        // with kNotStored.
        Keep(std::move(draft));
        return answer;
    });
}

std::string LocalServer::ChangeSwitches(std::string_view json, double now) {
    return OrRefusal(now, [&] {
        SwitchChange change;
        FromJson(json, change);
        ResOptionData options = switches.options;
        if (!change.options.text.empty()) FromJson(change.options.text, options);
        // The first step that lasts comes after all parsing: bad JSON or an unknown uid throws
        // while the switches are still unchanged.
        if (change.post) AddPost(*change.post);
        switches.options = options;
        switches.status = change.status.value_or(switches.status);
        // Copies just the Mishap part of the change. A body that names a path and nothing else
        // therefore clears what was set for it.
        if (change.path) switches.mishaps[*change.path] = change;
        return GameService::Envelope(ResPacketBase::kSuccess, now);
    });
}

void LocalServer::AddPost(const ResPacketGetPostData& post) {
    Accounts draft = accounts;
    Account* account = draft.WithUid(post.uid);
    Require(account);
    account->AddPost(post);
    Keep(std::move(draft));
}

void LocalServer::Keep(Accounts draft) {
    if (draft == accounts) return;
    // The file goes first: should the write fail, memory still holds the state from before the
    // call.
    Require(Files::Write(stateFile, ToJson(draft)), Refusal::kNotStored);
    accounts = std::move(draft);
}
