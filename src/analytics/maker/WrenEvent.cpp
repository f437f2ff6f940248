/*
 * Reports the player's doings to the maker's collector, either one by one or gathered into
 * batches. `Created` restores the stored switch, starts the session reports and asks for settings,
 * which may change the switch and the batching. The static reports go through `Accepts`, which
 * needs a living instance, the switch and a collector address. Custom events collect in a buffer
 * that leaves when it is full or when its delay is over. All requests end in `RequestPost`, which
 * limits how many run at once.
 */
#include "analytics/maker/WrenEvent.h"

#include "analytics/AnalyticsSettings.h"
#include "analytics/Exchange.h"
#include "analytics/maker/UIDManager.h"
#include "analytics/maker/WrenEventJson.h"
#include "analytics/services/AnalyticsServices.h"
#include "analytics/services/OutsideServices.h"
#include "engine/io/Storage.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "net/protocol/JsonPost.h"
#include "net/protocol/WrenAuth.h"

COMPONENT(WrenEvent)

namespace {

constexpr std::string_view kEnabledKey = "AnalyticsAppEnabled-1234", kStartsKey = "AnalyticsAppStart-1234",
                           kDeviceToldKey = "AnalyticsDeviceSpecInfo-1234";
constexpr double kSessionSeconds = 60, kRetrySeconds = 1;

std::string Address(std::string_view path) {
    return AnalyticsSettings::Address(AnalyticsSettings::Get().makerCollector, path);
}

std::string RecordJson(Analytics::Text eventName, const std::string& params) {
    return WrenEventJson::Envelope(eventName, WrenAuth::UID(), params);
}

int32_t GetNetworkOperator() try {
    int32_t code = 0;
    // A text that cannot be parsed ends in the handler below, which answers 0, so a report is not
    // lost for want of this code.
    ParseValue(AnalyticsServices::Instance->device->NetworkOperator(), code);
    return code;
} catch (const std::exception&) {
    return 0;
}

}  // namespace

void WrenEvent::Created() {
    // A second instance stops here, so that it neither counts a start nor reports anything twice.
    if (!BecomeInstance()) return;
    // Read before the first reports below, because `Accepts` depends on it.
    IsEnabled = GetEnabled();
    AppStartCount = Preferences().Int(kStartsKey) + 1;
    Preferences().Set(kStartsKey, AppStartCount);
    ReportDeviceOnce();
    RunSession();
    // Asked for without regard to the switch, so the answer can turn the reports on again after an
    // earlier one turned them off.
    RequestPost(Address("/spec.php"), ToJson(ReqSpec{WrenAuth::Token()}), 1,
                std::bind_front(&WrenEvent::ApplySettings, this));
    WrenAuth::OnUID.Add(this, [](int64_t uid) {
        UIDManager::SetUID(uid);
        // A change to 0 updates the flags but is not reported.
        if (uid != 0) ReportUserInfo(uid);
    });
}

// ---- Settings

bool WrenEvent::GetEnabled() { return Preferences().Int(kEnabledKey, 1) == 1; }

void WrenEvent::SetEnabled(bool value) {
    // Stored as well, so the next start goes by the last known setting until a new answer arrives.
    IsEnabled = value;
    Preferences().Set(kEnabledKey, int32_t(value));
}

// What the answer leaves out goes back to its default; an answer that cannot be read changes nothing.
void WrenEvent::ApplySettings(const std::string& answer) {
    // Values are gathered in locals and taken over only at the end, because a bad one can throw
    // after others have been read.
    Batching wanted;
    // An answer without "enabled" therefore switches the reports on.
    bool switchedOn = true;
    try {
        const JsonText text(answer);
        const JsonValue settings = text.Root();
        if (!settings.IsObject()) return;
        for (size_t i = 0; i < settings.Size(); i++) {
            const std::string_view key = settings.KeyAt(i);
            if (key == "enabled") ReadValue(settings.MemberAt(i), switchedOn);
            if (key == "delay") ReadValue(settings.MemberAt(i), wanted.delay);
            if (key == "buffer") ReadValue(settings.MemberAt(i), wanted.size);
            if (key == "try") ReadValue(settings.MemberAt(i), wanted.tries);
        }
    } catch (const std::exception&) {
        return;
    }
    batching = wanted;
    // The new size may be smaller than what is already buffered, which then has to leave at once.
    FlushWhenFull();
    SetEnabled(switchedOn);
}

// ---- Single reports

bool WrenEvent::Accepts() {
    return Instance && Instance->IsEnabled && !AnalyticsSettings::Get().makerCollector.empty();
}

