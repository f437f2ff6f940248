/*
 * Applies the rules of the shop's saved records: known orders, the end of an offer, claims on the
 * stage pass and the coupon's time window. In the stage pass SetRewarded files each claim in a
 * cell, and the last free one writes a start time for the paid offer. That text is also the
 * offer's flag, and SetToPaid and Reset clear it. The coupon counts from a snapshot that is taken
 * once and then kept.
 */
#include "shop/model/ShopRecords.h"

#include <algorithm>

#include "core/Timer.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "shop/model/ShopSpecs.h"

namespace {

int32_t CountClaimed(const std::vector<StagePassCellData>& cells, int32_t StagePassCellData::*flag) {
    return int32_t(std::ranges::count(cells, 1, flag));
}

int32_t StepCount() { return int32_t(SpecDataManager::GetStagePassSpecDatas().size()); }

}  // namespace

void IAPHistory::AddHistory(const std::string& time, const std::string& pid, const std::string& customOrderId) {
    _listHistory.push_back({time, pid, customOrderId});
}

bool IAPHistory::Holds(const std::string& orderId) const {
    // AddHistory stores empty ids as well, and a purchase without an id must not match one of
    // those.
    return !orderId.empty() && std::ranges::count(_listHistory, orderId, &IAPHistoryData::orderId) > 0;
}

DateTime SpecialPackageHistory::InvokedDateTime() const { return Utils::DateOf(invokedDateTimeStr); }

bool SpecialPackageHistory::IsExpired() const {
    // Available is not saved, so Init must come first after a load; at 0 the offer would be over
    // one second after its start. With 3600, an offer begun at 12:00:00 still runs at 13:00:00.
    return interacted || InvokedDateTime().AddSeconds(Available) < Timer::Time();
}

// ---- The stage pass

bool StagePassDataSet::CanClaim(int32_t id) {
    const auto& steps = SpecDataManager::GetStagePassSpecDatas();
    // The range is tested first because the id, counted from 1, becomes an index into the rows.
    return id >= 1 && id <= StepCount() &&
           int64_t(PlayerDataManager::GetBestStage()) >= steps[size_t(id - 1)]->condition;
}

bool StagePassDataSet::IsRewarded(int32_t stepIndex, bool isFree) const {
    const auto cell = std::ranges::find(_rewardList, stepIndex, &StagePassCellData::_stepIdx);
    // A step without a cell and a cell whose flag is 0 both mean unclaimed.
    return cell != _rewardList.end() && (isFree ? cell->_isFreeRewarded : cell->_isPaidRewarded) == 1;
}

bool StagePassDataSet::IsRewardable(int32_t stepIndex, bool isFree) const {
    return CanClaim(stepIndex) && !IsRewarded(stepIndex, isFree);
}

void StagePassDataSet::SetRewarded(int32_t stepIndex, bool isFree) {
    auto cell = std::ranges::find(_rewardList, stepIndex, &StagePassCellData::_stepIdx);
    // The first claim on either track makes the cell, and the other track reuses it. The iterator
    // is taken anew because an insert can move the list.
    if (cell == _rewardList.end()) cell = _rewardList.insert(cell, {stepIndex});
    (isFree ? cell->_isFreeRewarded : cell->_isPaidRewarded) = 1;
    // Tested after the flag is set, so that this claim counts. CanOffer keeps a repeated call from
    // restarting a running offer and a paid pass from getting one.
    if (isFree && IsAllFreeRewardClaimed() && CanOffer()) SetTimeClaimedAllFreeRewards(true);
}

bool StagePassDataSet::IsAllFreeRewardClaimed() const {
    // Comparing counts works because SetRewarded keeps one cell per step. An empty table counts as
    // all claimed.
    return CountClaimed(_rewardList, &StagePassCellData::_isFreeRewarded) == StepCount();
}

bool StagePassDataSet::IsAllClaimed() const {
    return IsAllFreeRewardClaimed() && CountClaimed(_rewardList, &StagePassCellData::_isPaidRewarded) == StepCount();
}

void StagePassDataSet::SetTimeClaimedAllFreeRewards(bool setToOffer) {
    _timeStringClaimedAllFreeRewards = setToOffer ? Timer::TimeString() : "";
}

DateTime StagePassDataSet::GetDateClaimedAllFree() const { return Utils::DateOf(_timeStringClaimedAllFreeRewards); }

void StagePassDataSet::SetToPaid() {
    SetTimeClaimedAllFreeRewards(false);
    _obsucredPaid = 1;
}

void StagePassDataSet::Reset() {
    SetTimeClaimedAllFreeRewards(false);
    _obsucredPaid = 0;
    _rewardList.clear();
}

// ---- The sister product's coupon

void VeskRewardData::InitializeData() {
    if (!IsOn()) return;
    TrySnapShotCurState();
    TryGenerateCouponCode();
}

bool VeskRewardData::IsOn() { return SpecDataManager::GetOptionValue("VESK_REWARD_ON") != 0; }

bool VeskRewardData::IsOpened() {
    if (!IsOn()) return false;
    // A record without a snapshot gets it here; an existing one is left alone.
    TrySnapShotCurState();
    TryGenerateCouponCode();
    return IsInValidDate() && IsInExposableDate();
}

void VeskRewardData::TrySnapShotCurState() {
    if (!snapShotDate.empty()) return;
    // Level 0 is stored as 1, because 0 stands for no snapshot.
    vipLevel = PlayerDataManager::GetVipLevel() + 1;
    snapShotDate = Timer::TimeString();
}

bool VeskRewardData::IsInValidDate() {
    const DateTime day = PlayerDataManager::signUpDate;
    // The day becomes one number that sorts by date: year 2000, month 3, day 7 gives 20000307.
    // Signing up on the option's own day is too late.
    return day.Year() * 10000 + day.Month() * 100 + day.Day() <
           SpecDataManager::GetOptionValue("VESK_REWARD_VALID_DATE");
}

bool VeskRewardData::IsInExposableDate() {
    TrySnapShotCurState();
    // A non-zero option lifts the limit of 30 days.
    return SpecDataManager::GetOptionValue("VESK_REWARD_ONE_MONTH_OFF_OPTION_ON") != 0 ||
           Timer::Time() < Utils::DateOf(snapShotDate).AddDays(30);
}
