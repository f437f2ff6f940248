/*
 * Brings loaded records into the shape their other methods expect, and decides when a daily reward
 * or the pet quests are available. ConvertObscured takes over old balances, while Init and
 * CheckUid lengthen short lists, so that access by slot finds an element.
 */
#include "data/player/PlayerRecords.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "cards/model/CardRecords.h"
#include "core/Timer.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"

void Currency::ConvertObscured() {
    // kConverted is neither 0 nor -1, so a second call returns here and cannot overwrite balances
    // that have changed since.
    if (convertObscured != 0 && convertObscured != -1) return;
    convertObscured = kConverted;
    const std::pair<uint64_t, uint64_t&> balances[] = {
        {_gold, _goldObscuredULong},
        {_gem, _gemObscuredULong},
        {_reinforceStone, _reinforceStoneObscuredULong},
        {_relicsStone, _relicsStoneObscuredULong},
        {_equipmentStone, _equipmentStoneObscuredULong},
        {_skillStone, _skillStoneObscuredULong},
        {_cardPoint1, _cardPoint1ObscuredULong},
        {_cardPoint2, _cardPoint2ObscuredULong},
        {_cardPoint3, _cardPoint3ObscuredULong},
    };
    // A save may carry the old marker without the old balances.
    for (const auto& [old, balance] : balances)
        if (old != 0) balance = old;
}

int32_t Option::PetsForQuests() { return SpecDataManager::GetOptionValue("PET_QUEST_UNLOCK_CONDITION"); }

bool Option::petQuestOpened() const { return PlayerDataManager::GetAcquiredPetCount() >= PetsForQuests(); }

void MonsterCardPreset::CheckUid() {
    if (equippedCardUIDs.size() < kSlots) equippedCardUIDs.resize(kSlots);
    for (int32_t& uid : equippedCardUIDs)
        if (!MonsterCardDataSet::GetUidDic(uid)) uid = 0;
}

void DailyReward::IsHaveDateTimeCheck(bool force) {
    if (force || _rewardEndDateTime == DateTime::Earliest()) _rewardEndDateTime = Utils::DateOf(_rewardEndTime);
}

// Compares calendar days, not hours: after collecting at 23:50, the next reward is due at 00:00.
bool DailyReward::IsReward() {
    if (_rewardEndTime.empty()) return true;
    IsHaveDateTimeCheck(false);
    return _rewardEndDateTime.Date() != Timer::Time().Date();
}

// Text and date are set from the same moment, so IsReward can use the date without parsing the
// text again.
void DailyReward::RenewalEndTime() {
    _rewardEndDateTime = Timer::Time();
    _rewardEndTime = _rewardEndDateTime.Text();
    _rewardStep++;
}

void Clover::Init() {
    // Keeps the saved values and never shortens a list: levels {3, 2} become {3, 2, 1, 1, 1}.
    const auto complete = [](std::vector<int32_t>& list, int32_t start) {
        list.resize(std::max(list.size(), kSlots), start);
    };
    complete(cloverLevelList, 1);
    complete(cloverExpList, 0);
    complete(cloverEndTimeSecondsList, 0);
}

void Clover::ResetData(int32_t slot) {
    cloverLevelList.at(size_t(slot)) = 1;
    cloverExpList.at(size_t(slot)) = 0;
    ResetTime(slot);
}