void WrenEvent::ReportDeviceOnce() {
    if (!Accepts() || Preferences().Int(kDeviceToldKey) == 1) return;
    Post(RecordJson("device_spec_info", ToJson(AnalyticsServices::Instance->device->Hardware())), 1,
         [](const std::string&) { Preferences().Set(kDeviceToldKey, 1); });
}

Routine WrenEvent::RunSession() {
    while (true) {
        // The switch is asked in each round, so the loop lives on while the reports are off and
        // resumes by itself.
        if (Accepts()) Post(RecordJson("session", ToJson(ParamSession{ScreenView})));
        co_await RealSeconds(kSessionSeconds);
    }
}

void WrenEvent::ReportUserInfo(int64_t uid) {
    if (Accepts())
        Instance->Post(WrenEventJson::Envelope("user_info", uid, ToJson(ParamUserInfo{"", GetNetworkOperator()})));
}

void WrenEvent::ReportProgress(int32_t step, bool isFirstPlay) {
    if (!Accepts()) return;
    const ParamProgress progress{.step = step,
                                 .init = isFirstPlay,
                                 .device_model = Resources::Device().model,
                                 .network_code = GetNetworkOperator(),
                                 .is_wifi = Web::Reachable() == Reachability::LocalNetwork};
    Instance->Post(RecordJson("progress", ToJson(progress)));
}

void WrenEvent::ReportAdImpression(EnumAdType type) {
    // The switch is asked inside the callback, so the event is raised even when this client is
    // off.
    Analytics::Raise("ad_impression", {{"ad_type", type}}, [type] {
        if (Accepts())
            Instance->Post(RecordJson("ad_impression", ToJson(ParamAdImpression{std::string(NameOf(type))})));
    });
}

void WrenEvent::ReportInAppPurchase(Text order_id, Text product_id, Text currency_code, double currency_price,
                                    Text receipt) {
    if (!Accepts()) return;
    const ParamInappPurchase purchase{std::string(order_id), std::string(product_id), std::string(currency_code),
                                      NumberText(currency_price), std::string(receipt)};
    Instance->Post(RecordJson("inapp_purchase", ToJson(purchase)));
}

// ---- Batches

void WrenEvent::ReportCustom(Text eventName, const Analytics::Parameters& customParams) {
    if (!Accepts()) return;
    const std::string event =
        RecordJson(eventName, WrenEventJson::CustomParams(Instance->DictCustomFixedValue, customParams));
    // The buffer holds the inside of a JSON array: the first event goes in without a comma, the
    // later ones with one before them. `Flush` adds the brackets.
    Instance->buffer.append(Instance->buffered++ > 0 ? "," : "").append(event);
    Instance->FlushWhenFull();
}

void WrenEvent::FlushWhenFull() {
    // The timer starts with the first custom event or settings answer and then keeps running; a
    // second one is not started beside it.
    if (!flushing) flushing = FlushRegularly();
    // With a size of 10 the tenth event sends the batch; with 1 each event leaves at once, as an
    // array of one.
    if (buffered >= batching.size) Flush();
}

Routine WrenEvent::FlushRegularly() {
    while (true) {
        // The delay is read anew in each round, so a changed one counts from the next round on.
        co_await RealSeconds(batching.delay);
        Flush();
    }
}

void WrenEvent::Flush() {
    // Counter and buffer are emptied together before the request starts, so events that arrive
    // during it begin a new batch. The switch is not asked again: what was accepted earlier still
    // leaves.
    if (std::exchange(buffered, 0) > 0) Post("[" + std::exchange(buffer, "") + "]", batching.tries);
}

// ---- The way out

void WrenEvent::Post(std::string json, int tries, Success success) {
    RequestPost(Address("/index.php"), std::move(json), tries, std::move(success));
}

// The texts are taken by value because the routine goes on after its caller has returned.
Routine WrenEvent::RequestPost(std::string url, std::string json, int tries, Success success) {
    // What is turned away here is not kept for later, and `success` is not called.
    if (url.empty() || Web::Reachable() == Reachability::None || posts >= kMostPosts) co_return;
    const WebRequest request = JsonPost(std::move(url), std::move(json));
    WebAnswer answer;
    // One place is held through all tries and the waits between them. There is no wait between the
    // check above and this step, so the limit holds.
    posts++;
    // With three tries there are at most three requests and two waits of a second; the first
    // success ends the loop.
    for (int tried = 0; tried < tries && !answer.Ok(); tried++) {
        if (tried > 0) co_await RealSeconds(kRetrySeconds);
        answer = co_await Analytics::Exchange(request);
    }
    // The place is given back before `success` runs, so a post made from there finds it free.
    posts--;
    if (answer.Ok() && success) success(answer.body);
}
