/*
 * Opens the season event's window on the tab shown last and keeps its dice and coin counters equal
 * to the player's record. OnOpened registers the window in Ins, and only then checks that it hosts
 * the event; if not, it closes without being filled. Pages find the hub above their own node and
 * ask it to redraw the counters.
 */
#include "events/season/SeasonHub.h"

#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
#include "events/model/SeasonRecords.h"
#include "events/season/EventExchangeView.h"
#include "events/season/EventGameView.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"

static DynamicSeasonEventData& Event() { return PlayerDataManager::GetDynamicSeasonEventData(); }

// There is no check for null: a page must sit below a SeasonHub in the node tree.
SeasonHub& EventViewBase::Hub() const { return *node->GetAbove<SeasonHub>(); }

void EventViewBase::RefreshParentUI() const { Hub().RefreshUI(); }

SeasonHub* SeasonHub::Opened() { return Ins && Ins->IsOpened() ? Ins.Get() : nullptr; }

void SeasonHub::OnOpened() {
    EventHub::OnOpened();
    Ins = this;
    ShowHideLock(false);
    if (!CloseWithoutEvent()) InitData();
}

bool SeasonHub::CloseWithoutEvent() {
    if (HostsTheEvent()) return false;
    Event().CheckUpdateDynamicSeasonEvent();
    PopupManager::Close(*this);
    return true;
}

void SeasonHub::InitData() {
    ShowCurrentTab();
    RefreshUI();
}

void SeasonHub::OnTabShown() {
    using enum eEventMenuType;
    goUserDice->SetActive(IsOnTab(GAME));
    goUserEventCoin->SetActive(IsOnTab(GAME) || IsOnTab(EXCHANGE));
}

void SeasonHub::GotoExchangeTab(int weaponID, int typeID) {
    if (auto* exchange = GetEventView<EventExchangeView>()) exchange->GotoTab(weaponID, typeID);
}

void SeasonHub::RefreshUI() {
    RefreshDiceUI();
    textUserEventCoin->text = Utils::GetThousandCommaText(Event().eventCoin);
}

void SeasonHub::CheatDouble() {
    if (auto* board = GetEventView<EventGameView>()) board->cheat();
}

void SeasonHub::RefreshDiceUI() { textUserDice->text = Utils::GetThousandCommaText(Event().eventDice); }

void SeasonHub::DoubleDiceFlyComplete() {
    // The die may land after the window was closed, and then there is no counter to animate.
    if (!Opened()) return;
    Pulse(Ins->trDiceIcon, 1.5, 0.2, 0.2);
    Ins->diceGoal->Play();
    Ins->RefreshDiceUI();
}
