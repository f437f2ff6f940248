/*
 * Answers claim questions from the kept cells and guards the chest's points. A step without a cell
 * reads as unclaimed but cannot be claimed.
 */
#include "events/model/PassRecord.h"

#include <algorithm>
#include <utility>

#include "core/Lists.h"
#include "core/Timer.h"
#include "data/time/EventDay.h"

PassCellData PassRecord::GetRewardCellByStep(int32_t stepIdx) const {
    const PassCellData* cell = FindBy(_rewardList, &PassCellData::_stepIdx, stepIdx);
    return cell ? *cell : PassCellData{stepIdx};
}

bool PassRecord::SetRewardToCellList(bool isFree, int32_t stepIdx) {
    PassCellData* cell = FindBy(_rewardList, &PassCellData::_stepIdx, stepIdx);
    // The exchange sets the flag and returns its old value, so only a first claim gives true.
    return cell && std::exchange(isFree ? cell->_isFreeRewarded : cell->_isPayedRewarded, 1) == 0;
}

bool PassRecord::IsExistRewardableCell() const {
    return std::ranges::any_of(_rewardList, [this](const PassCellData& cell) {
        return cell._stepIdx <= _step && (!cell._isFreeRewarded || (IsPayedUser() && !cell._isPayedRewarded));
    });
}

void PassRecord::DepositForDeed(int64_t points, int32_t price, int32_t dailyMax) {
    // Openings already made count at full price. With price 100, maximum 3 and one opening, 150
    // points pass (250 < 300) and the deposit goes in whole; 200 points do not.
    if (_obscuredChestPoint + int64_t(price) * _chestRewardCount < int64_t(price) * dailyMax) Deposit(points);
}

bool PassRecord::CheckChestDueDateValid() const { return EventDay::Running(_chestDueDate); }

TimeSpan PassRecord::GetChestLeftTimeToEnd() const {
    return _chestDueDate.empty() ? TimeSpan() : Utils::DateOf(_chestDueDate) - Timer::Time();
}
