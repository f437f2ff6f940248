/*
 * Gives the event's windows and rules their common ground: the player's event record, themed
 * texts, red dots, report tags and the ticket balance. Balance changes go through AddCurrency and
 * SpendCurrency, which keep running totals and raise OnNeedUpdateUI for the open pages.
 */
#include "events/model/BiweeklyEvent.h"

#include <algorithm>

#include "analytics/NewAppEvent.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/Billboard.h"
#include "events/model/BiweeklyPass.h"
#include "events/model/BiweeklyShop.h"
#include "events/model/BiweeklyThemeLocalizer.h"
#include "rules/TimingFormulas.h"

BiweeklyEventDataSet& Biweekly::Event() { return PlayerDataManager::GetBiweeklyEventDataSet(); }

// Theme values count from 1 and pictures from 0, so theme 3 gives 2. A value of 0 is held at 0
// instead of becoming -1.
int Biweekly::ThemeIndex() { return std::max(int(Event().curEventThemeType) - 1, 0); }

LocalText Biweekly::ThemeText(std::string_view key_id) {
    return ToLocalizedString(BiweeklyThemeLocalizer::GetThemeKey(key_id));
}

std::function<bool()> Biweekly::StillRunning() {
    // Both ids are copied now and compared when the answer arrives, so a later event does not pass
    // for this one even if it is open.
    return [id = Event()._id, content = Event()._eventId] {
        return Event().CheckNowOpenedEvent() && Event()._id == id && Event()._eventId == content;
    };
}

int32_t Biweekly::GemsPerTicket() {
    return SpecDataManager::GetOptionValue("BIWEEKLY_EVENT_END_REWARD_GEM_PER_CURRENCY");
}

int32_t Biweekly::MostGemsForTickets() { return SpecDataManager::GetOptionValue("BIWEEKLY_EVENT_END_REWARD_LIMIT"); }

void Biweekly::CheckNotification() {
    const BiweeklyEventDataSet& event = Event();
    if (!event._eventPass) return;  // the record has never joined an event
    // A new day brings back the free offers, and opens the chest again.
    BiweeklyShop::RenewWhenDue();
    BiweeklyPass::Get().BringUpToDate();
    // This dot looks at tickets alone; it can be lit while the board first needs a reset.
    GameHost::SetNotification("BIWEEKLY_EVENT/BOARD", !Billboard::CheckNeedCurrency());
    GameHost::SetNotification("BIWEEKLY_EVENT/DAILY", event._dailyReward->IsExistRewardableCell());
    const bool passCalls = BiweeklyPass::Get().IsExistClaimAble();
    GameHost::SetNotification("BIWEEKLY_EVENT/PASS", passCalls);
    GameHost::SetNotification("BIWEEKLY_EVENT/PASS_ALL_CLAIM", passCalls);
    GameHost::SetNotification("BIWEEKLY_EVENT/SHOP", event._eventShop->IsExistBuyableAdCell());
}

Biweekly::ReportTags Biweekly::Tags() {
    // The record must have joined an event, because _eventPass is used without a test.
    return {std::to_string(Event().GetSpendingDay()), Format("event_{0}", Event()._id),
            Event()._eventPass->IsPayedUser() ? "YES" : "NO"};
}

void BiweeklyEventDataSet::AddCurrency(int32_t addAmount, const std::string& at, const std::string& at_detail) {
    if (!Utils::IsBiweeklyEventStageConditionOpen()) return;
    _obscuredCurrency += addAmount;
    _accCurrencyAcquired += addAmount;
    // Raised after both numbers have changed, so listeners read the new balance.
    OnNeedUpdateUI();
    NewAppEvent::PlayingTicketEarned(addAmount, at, at_detail, "Biweekly_ticket");
}

void BiweeklyEventDataSet::SpendCurrency(int32_t spendAmount) {
    if (!Utils::IsBiweeklyEventStageConditionOpen()) return;
    // The balance is not checked here; Billboard::Pick compares it with the cost beforehand.
    // Reporting the spent tickets is also left to the caller.
    _obscuredCurrency -= spendAmount;
    _accCurrencySpend += spendAmount;
    OnNeedUpdateUI();
}
