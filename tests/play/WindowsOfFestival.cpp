// The festival's panels, its grace period, and the windows that open only during their own event.
#include "Windows.h"
#include "core/Timer.h"
#include "data/player/PlayerDataManager.h"
#include "events/model/SeasonRecords.h"

namespace {

// Makes views that depend on the date. When one is opened, the clock is set first, then the
// season's data is brought up to that day, and only then does the script open the window. The
// other way round, the window would show the data of the day before the change.
View On(const std::string& name, DateTime day, const std::string& script) {
    const auto open = [=] {
        Timer::Start(day);
        PlayerDataManager::GetDynamicSeasonEventData().UpdateDynamicSpecData();
        Script::Run(script);
    };
    return {name, open, View::kNewRecord};
}

View Panel(const std::string& name, const std::string& tab, const std::string& button) {
    return On(name, {2026, 1, 10}, "open SeasonEvent\nrun 1\ntap " + tab + "\nrun 0.5\ntap " + button);
}

// The panels share a day within the festival, while the grace period needs a later one.
const Views views{
    Panel("SeasonEvent_PassInfo", "tabPass", "view/buttonInfo"),
    Panel("SeasonEvent_PassBuy", "tabPass", "view/buttonBuy"),
    Panel("SeasonEvent_Mileage", "tabPackage", "mileageUI/buttonReward"),
    Panel("SeasonEvent_Costume", "tabExchange", "buttonDetail"),
    On("SeasonEvent_Grace", {2026, 3, 30}, "open SeasonEvent"),
    On("SeasonSpring", {2026, 1, 10}, "open SeasonSpring"),
    On("SeasonSummer", {2026, 4, 10}, "open SeasonSummer"),
    On("HeroicFest", {2026, 7, 10}, "open HeroicFest"),
};

}  // namespace
