/*
 * Runs the event's window around its tabs: it shows the ticket count and the time left, and closes
 * when the event is over. While the board plays, the other tabs and the close button are held
 * back. The ticket count follows the event's update signal, but only while the window is open, and
 * each opening starts from the current number.
 */
#include "events/biweekly/PopupBiweeklyEvent.h"

#include "engine/scene/Template.h"
#include "events/biweekly/PopupBiweeklyEventPass.h"
#include "events/model/Billboard.h"
#include "events/model/BiweeklyEvent.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/TweenEx.h"

COMPONENT(PopupBiweeklyEvent)

using Biweekly::Event;

// The tabs count from 1 and the states from 0, so Minigame is tab 1 and Shop is tab 4.
static int TabOf(eBiweeklyEventUIState uiState) { return int(uiState) + 1; }

void PopupBiweeklyEvent::Created() {
    close->onClick.Set([this] { ClosePopup(); });
    tabGroup->IsLocked = [](int tab) { return Billboard::isPlaying && tab != TabOf(eBiweeklyEventUIState::Minigame); };
    Event().OnNeedUpdateUI.Add(this, [this] {
        if (IsOpened()) CountTickets();
    });
}

void PopupBiweeklyEvent::OnOpened() {
    EventHub::OnOpened();
    // With no event running the window closes at once, before any tab is shown or the clock
    // starts.
    if (!Event().CheckNowOpenedEvent()) return Close();
    // A count still going from the last visit would write over the number set below.
    Tweens::KillAll(textEventCurrency->node);
    shownTickets = Event()._obscuredCurrency;
    textEventCurrency->text = Utils::GetThousandCommaText(shownTickets);
    ShowCurrentTab();
    TickWhileShown(textLeftTime->node, [this] { UpdateLeftTime(); });
}

// The next opening first asks which event runs.
void PopupBiweeklyEvent::Hidden() { StopTicking(textLeftTime->node); }

void PopupBiweeklyEvent::OnTabShown() {
    if (CurrentTab() == TabOf(eBiweeklyEventUIState::EventPass)) pagePass->FocusNextGoal();
}

// Only the back key leaves a roll.
void PopupBiweeklyEvent::ClosePopup() {
    if (!Billboard::isPlaying) Close();
}

void PopupBiweeklyEvent::UpdateLeftTime() {
    const TimeSpan left = Event().GetLeftTimeToEnd();
    // At zero or less the event has ended, and the window closes even if the player is in the
    // middle of a tab.
    if (left > TimeSpan()) textLeftTime->text = Utils::GetLeftTimeString(left);
    else Close();
}

void PopupBiweeklyEvent::CountTickets() {
    // Stores the new number and keeps the old one as the start of the count. From 120 to 150
    // tickets the text runs up over 0.3 seconds. The update signal also comes for other changes,
    // and an equal number then leaves the text alone.
    const int32_t before = std::exchange(shownTickets, Event()._obscuredCurrency);
    if (before == shownTickets) return;
    // If tickets come in during a count, the running one is stopped and the next starts from its
    // target, so that two counts do not write to the same text.
    Tweens::KillAll(textEventCurrency->node);
    TweenEx::DOTextInt(textEventCurrency, before, shownTickets, 0.3, [](int32_t tickets) {
        return Utils::GetThousandCommaText(tickets);
    }).Real();
}
