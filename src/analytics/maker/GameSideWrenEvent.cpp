/*
 * Wraps each report in a common envelope of token, device, account and event name, and posts it to
 * the game's collector. `Initialize` stores the token and account that later reports read, so it
 * has to run first. The reports differ only in the parameters they hand to `Report`, which checks
 * that the client is usable and passes the text to `Post`. The outcome reaches the caller only
 * through the callback, if there is one.
 */
#include "analytics/maker/GameSideWrenEvent.h"

#include "analytics/AnalyticsSettings.h"
#include "analytics/maker/WrenEventJson.h"
#include "engine/base/JsonValues.h"
#include "engine/io/Storage.h"
#include "net/protocol/JsonPost.h"

namespace GameSide::WrenEvent {

namespace {

struct BaseRequest {
    std::string token, device_id, custom_user_id, event_name;
    // Holds finished JSON, so each event can bring parameters of its own shape.
    RawJson event_params;
    FIELDS(token, device_id, custom_user_id, event_name, event_params)
};

struct ProgressData {
    int32_t step = 0;
    double play_time = 0;
    std::string history;
    FIELDS(step, play_time, history)
};

struct EventData {
    std::string history;
    FIELDS(history)
};

struct AdImpressionData {
    std::string type;
    FIELDS(type)
};

// Shared by all reports; an empty `appKey` keeps them switched off.
std::string appKey, account;

void Post(const std::string& url, const std::string& json, const Callback& callback) {
    if (Web::Reachable() == Reachability::None) {
        // Here the callback runs before the report returns to its caller, so the caller must be
        // ready for it by then.
        if (callback) callback(false, "NetworkReachability is not reachable");
        return;
    }
    Web::Send(JsonPost(url, json), [callback](const WebAnswer& answer) {
        // On success the callback gets the body of the answer, otherwise the status as text, such
        // as "503".
        if (callback) callback(answer.Ok(), answer.Ok() ? answer.body : NumberText(answer.status));
    });
}

template <class Params>
void Report(const std::string& eventName, const Params& params, const Callback& callback = {}) {
    if (!CheckUsable()) return;
    Post(AnalyticsSettings::Address(AnalyticsSettings::Get().gameCollector, "/index.php"),
         ToJson(BaseRequest{appKey, Files::DeviceId(), account, eventName, {JsonOf(params)}}), callback);
}

std::string TableJson(const Analytics::Parameters& table) {
    JsonWriter out;
    out.StartObject();
    for (const Analytics::Parameter& parameter : table) {
        out.Key(parameter.name);
        std::visit(
            [&]<class T>(const T& value) {
                // An absent value keeps its name in the object, with null beside it.
                if constexpr (std::is_same_v<T, Analytics::Parameter::Absent>) out.Null();
                else WriteValue(out, value);
            },
            parameter.value);
    }
    out.EndObject();
    return std::string(out.Text());
}

}  // namespace

void Initialize(const std::string& token, const std::string& uid) {
    appKey = token;
    account = uid;
    // Comes after both assignments, since the report reads them. It has no parameters of its own,
    // so an empty text stands in their place.
    Report("user_engagement", std::string());
}

bool CheckUsable() { return !appKey.empty() && !AnalyticsSettings::Get().gameCollector.empty(); }

void ReportProgress(int32_t step, double playTime, const std::string& userData, const Callback& callback) {
    Report("progress", ProgressData{step, playTime, userData}, callback);
}

void Event(const Analytics::Parameters& eventParam, const std::string& eventName, const Callback& callback) {
    // The table becomes a text inside `history`, so a reader has to parse twice: first the
    // request, then this member.
    Report(eventName, EventData{TableJson(eventParam)}, callback);
}

void ReportAdImpression(EnumAdType type) { Report("ad_impression", AdImpressionData{std::string(NameOf(type))}); }

void ReportInAppPurchase(const std::string& order_id, const std::string& product_id, const std::string& currency_code,
                         const std::string& currency_price, const std::string& receipt) {
    Report("inapp_purchase", ParamInappPurchase{order_id, product_id, currency_code, currency_price, receipt});
}

// The parameter is sent as one JSON string, even if it contains JSON itself.
void LogAction(const std::string& actionName, const std::string& actionParam) { Report(actionName, actionParam); }

}  // namespace GameSide::WrenEvent
