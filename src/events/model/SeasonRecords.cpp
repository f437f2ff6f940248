/*
 * Keeps the event record in step with its tables and decides from the clock which phase it is in.
 * Dates copied from the schedule drive IsRunning and IsPeriodTime, which are never both true. The
 * pass part builds a fresh ladder and renews the chest's day.
 */
#include "events/model/SeasonRecords.h"

#include <algorithm>

#include "core/Timer.h"
#include "data/spec/SpecDataManager.h"
#include "data/time/EventDay.h"
#include "events/model/SeasonSpecs.h"

namespace {

Rows<SeasonEventPassSpecData> Steps() {
    return SpecDataManager::GetSeasonEventPassSpecsByEventId(SpecDataManager::GetCurSeasonEventId(), true);
}

}  // namespace

// ---- Events come and go

void DynamicSeasonEventData::UpdateDateTime() {
    if (!specData) return;  // a schedule that has lost its row must not end the event early
    startDate = Utils::DateOf(specData->start_date);
    endDate = Utils::DateOf(specData->end_date);
    // Without a grace date both ends coincide, and IsPeriodTime is then never true.
    periodDate = specData->grace_period_date.empty() ? endDate : Utils::DateOf(specData->grace_period_date);
}

void DynamicSeasonEventData::UpdateQuestData() {
    const auto rows = SpecDataManager::GetSeasonEventQuestSpecDatas(id);
    // Progress survives for quests that still have a row: with quests 1 and 2 and rows 2 and 3, 1
    // goes, 2 stays and 3 is added.
    std::erase_if(quests, [&](const SeasonEventQuest& quest) {
        return std::ranges::find(rows, quest.id, &SeasonEventQuestSpecData::id) == rows.end();
    });
    for (const auto* row : rows)
        if (std::ranges::find(quests, row->id, &SeasonEventQuest::id) == quests.end()) quests.push_back({row->id});
}

bool DynamicSeasonEventData::IsRunning() const { return id != 0 && Timer::Time() <= endDate; }

bool DynamicSeasonEventData::IsPeriodTime() const {
    const DateTime now = Timer::Time();
    // Starts just after the last moment at which IsRunning holds.
    return id != 0 && endDate < now && now <= periodDate;
}

// ---- The pass

void SeasonEventPassData::InitializeData() {
    *this = {};
    // Clearing leaves step 0, but the ladder starts at 1.
    _step = 1;
    InitializeRewardCellList();
    InitializeChestDueDate();
}

void SeasonEventPassData::InitializeRewardCellList() {
    _rewardList.clear();
    if (SpecDataManager::GetCurSeasonEventId() == 0) return;
    for (const auto* row : Steps()) _rewardList.push_back({row->id});
}

void SeasonEventPassData::InitializeChest(bool isInitializePoint) {
    if (isInitializePoint) _obscuredChestPoint = 0;
    _chestRewardCount = 0;
    InitializeChestDueDate();
}

void SeasonEventPassData::InitializeChestDueDate() {
    // Without a current row the old due date stays.
    if (const auto* row = SpecDataManager::GetCurSeasonEventSpecData()) _chestDueDate = EventDay::End(row->end_date);
}

// With 30 steps the chest opens on reaching step 30, before its reward is claimed.
bool SeasonEventPassData::IsChestOpened() const { return _step >= int32_t(Steps().size()); }
