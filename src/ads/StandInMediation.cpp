/*
 * Imitates the outside service with a timed load and a countdown screen. A load marks one unit as
 * ready, Show uses it up and starts the countdown, and Close ends the showing and sends the hidden
 * notice. The trouble setting steers these steps into failures or a late reward.
 */
#include "ads/StandInMediation.h"

#include <cmath>

#include "data/Localize.h"
#include "engine/base/Log.h"
#include "engine/canvas/Widgets.h"
#include "engine/io/Web.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "ui/widgets/OutsideScreen.h"

COMPONENT(StandInMediation)

void StandInMediation::Created() {
    for (ControlNotice<>* leaving : {&skipAd->onClick, &closeAd->onClick, &adScreen->onBack})
        *leaving += [this] { Close(); };
}

void StandInMediation::Start(const std::string&) {
    // Announced later rather than from inside Start, so the caller has finished its own setup by
    // then.
    After(0, [this] { OnInitialized(); }).Real().For(this);
}

void StandInMediation::Load(const std::string& unit) {
    // Ignored when the unit is ready, while another load runs, or while an advertisement is on
    // screen.
    if (!unit.empty() && !IsReady(unit) && !fetching && !adScreen->Active()) fetching = Fetch(unit);
}

// Takes the unit by value, since the routine outlives the call that started it.
Routine StandInMediation::Fetch(std::string unit) {
    co_await RealSeconds(kLoadSeconds);
    const bool found = trouble != Trouble::NoFill && Web::Reachable() != Reachability::None;
    Log::Debug(found ? "ads: loaded" : "ads: none could be loaded");
    // Set before the notice, so that a listener already finds the unit ready.
    if (found) loadedUnit = unit;
    (found ? OnLoaded : OnLoadFailed)(unit);
}

void StandInMediation::Show(const std::string& unit, int showing) {
    if (!IsReady(unit)) return;
    loadedUnit.clear();
    if (trouble == Trouble::FailsToDisplay) return OnDisplayFailed(unit);
    impression = {.network = "stand-in", .unit = unit, .showing = showing};
    adScreen->node->SetActive(true);
    playing = Play();
}

Routine StandInMediation::Play() {
    const double end = Clock::real + kPlaySeconds;
    while (Clock::real < end) {
        ShowTimeLeft(end - Clock::real);
        co_await NextFrame;
    }
    ShowTimeLeft(0);
    if (trouble != Trouble::RewardsLate) OnReward(impression);
}

void StandInMediation::ShowTimeLeft(double seconds) {
    const bool over = seconds <= 0;
    adProgress->SetValue(1 - seconds / kPlaySeconds);
    // Rounds up, so 4.2 shows 5. The small subtraction keeps a rounding error just above 4 from
    // showing 5 as well.
    adStatus->text = over ? ToLocalizedString("ad_reward_earned")
                          : Format(ToLocalizedString("ad_reward_in"), int(std::ceil(seconds - 1e-6)));
    skipAd->node->SetActive(!over);
    closeAd->node->SetActive(over);
}

void StandInMediation::Close() {
    // A countdown still running means the player left early, and no reward follows. The late one
    // carries a copy, because the next Show overwrites the impression.
    if (!playing && trouble == Trouble::RewardsLate)
        After(lateSeconds, [this, watched = impression] { OnReward(watched); }).Real().For(this);
    playing.Stop();
    adScreen->node->SetActive(false);
    // Sent after the screen is hidden, because Load does nothing while it is active.
    OnHidden(impression.unit);
}

void StandInMediation::CreateBanner(const std::string&, Color) { Log::Debug("ads: banner created"); }
void StandInMediation::DestroyBanner(const std::string&) { Log::Debug("ads: banner destroyed"); }

void StandInMediation::SetBannerShown(const std::string&, bool shown) {
    Log::Debug(shown ? "ads: banner shown" : "ads: banner hidden");
}
