/*
 * Ties the phone's analytics services to the life of the app and gives the rest of the game static
 * functions to reach them. Sessions are reported at the first frame and at each return from a
 * pause. Starting the services and reporting crashes do nothing while there is no instance;
 * revenue goes through Analytics::Raise, which is handed the tracker's call as a function.
 */
#include "analytics/services/AnalyticsServices.h"

#include "analytics/AnalyticsSettings.h"
#include "analytics/AppEventManager.h"
#include "analytics/CrashReporter.h"
#include "analytics/NewAppEvent.h"
#include "analytics/Revenue.h"
#include "analytics/services/OutsideServices.h"
#include "core/UserConfiguration.h"
#include "data/BuildVersion.h"
#include "engine/io/Storage.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"

COMPONENT(AnalyticsServices)

namespace Attribution = AppEventManager::AttributionCustomEvent;
// This is a reference to the instance pointer itself, not a copy, so it follows when the instance
// is set or changes.
static Ref<AnalyticsServices>& services = AnalyticsServices::Instance;

void AnalyticsServices::Created() {
    // An object that does not become the instance must not add the pause handler, or one return
    // would be reported twice.
    if (!BecomeInstance()) return;
    GetAppSetID();  // before the first report needs it
    Loop::onPause.Add(this, [](bool paused) {
        // The handler hears of both pausing and resuming; only resuming opens a session.
        if (paused) return;
        Attribution::Session();
        NewAppEvent::SessionConnect();
    });
}

void AnalyticsServices::FirstFrame() {
    Attribution::Session();
    Attribution::D1Retention();
    Attribution::D7Retention();
}

// Answers what is known when the call ends. If the device replies later, this call gives none and
// a following one gives the id; once stored, it is not asked for again.
std::optional<std::string> AnalyticsServices::GetAppSetID() {
    if (!appSetId)
        device->AskAppSetId(ForThisLife(this, [this](std::optional<std::string> id) { appSetId = std::move(id); }));
    return appSetId;
}

void Analytics::StartServices() {
    if (!services) return;
    services->mobile->Start();
    const AnalyticsSettings& settings = AnalyticsSettings::Get();
    // The device's id serves as the user id here, the same one that ReportError gives with a
    // crash.
    services->attribution->Start(settings.attributionAppToken, settings.attributionAppSecret, Files::DeviceId());
}

void CrashReporter::SetCustomKey(std::string_view key, std::string_view value) {
    if (services) services->mobile->SetCustomKey(key, value);
}

void CrashReporter::ReportError(std::string_view error) {
    if (!services) return;
    const std::string logLine = Format("platform : {0}\n build_version : {1}\nlanguage : {2}", "android",
                                       BuildVersion::BUNDLE_VERSION(), UserConfiguration::CurrentLanguage());
    services->mobile->RecordError(Files::DeviceId(), logLine, error);
}

void AttributionService::TrackAdRevenue(double amount, Text currency, Text network, Text unit, Text placement) {
    Analytics::Raise("ad_revenue", {{"amount", amount}, {"placement", placement}},
                     [&] { services->attribution->TrackAdRevenue(amount, currency, network, unit, placement); });
}

// The tracker takes a double, so the float is widened with its rounding: 4.99 arrives as about
// 4.98999977.
void AttributionService::TrackPurchase(float amount, Text currency, Text transactionId) {
    Analytics::Raise("purchase_revenue", {{"amount", amount}, {"order", transactionId}},
                     [&] { services->attribution->TrackPurchase(amount, currency, transactionId); });
}
