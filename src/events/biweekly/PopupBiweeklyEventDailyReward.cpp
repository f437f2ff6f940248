/*
 * Shows a card for each day of the gift and hands out the rewards. Today's gift is given at a
 * click, and a missed one in return for an ad. The page is built anew when the event signals an
 * update and when the day changes while it is shown, so the cards follow the record.
 */
#include "events/biweekly/PopupBiweeklyEventDailyReward.h"

#include "ads/BuyForAd.h"
#include "core/NumberText.h"
#include "data/Localize.h"
#include "events/model/BiweeklyEvent.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupBiweeklyEventDailyRewardCell)
COMPONENT(PopupBiweeklyEventDailyReward)

using BiweeklyDaily::Day;
using BiweeklyDaily::State;

static void OnRewardButtonClicked(const Day& day) {
    // The state is read at the click and not taken from the drawn card, since the day may have
    // changed or the gift been claimed in between.
    const State state = BiweeklyDaily::StateOf(day.step);
    if (state == State::Future || state == State::Claimed) return;
    if (state == State::Today) return BiweeklyDaily::GetReward(day);
    // Only a missed day gets here. The day is captured by value because the grant can come after
    // this function has returned, when a reference to it might no longer hold.
    BuyForAd("BiweeklyEvent_DailyReward", {.available = Biweekly::StillRunning(),
                                           .grant = [day] { BiweeklyDaily::GetReward(day); },
                                           .unavailableAlert = "biweekly_event_over"});
}

void PopupBiweeklyEventDailyRewardCell::Initialize(const Day& day) {
    const State state = BiweeklyDaily::StateOf(day.step);
    iconToday->SetActive(state == State::Today);
    iconAdAble->SetActive(state == State::Missed);
    iconCheck->SetActive(state == State::Claimed);
    // A day may bring tickets alone. Its reward cell is then hidden and not filled.
    cellReward->node->SetActive(day.reward.has_value());
    if (day.reward) cellReward->Init(*day.reward, false, false, true);
    cellReward->SetDayUI(day.step, day.step == BiweeklyDaily::Today());
    textTickets->text = "+" + Utils::GetThousandCommaText(day.tickets);
    textDate->text = day.date.Text(ToLocalizedString("date_pattern_short"));
    // Set replaces the handler of the last call. As the cards are initialized again and again,
    // adding handlers would make one click claim several times.
    button->onClick.Set([day] { OnRewardButtonClicked(day); });
}

// A claim gives tickets, and so refreshes the page.
void PopupBiweeklyEventDailyReward::Created() { InitializeOn(Biweekly::Event().OnNeedUpdateUI); }

void PopupBiweeklyEventDailyReward::Initialize() {
    // Kept for the ticker below, which compares it with the current day. It has to be renewed
    // here, or the page would rebuild at every tick after midnight.
    shownDay = BiweeklyDaily::Today();
    BindCells(day, BiweeklyDaily::Days(), [](auto& cell, const Day& shown) { cell.Initialize(shown); });
    Biweekly::CheckNotification();
    TickWhileShown(node, [this] {
        if (shownDay != BiweeklyDaily::Today()) Initialize();
    });
}
