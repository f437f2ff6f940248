/*
 * Builds GET, PUT and POST requests from parameter lists and sends them through Web::Send. Each
 * text is built twice by the same code, once for the wire and once for the log, where the value of
 * "key" is masked. All three end in SendWebRequest, which uses ErrorOf to choose between the
 * success and the failure callback.
 */
#include "promo/crosspromotion/protocol/ServerNetwork.h"

#include "engine/base/Codecs.h"
#include "promo/crosspromotion/Utils.h"

namespace Quarix::CrossPromotion {
namespace {

enum class Use { Wire, Log };

std::string Shown(const std::string& name, const std::string& value, Use use) {
    return use == Use::Log && name == "key" ? Masked(value) : value;
}

// Names and values are encoded, the signs between them are not: a = "1" and b = "x y" give
// "a=1&b=x%20y". No parameters give an empty text.
std::string Form(const Parameters& parameters, Use use) {
    std::string form;
    for (const auto& [name, value] : parameters)
        form += (form.empty() ? "" : "&") + Codecs::PercentEncoded(name) + "=" +
                Shown(name, Codecs::PercentEncoded(value), use);
    return form;
}

void WriteObject(JsonWriter& out, const Parameters& parameters, const Parameters& nested, Use use) {
    out.StartObject();
    for (const auto& [name, value] : parameters) {
        out.Key(name);
        // Values are written as JSON texts, numbers included. The temporary string lives until the
        // end of this statement, so the view must not be kept longer.
        out.Value(std::string_view(Shown(name, value, use)));
    }
    if (!nested.empty()) {
        out.Key("params");
        // Passing an empty list as the nested one ends the recursion after a single level. The
        // masking of "key" holds inside "params" too.
        WriteObject(out, nested, {}, use);
    }
    out.EndObject();
}

std::string Json(const Parameters& parameters, const Parameters& nested, Use use) {
    JsonWriter out;
    WriteObject(out, parameters, nested, use);
    return std::string(out.Text());
}

// Because an empty text means success, a failure without its own message takes the name of its
// state. A finished answer with status 399 succeeds; 400 gives "HTTP 400".
std::string ErrorOf(const WebAnswer& answer) {  // empty: it succeeded
    constexpr int kFirstFailure = 400;
    if (answer.state != WebState::Finished)
        return answer.error.empty() ? std::string(NameOf(answer.state)) : answer.error;
    return answer.status >= kFirstFailure ? "HTTP " + std::to_string(answer.status) : "";
}

}  // namespace

void ServerNetwork::GetRequest(const std::string& url, const Parameters& parameters, int timeOut, Callbacks callbacks) {
    // The "?" is added whenever there are parameters, so a url with a query of its own must come
    // without any, as a download's does: it then goes out unchanged.
    const auto address = [&](Use use) { return parameters.empty() ? url : url + "?" + Form(parameters, use); };
    CrossPromotionLog::Debug("[QCrossPromotion.GetRequest] Get URl: " + address(Use::Log));
    SendWebRequest({"GET", address(Use::Wire), {}, "", double(timeOut)}, std::move(callbacks));
}

void ServerNetwork::PutRequest(const std::string& url, const Parameters& parameters, const Parameters& nested,
                               int timeOut, Callbacks callbacks) {
    CrossPromotionLog::Debug("[QCrossPromotion.PutRequest] Put URl: " + url +
                             " / Data: " + Json(parameters, nested, Use::Log));
    const WebHeaders headers{{"Content-Type", "application/json"}};
    SendWebRequest({"PUT", url, headers, Json(parameters, nested, Use::Wire), double(timeOut)}, std::move(callbacks));
}

void ServerNetwork::PostRequest(const std::string& url, const Parameters& parameters, int timeOut,
                                Callbacks callbacks) {
    CrossPromotionLog::Debug("[QCrossPromotion.PostRequest] Post URl: " + url +
                             " / Data: " + Form(parameters, Use::Log));
    const WebHeaders headers{{"Content-Type", "application/x-www-form-urlencoded"}};
    SendWebRequest({"POST", url, headers, Form(parameters, Use::Wire), double(timeOut)}, std::move(callbacks));
}

void ServerNetwork::SendWebRequest(WebRequest webRequest, Callbacks callbacks) {
    // The callbacks move into the handler, which keeps them until the answer comes. Both must be
    // set, as calling an empty std::function throws. A failure also receives the body, which may
    // explain it.
    Web::Send(std::move(webRequest), [tell = std::move(callbacks)](const WebAnswer& answer) {
        if (const std::string error = ErrorOf(answer); !error.empty()) tell.failure(error, answer.body);
        else tell.success(answer.body);
    });
}

}  // namespace Quarix::CrossPromotion
