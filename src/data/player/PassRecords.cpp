/*
 * Moves older VIP and pass progress into the present fields once, resets the pass for a new season
 * and tells whether the VIP level is the last.
 */
#include "data/player/PassRecords.h"

#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"

// ---- VIP

void VipInfo::MinusPoint(int32_t point) {
    _accumulatedPoint -= point;
    _obscuredPoint -= point;
}

// Levels count from 0: with 26 rows in the table, 25 is the last.
bool VipInfo::IsVipMaxLevel() const { return _obscuredVip >= SpecDataManager::GetVipSpecDataLength() - 1; }

void VipInfo::ConvertObscured() {
    if (_obscuredVipCheck != 0) return;
    _obscuredVipCheck = 1;
    _obscuredVip = _vip;
    _obscuredPoint = _point;
}

// Needs `ConvertObscured` to have run: before that, `_obscuredVip` of an older record is still 0,
// and no reset would happen.
void VipInfo::CheckPointReset() {
    if (_obscuredVip != 19 && _obscuredVip != 24 && _obscuredVip != 25) return;
    _point = _obscuredPoint = 0;
    _obscuredVipCheck = 2;  // or they would be handed back as points that have waited
}

// ---- The season pass

int32_t SeasonPassInfo::GetNextNeedPointForJewelStep(int32_t) {
    return SpecDataManager::GetOptionValue("SEASON_PASS_JEWEL_NEED_EXP");
}

int32_t SeasonPassInfo::GetJewelReward(int32_t) {
    return SpecDataManager::GetOptionValue("SEASON_PASS_JEWEL_REWARD_AMOUNT");
}

void SeasonPassInfo::StartSeason(int32_t season) {
    // Has to come first: the lines below clear both the paid flag and the chest.
    if (_obscuredPayed == 1) PlayerDataManager::ClaimJewelChest();
    if (_lastSeason > 0) _obscuredPayed = 0;  // else it was bought on a date before all seasons, and is for this one
    _obscuredStep = _jewelStep = _obscuredCnt = _useGemCnt = _jewelChest = 0;
    _freeRewarded.clear();
    _payedRewarded.clear();
    _lastSeason = season;
}

void SeasonPassInfo::ResetSeason(int32_t season) {
    StartSeason(season);
    SpecDataManager::ResetSeasonPassSpecData();
    // Told last, so that listeners find the cleared steps and the new tables.
    OnSeasonReset();
}

void SeasonPassInfo::ConvertObscured() {
    if (_obscuredConvertCheck != 0) return;
    _obscuredConvertCheck = 1;
    _obscuredPayed = _payed;
    _obscuredCnt = _cnt;
    _obscuredStep = _step;
}
