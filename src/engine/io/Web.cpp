#include "engine/io/Web.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <memory>

#include "engine/base/Clock.h"
#include "engine/base/Codecs.h"
#include "engine/base/Faults.h"
#include "engine/io/WebTransfer.h"
#include "engine/script/Census.h"

namespace {

struct Exchange {
    WebRequest request;
    std::function<void(const WebAnswer&)> done;
    std::unique_ptr<WebTransfer> transfer;  // none: it is answered locally, or has its answer
    std::optional<WebAnswer> answer;
    int64_t frame = Clock::frame;  // of the sending
    double sent = Clock::real;
};

std::map<int, Exchange> exchanges;
std::map<std::string, Web::Answerer> answerers;
Reachability reachability = Reachability::LocalNetwork;

WebAnswer Failure(WebState state, std::string error = "") {
    WebAnswer answer;
    answer.state = state;
    answer.error = std::move(error);
    return answer;
}

const Web::Answerer* AnswererOf(const WebRequest& request) {
    for (const auto& [start, answerer] : answerers)
        if (answerer && request.url.starts_with(start)) return &answerer;
    return nullptr;
}

void Start(Exchange& exchange) {
    try {
        if (reachability == Reachability::None) throw std::runtime_error("No network");
        if (!AnswererOf(exchange.request)) exchange.transfer = std::make_unique<WebTransfer>(exchange.request);
    } catch (const std::exception& error) {
        exchange.answer = Failure(WebState::Error, error.what());
    }
}

WebAnswer AskLocally(const WebRequest& request) {
    WebAnswer answer = Failure(WebState::Error, "No answer");
    if (const auto* answerer = AnswererOf(request))
        Faults::Guard("a local answerer", [&] { answer = (*answerer)(request); });
    if (answer.delay > request.timeLimit) {
        answer = Failure(WebState::TimedOut);
        answer.delay = request.timeLimit;
    }
    return answer;
}

bool HasEnded(Exchange& exchange) {
    if (exchange.frame == Clock::frame) return false;
    if (!exchange.answer)
        exchange.answer = exchange.transfer ? std::move(exchange.transfer->answer) : AskLocally(exchange.request);
    return exchange.answer && Clock::real >= exchange.sent + exchange.answer->delay - 1e-6;
}

WebAnswer Unpacked(WebAnswer answer) {
    if (answer.Header("Content-Encoding") != "gzip") return answer;
    auto body = Codecs::Gunzip(answer.body);
    if (!body) return Failure(WebState::Error, "The answer cannot be unpacked");
    answer.body = std::move(*body);
    return answer;
}

}  // namespace

size_t Census::OfRequests() { return exchanges.size(); }

std::string HeaderOf(const WebHeaders& headers, std::string_view name) {
    for (const auto& [key, value] : headers)
        if (ToLower(key) == ToLower(name)) return value;
    return "";
}

int Web::Send(WebRequest request, Component* owner, std::function<void(const WebAnswer&)> done) {
    return Send(std::move(request), [ref = Ref(owner), done = std::move(done)](const WebAnswer& answer) {
        if (ref) done(answer);
    });
}

int Web::Send(WebRequest request, std::function<void(const WebAnswer&)> done) {
    static int lastNumber = 0;
    Exchange& exchange = exchanges[++lastNumber];
    exchange.request = std::move(request);
    exchange.done = std::move(done);
    Start(exchange);
    return lastNumber;
}

void Web::Cancel(int number) {
    const auto found = exchanges.find(number);
    if (found == exchanges.end()) return;
    found->second.transfer.reset();
    found->second.answer = Failure(WebState::Aborted);
}

void Web::CancelAll() {
    for (const auto& exchange : exchanges) Cancel(exchange.first);
}

Reachability Web::Reachable() { return reachability; }
void Web::SetReachable(Reachability state) { reachability = state; }
void Web::AnswerLocally(std::string addressStart, Answerer answer) { answerers[addressStart] = std::move(answer); }

void Web::RunFrame() {
    if (std::ranges::any_of(exchanges, [](const auto& exchange) { return exchange.second.transfer != nullptr; }))
        WebTransfer::AdvanceAll();
    for (auto next = exchanges.begin(); next != exchanges.end();) {
        const auto at = next++;
        if (!HasEnded(at->second)) continue;
        Exchange ended = std::move(exchanges.extract(at).mapped());
        Faults::Guard("a web answer", [&] { ended.done(Unpacked(std::move(*ended.answer))); });
    }
}
