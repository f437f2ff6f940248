// What the passes of both events keep: a ladder of steps that is climbed with points, and behind the last step a chest
// with a number of openings a day.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/DateText.h"
#include "engine/base/Fields.h"

struct PassCellData {
    int32_t _stepIdx = 0;
    int32_t _isFreeRewarded = 0;
    int32_t _isPayedRewarded = 0;
    FIELDS(_stepIdx, _isFreeRewarded, _isPayedRewarded)
};

struct PassRecord {
    bool IsPayedUser() const { return _obsucredPayed != 0; }

    // ---- The steps
    PassCellData GetRewardCellByStep(int32_t stepIdx) const;  // an unclaimed one where none is kept
    bool SetRewardToCellList(bool isFree, int32_t stepIdx);   // false: claimed already, or no such cell
    bool IsExistRewardableCell() const;

    // ---- The chest
    void Deposit(int64_t points) { _obscuredChestPoint += int32_t(points); }  // for what was bought or won
    void DepositForDeed(int64_t points, int32_t price, int32_t dailyMax);     // nothing beyond the day's allowance
    bool CheckEnoughChestPoint(int32_t pointToSpend) const { return _obscuredChestPoint >= pointToSpend; }
    void SpendChestPoint(int32_t pointToSpend) { _obscuredChestPoint -= pointToSpend; }
    void AddChestRewardCount(int32_t countToAdd) { _chestRewardCount += countToAdd; }
    bool CheckChestDueDateValid() const;
    TimeSpan GetChestLeftTimeToEnd() const;

    int32_t _obscuredPoint = 0;  // towards the next step
    int32_t _step = 0;           // 1 at the start of an event
    int32_t _obsucredPayed = 0;
    int32_t _obscuredChestPoint = 0;
    int32_t _chestRewardCount = 0;  // opened today
    std::string _chestDueDate;      // end of the chest's day
    std::vector<PassCellData> _rewardList;
    FIELDS(_obscuredPoint, _step, _obsucredPayed, _obscuredChestPoint, _chestRewardCount, _chestDueDate, _rewardList)
};
