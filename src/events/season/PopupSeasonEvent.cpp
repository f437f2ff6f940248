/*
 * Runs the festival's window through the event and the grace period after it. InitData notes which
 * event and which phase it has dressed the window for, and EveryFrame compares that note with the
 * live record, dressing the window again in place when either differs. The static functions are
 * the ways in from elsewhere: straight to a tab of the exchange, or through the alert.
 */
#include "events/season/PopupSeasonEvent.h"

#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonRecords.h"
#include "events/season/SeasonArt.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/FreeMoment.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/SelectGroup.h"

COMPONENT(PopupSeasonEvent)

static DynamicSeasonEventData& Event() { return PlayerDataManager::GetDynamicSeasonEventData(); }

void PopupSeasonEvent::OpenExchange(int weaponClass, int part) {
    PopupManager::Open(PopupType::SeasonEvent);
    SeasonHub* hub = Opened();
    if (!hub) return;  // the event has just ended
    // The exchange page has to be in front before one of its tabs can be chosen.
    hub->GotoView(eEventMenuType::EXCHANGE);
    hub->GotoExchangeTab(weaponClass, part);
}

// ---- The announcement

static bool IsFestivalShown() { return SeasonHub::Opened() || PopupManager::IsOpened(PopupType::SeasonEventAlert); }

void PopupSeasonEvent::Announce() {
    if (!GameHost::Initialized || IsFestivalShown()) return;
    // The tests are repeated inside, because a window may have opened or the alert been shown
    // while waiting for the calm moment.
    WhenCalm([] {
        if (!IsFestivalShown() && !Event().IsShowAlert) PopupManager::Open(PopupType::SeasonEventAlert);
    });
}

// ---- The window

bool PopupSeasonEvent::HostsTheEvent() const { return Event().IsValid() && Event().specData; }

void PopupSeasonEvent::InitData() {
    shownEvent = Event().id;
    shownInGrace = Event().IsPeriodTime();
    SeasonArt::RefreshBelow(*node);
    SeasonArt::DressTitle(*title);
    textEventInfoDesc->text = SeasonArt::DatesText();
    SeasonHub::InitData();
    SeasonEventSystem::CheckNoti();
}

// After the event's end its coins can still be bought and spent.
void PopupSeasonEvent::OnTabShown() {
    using enum eEventMenuType;
    SeasonHub::OnTabShown();
    goDimmed->SetActive(shownInGrace && (IsOnTab(GAME) || IsOnTab(QUEST)));
    goPackageNewIcon->SetActive(shownInGrace);
}

void PopupSeasonEvent::EveryFrame() {
    DynamicSeasonEventData& event = Event();
    // The schedule is followed before the test for closing, so that a next event can take over the
    // open window. The reference then already reads the new state.
    if (Timer::Time() > event.periodDate) SeasonEventSystem::FollowSchedule();
    if (CloseWithoutEvent()) return;
    if (event.id != shownEvent || event.IsPeriodTime() != shownInGrace) InitData();
    // The clock runs to the end of the event first, then to the end of the grace period.
    textLeftTime->text =
        Utils::GetLeftTimeString(Timer::GetRemainedSpan(shownInGrace ? event.periodDate : event.endDate));
}
