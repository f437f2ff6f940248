#include "engine/io/WebTransfer.h"

#include <arpa/inet.h>
#include <curl/curl.h>

#include <algorithm>
#include <stdexcept>

template <auto Free>
struct FreedBy {
    void operator()(auto* handle) const { Free(handle); }
};
template <class T, auto Free>
using Owned = std::unique_ptr<T, FreedBy<Free>>;

struct WebTransfer::Handles {
    Owned<CURLU, curl_url_cleanup> url{curl_url()};
    Owned<curl_slist, curl_slist_free_all> headers;
    std::string body;
    Owned<CURL, curl_easy_cleanup> easy{curl_easy_init()};
};

static constexpr size_t kLargestAnswer = 256u << 20;

static CURLM* All() {
    static CURLM* const all = curl_multi_init();  // never freed: transfers may end with the program's statics
    return all;
}

static std::string PartOf(CURLU* url, CURLUPart part) {
    char* text = nullptr;
    curl_url_get(url, part, &text, 0);
    const Owned<char, curl_free> owned(text);
    return text ? text : "";
}

static bool IsThisDevice(const std::string& host) {
    in_addr address{};
    if (inet_pton(AF_INET, host.c_str(), &address) == 1) return ntohl(address.s_addr) >> 24 == IN_LOOPBACKNET;
    return host == "localhost" || host == "[::1]";
}

static void SetAddress(CURL* easy, CURLU* url, const std::string& address) {
    if (curl_url_set(url, CURLUPART_URL, address.c_str(), 0) != CURLUE_OK) throw std::invalid_argument("Bad address");
    const std::string scheme = PartOf(url, CURLUPART_SCHEME);
    const bool local = IsThisDevice(PartOf(url, CURLUPART_HOST));
    if (scheme != "https" && !(scheme == "http" && local)) throw std::invalid_argument("Not a secure address");
    if (local) curl_easy_setopt(easy, CURLOPT_PROXY, "");  // a proxy would take it off the device
    curl_easy_setopt(easy, CURLOPT_CURLU, url);
}

static Owned<curl_slist, curl_slist_free_all> HeaderLines(const WebHeaders& headers) {
    Owned<curl_slist, curl_slist_free_all> lines(curl_slist_append(nullptr, "Expect:"));  // no "100 continue"
    curl_slist_append(lines.get(), "Accept-Encoding: gzip");
    for (const auto& [name, value] : headers) {
        const std::string line = name + ": " + value;
        if (line.find_first_of("\r\n") != line.npos) throw std::invalid_argument("Bad header " + name);
        curl_slist_append(lines.get(), line.c_str());
    }
    return lines;
}

static size_t Receive(char* bytes, size_t, size_t count, void* target) {
    auto& body = *static_cast<std::string*>(target);
    if (body.size() + count > kLargestAnswer) return 0;
    body.append(bytes, count);
    return count;
}

WebTransfer::WebTransfer(const WebRequest& request) : handles(std::make_unique<Handles>()) {
    CURL* easy = handles->easy.get();
    SetAddress(easy, handles->url.get(), request.url);
    handles->headers = HeaderLines(request.headers);
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, handles->headers.get());
    if (request.method != "GET") {
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        curl_easy_setopt(easy, CURLOPT_COPYPOSTFIELDS, request.body.data());
        curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, request.method.c_str());
    }
    curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, std::max(1L, long(request.timeLimit * 1000)));
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, &handles->body);
    curl_easy_setopt(easy, CURLOPT_PRIVATE, this);
    if (curl_multi_add_handle(All(), easy) != CURLM_OK) throw std::runtime_error("No web client");
}

WebTransfer::~WebTransfer() { curl_multi_remove_handle(All(), handles->easy.get()); }

void WebTransfer::AdvanceAll() {
    int count = 0;
    curl_multi_perform(All(), &count);
    while (const CURLMsg* ended = curl_multi_info_read(All(), &count)) {
        void* transfer = nullptr;
        curl_easy_getinfo(ended->easy_handle, CURLINFO_PRIVATE, &transfer);
        static_cast<WebTransfer*>(transfer)->End(ended->data.result);
    }
}

static WebState FailureOf(CURL* easy, CURLcode result) {
    if (result != CURLE_OPERATION_TIMEDOUT) return WebState::Error;
    long sent = 0;
    curl_easy_getinfo(easy, CURLINFO_REQUEST_SIZE, &sent);
    return sent > 0 ? WebState::TimedOut : WebState::ConnectionTimedOut;
}

void WebTransfer::End(int result) {
    CURL* easy = handles->easy.get();
    answer.emplace();
    if (result != CURLE_OK) {
        answer->state = FailureOf(easy, CURLcode(result));
        answer->error = curl_easy_strerror(CURLcode(result));
        return;
    }
    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    answer->state = WebState::Finished;
    answer->status = int(status);
    answer->body = std::move(handles->body);
    for (curl_header* header = nullptr; (header = curl_easy_nextheader(easy, CURLH_HEADER, -1, header));)
        answer->headers.emplace_back(header->name, header->value);
}
