// emberwake-server: the local server behind sockets, on this device only. See docs/server.md.
#include <httplib.h>

#include <cstdio>
#include <mutex>
#include <thread>

#include "data/spec/ContentFolder.h"
#include "engine/base/Clock.h"
#include "engine/io/Storage.h"
#include "server/Connection.h"
#include "server/LocalServer.h"

namespace {

constexpr const char* kHost = "127.0.0.1";
constexpr const char* kUsage =
    "usage: emberwake-server [--port 8787] [--data FOLDER] [--patience 30] [--test-switches]";
constexpr const char* kAnyPath = R"([\s\S]*)";  // a dot would not match a line break
constexpr size_t kConnectionsAtOnce = 32;
constexpr std::string_view kAsSent = "As-Sent-";

struct Options {
    uint16_t port = 8787;  // 0: any free one
    std::string data = Files::Root() + "/server";
    double patience = 30;  // seconds for a client to send its request, and again to take the answer
    bool testSwitches = false;
};

class Sockets : public httplib::Server {
public:
    explicit Sockets(double patience) : _patience(patience) {}

private:
    bool process_and_close_socket(socket_t socket) override {
        Connection connection(socket, std::chrono::duration_cast<Connection::Time::duration>(_patience));
        bool closed = false;
        return process_request(connection, true, closed, nullptr);
    }

    std::chrono::duration<double> _patience;
};

Options ReadOptions(std::span<char*> words) {
    Options options;
    for (size_t i = 1; i < words.size(); i++) {
        const std::string_view word = words[i];
        const bool hasValue = i + 1 < words.size();
        if (word == "--test-switches") options.testSwitches = true;
        else if (word == "--port" && hasValue) ParseValue(words[++i], options.port);
        else if (word == "--data" && hasValue) options.data = words[++i];
        else if (word == "--patience" && hasValue) ParseValue(words[++i], options.patience);
        else throw std::invalid_argument(kUsage);
    }
    return options;
}

PackedContent ContentFor(const std::string& folder) {
    const auto tables = Files::Read(folder + "/spec_data.json"), texts = Files::Read(folder + "/spec_language.json");
    return tables && texts ? PackedContent(*tables, *texts) : PackedContent::OfFolder(ContentFolder::Shipped());
}

// The socket library would unpack, split, cut and pack bodies by these headers. But the digest is taken over the bytes
// as they were sent, and the server has its own limit for unpacking.
void HideCodings(const httplib::Request& request) {
    auto& changed = const_cast<httplib::Request&>(request);
    for (const char* name : {"Content-Encoding", "Content-Type", "Accept-Encoding"})
        while (auto header = changed.headers.extract(name))
            changed.headers.emplace(std::string(kAsSent) + name, header.mapped());
    changed.ranges.clear();
}

// The body of a request that no handler of ours takes would be read by the library, whole and without a limit.
httplib::Server::HandlerResponse Admit(const httplib::Request& request, httplib::Response& out) {
    constexpr int kMethodNotAllowed = 405;
    HideCodings(request);
    if (request.method == "GET" || request.method == "POST" || request.method == "PUT")
        return httplib::Server::HandlerResponse::Unhandled;
    out.status = kMethodNotAllowed;
    return httplib::Server::HandlerResponse::Handled;
}

WebRequest AsSent(const httplib::Request& in) {
    WebRequest request;
    request.method = in.method;
    request.url = in.path;
    for (const auto& [name, value] : in.headers)
        request.headers.emplace_back(name.starts_with(kAsSent) ? name.substr(kAsSent.size()) : name, value);
    return request;
}

// Of a body that is too large, just enough is kept for the server to refuse it.
std::string ReadBody(const httplib::ContentReader& read) {
    std::string body;
    read([&](const char* bytes, size_t count) {
        if (body.size() <= LocalServer::kLargestBody) body.append(bytes, count);
        return true;
    });
    return body;
}

void Deliver(const WebAnswer& answer, httplib::Response& out) {
    std::this_thread::sleep_for(std::chrono::duration<double>(answer.delay));
    if (answer.state != WebState::Finished)  // the only way to hang up: promise a body and fail to give it
        return out.set_content_provider(1, "application/json",
                                        [](size_t, size_t, httplib::DataSink&) { return false; });
    out.status = answer.status;
    out.headers.insert(answer.headers.begin(), answer.headers.end());
    out.body = answer.body;
}

int Bind(httplib::Server& sockets, uint16_t port) {
    sockets.set_socket_options([](socket_t socket) {  // the library's own would let two servers share a port
        const int on = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    });
    const int bound = port == 0 ? sockets.bind_to_any_port(kHost) : sockets.bind_to_port(kHost, port) ? port : -1;
    if (bound < 0) throw std::runtime_error("cannot listen on port " + std::to_string(port));
    return bound;
}

void Listen(LocalServer& server, const Options& options) {
    std::mutex lock;
    const auto answer = [&](const WebRequest& request) {
        const std::lock_guard guard(lock);
        return server.Answer(request, Clock::Date());
    };
    const auto withBody = [&](const httplib::Request& in, httplib::Response& out, const httplib::ContentReader& read) {
        WebRequest request = AsSent(in);
        request.body = ReadBody(read);
        Deliver(answer(request), out);
    };

    Sockets sockets(options.patience);
    sockets.new_task_queue = [] { return new httplib::ThreadPool(kConnectionsAtOnce); };
    sockets.set_tcp_nodelay(true).set_pre_routing_handler(Admit);
    sockets.Get(kAnyPath,
                [&](const httplib::Request& in, httplib::Response& out) { Deliver(answer(AsSent(in)), out); });
    sockets.Post(kAnyPath, withBody).Put(kAnyPath, withBody);
    std::printf("http://%s:%d/\n", kHost, Bind(sockets, options.port));
    std::fflush(stdout);
    sockets.listen_after_bind();
}

}  // namespace

int main(int count, char** words) {
    try {
        const Options options = ReadOptions({words, size_t(count)});
        Files::Lock(options.data);
        LocalServer server(options.data, ContentFor(options.data), options.testSwitches);
        Listen(server, options);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
