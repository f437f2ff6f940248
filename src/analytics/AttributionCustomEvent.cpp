/*
 * Raises the attribution milestones, each of which finds its token by name. The two retention
 * milestones also wait for a stored first start and leave a mark once sent.
 */
#include "analytics/AnalyticsSettings.h"
#include "analytics/AppEventManager.h"
#include "analytics/services/AnalyticsServices.h"
#include "analytics/services/OutsideServices.h"
#include "core/Timer.h"
#include "engine/io/Storage.h"

namespace AppEventManager::AttributionCustomEvent {

namespace {

// A stored text that is no date counts as none.
DateTime FirstStart() {
    constexpr Text kKey = "sign_up_date_time";
    DateTime first;
    if (Utils::TryConvertStringToDateTime(Preferences().Text(kKey), first)) return first;
    // The first call that finds no date starts the count, so the days run from then.
    Preferences().Set(kKey, Timer::TimeString());
    return Timer::Time();
}

void Retention(Milestone milestone, Text sentKey, int days) {
    // There is no upper limit: with a start stored 30 days ago and no marks, both milestones still
    // go out.
    if (Preferences().Int(sentKey) == 1 || (Timer::Time() - FirstStart()).Days() < days) return;
    milestone();
    Preferences().Set(sentKey, 1);
}

}  // namespace

void Milestone::operator()() const {
    Analytics::Raise(name, {}, [this] {
        const auto& tokens = AnalyticsSettings::Get().attributionTokens;
        // A milestone without a token is not tracked, yet a paired one still goes to the mobile
        // service.
        if (const auto token = tokens.find(std::string(name)); token != tokens.end())
            AnalyticsServices::Instance->attribution->Track(token->second);
        if (paired) AnalyticsServices::Instance->mobile->LogEvent(name, {{name, int64_t(1)}});
    });
}

void D1Retention() { Retention({"D1_Retention"}, "d1_event", 1); }
void D7Retention() { Retention({"D7_Retention"}, "d7_event", 7); }

}  // namespace AppEventManager::AttributionCustomEvent
