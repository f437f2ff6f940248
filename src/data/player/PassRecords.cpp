#include "data/player/PassRecords.h"

#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "net/protocol/NetRequests.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/VipRules.h"
#include "shop/model/VipStatSystem.h"

namespace {

bool LaddersOpen() {
    return PlayerDataManager::GetBestStage() >= SpecDataManager::GetStageOption("SEASONPASS_OPEN_STAGE");
}

// False: the points do not reach.
bool Pay(int32_t& points, int32_t need) {
    if (points < need) return false;
    points -= need;
    return true;
}

void AnnounceVipLevel() {
    QuarixAnalyticsManagerWrapper::LogVipLevelUp();
    VipInfo::NotiCheck();
    VipStatSystem::OnUpdateVipStats();
    VipInfo::OnLevelUp();
    NetRequestSetMemberData::Request({});
}

}  // namespace

// ---- VIP

void VipInfo::AddPoint(int32_t point, const std::string& at, const std::string& at_detail, bool isShow) {
    _accumulatedPoint += point;
    if (IsVipMaxLevel()) return;
    if (LaddersOpen()) {
        if (isShow) OnShowPoint();  // the gauge runs from what it is told first to what comes second
        _obscuredPoint += point;
        ProcessLevelUp();
        if (isShow) OnShowPoint();
    }
    NewAppEvent::VipPointEarned(point, at, at_detail);
}

void VipInfo::MinusPoint(int32_t point) {
    _accumulatedPoint -= point;
    _obscuredPoint -= point;
}

void VipInfo::ProcessLevelUp() {
    while (!IsVipMaxLevel() && Pay(_obscuredPoint, VipRules::Need(_obscuredVip + 1))) {
        _obscuredVip++;
        AnnounceVipLevel();
    }
}

bool VipInfo::IsVipMaxLevel() const { return _obscuredVip >= SpecDataManager::GetVipSpecDataLength() - 1; }

void VipInfo::ConvertObscured() {
    if (_obscuredVipCheck != 0) return;
    _obscuredVipCheck = 1;
    _obscuredVip = _vip;
    _obscuredPoint = _point;
}

void VipInfo::InitAccumulated() {
    if (_accumulatedPoint != 0) return;
    for (int32_t level = 1; level <= _obscuredVip; level++) _accumulatedPoint += VipRules::Need(level);
}

void VipInfo::CheckPointReset() {
    if (_obscuredVip == 19 || _obscuredVip == 24 || _obscuredVip == 25) _point = _obscuredPoint = 0;
}

// ---- The season pass

bool SeasonPassInfo::AllStepsReached() const {
    return _obscuredStep >= int32_t(SpecDataManager::GetSeasonPassSpecDatas().size());
}

void SeasonPassInfo::AddCnt(int32_t cnt, int32_t type, int32_t questValue, int32_t at_detail) {
    if ((AllStepsReached() && _jewelStep >= SeasonPassRules::ChestMaxLevel()) || !LaddersOpen()) return;
    OnShowPoint(eSeasonQuestType(type), questValue);
    _obscuredCnt += cnt;
    ProcessLevelUp();
    ProcessJewelLevelUp();
    OnShowPoint(eSeasonQuestType(type), questValue);
    OnPointAdded();
    NewAppEvent::SeasonPassPointEarned(cnt, eSeasonQuestType(type), eStageType(at_detail));
}

void SeasonPassInfo::ProcessLevelUp() {
    while (!AllStepsReached()) {
        const SeasonPassSpecData* step = SpecDataManager::GetSeasonPassSpecData(_obscuredStep);
        if (!step || !Pay(_obscuredCnt, step->condition)) return;
        _obscuredStep++;
        CheckNoti();
    }
}

void SeasonPassInfo::ProcessJewelLevelUp() {
    if (!AllStepsReached()) return;
    while (_jewelStep < SeasonPassRules::ChestMaxLevel() && Pay(_obscuredCnt, GetNextNeedPointForJewelStep(_jewelStep)))
        _jewelChest += GetJewelReward(++_jewelStep);
}

int32_t SeasonPassInfo::GetNextNeedPointForJewelStep(int32_t) {
    return SpecDataManager::GetOptionValue("SEASON_PASS_JEWEL_NEED_EXP");
}

int32_t SeasonPassInfo::GetJewelReward(int32_t) {
    return SpecDataManager::GetOptionValue("SEASON_PASS_JEWEL_REWARD_AMOUNT");
}

void SeasonPassInfo::ResetSeason(int32_t season) {
    const bool wasPaid = _obscuredPayed == 1;
    _obscuredStep = _jewelStep = _obscuredCnt = _obscuredPayed = _useGemCnt = 0;
    _freeRewarded.clear();
    _payedRewarded.clear();
    _lastSeason = season;
    SpecDataManager::ResetSeasonPassSpecData();
    OnSeasonReset();
    if (wasPaid) PlayerDataManager::ClaimJewelChest();
    _jewelChest = 0;
}

void SeasonPassInfo::ConvertObscured() {
    if (_obscuredConvertCheck != 0) return;
    _obscuredConvertCheck = 1;
    _obscuredPayed = _payed;
    _obscuredCnt = _cnt;
    _obscuredStep = _step;
}
