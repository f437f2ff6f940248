/*
 * Works out the daily gifts and claims them. Days joins the spec rows with the event's start date,
 * StateOf compares a step with Today and the claim record, and GetReward marks the day before
 * granting.
 */
#include "events/model/BiweeklyDaily.h"

#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/BiweeklyEventRewardBase.h"
#include "events/model/BiweeklySpecs.h"
#include "events/model/PassPoints.h"

using Biweekly::Event;

std::vector<BiweeklyDaily::Day> BiweeklyDaily::Days() {
    const BiweeklyEventSpecData* schedule = Event().EventSpecData();
    if (!schedule) return {};
    if (Event()._dailyReward->_rewardCellList.empty()) Event()._dailyReward->InitializeRewardCellList();
    std::vector<Day> days;
    for (const auto* row : SpecDataManager::GetBiweeklyEventDailyRewardSpecsByEventId(Event()._eventId))
        days.push_back(
            {row->id, Utils::DateOf(schedule->event_start).AddDays(row->id - 1),
             BiweeklyEventRewardBase::StaticCreateRewardDataByString(row->reward_type, row->GetRewardCount()),
             row->GetEventCurrencyCount()});
    return days;
}

int32_t BiweeklyDaily::Today() { return Event().GetSpendingDay() + 1; }

BiweeklyDaily::State BiweeklyDaily::StateOf(int32_t step) {
    const auto* cell = Event()._dailyReward->GetRewardCellByStep(step);
    if (cell && cell->_isRewarded) return State::Claimed;
    // The claim was tested first, so a claimed day stays Claimed whatever the date. With Today at
    // 3, unclaimed step 2 is Missed, 3 is Today and 4 is Future. A step without a cell counts as
    // Future.
    if (!cell || step > Today()) return State::Future;
    return step == Today() ? State::Today : State::Missed;
}

void BiweeklyDaily::GetReward(const Day& day) {
    // Marking comes first and acts as the guard: if it fails, no points or rewards are given.
    if (!Event()._dailyReward->SetRewardToCellList(day.step)) return;
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::DailyReward, 1);
    std::vector rewards{RewardData(eItemType::BiweeklyEventCurrency, day.tickets)};
    // The day's item, if it has one, goes before the tickets.
    if (day.reward) rewards.insert(rewards.begin(), *day.reward);
    BiweeklyEventRewardBase::StaticGetAndShowRewardFromList(rewards, "BiweeklyEvent", "Biweekly_daily");
    PlayerDataManager::AppendSave();
}
