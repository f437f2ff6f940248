/*
 * Keeps the shop's clocks and its records of what was collected. Two timed packs share one end
 * time, kept as text that stays empty until the first offer. FirstUserSetting starts that offer
 * with packs set by options; later UpdatePackageTime sees the end pass and has ResetPackTime draw
 * both anew. The advertisement cool-downs, the ad-free time and the lists of received pack steps
 * stand apart from that cycle.
 */
#include <algorithm>

#include "core/Lists.h"
#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "rules/GameConfiguration.h"
#include "rules/HeroStatSystem.h"
#include "shop/model/IAPManager.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/VipRules.h"

namespace {

void AnnounceTimedPacks() {
    // While shopOpened is false the dots stay as they are, but BeginOffer still starts the clock.
    if (!PlayerDataManager::GetOption().shopOpened) return;
    ShopProduct::ShowShopTabRedNoti();
    for (int n = 1; n <= 4; n++) GameHost::SetNotification(Format(ShopProduct::kTimePackDot, n), true);
}

// With it go all packs that may not be offered beside it. `present` stays on offer when no pack is left.
int32_t TakeTimedPack(Rows<ShopSpecData>& packs, int32_t present) {
    if (packs.empty()) return present;
    const ShopSpecData* taken = Random::Pick(packs);
    // The rows are pointers, so `taken` stays valid after its entry is erased. The caller's list
    // shrinks, so a second draw cannot repeat the first: of costume packs A and B and gear pack C,
    // drawing A leaves just C.
    std::erase_if(packs, [&](const ShopSpecData* pack) {
        return pack == taken || (taken->item_1 == "costume" && pack->item_1 == "costume");
    });
    return taken->id;
}

}  // namespace

// ---- The timed packs

void ShopProduct::BeginOffer() {
    AnnounceTimedPacks();
    _randPackEndTime = Timer::TextAfter(SpecDataManager::GetOptionValue("SHOP_PACK_TIMER"));
    // 0 means not drawn yet. ResetPackTime leaves this id alone, so a drawn one outlasts the
    // renewal.
    if (_randPackEquipmentId == 0) _randPackEquipmentId = Random::Below(1, GameConfiguration::EQUIPMNET_SERIES);
}

void ShopProduct::FirstUserSetting() {
    // BeginOffer fills the end time, so a second call changes nothing.
    if (!_randPackEndTime.empty()) return;
    BeginOffer();
    _randPackId1 = SpecDataManager::GetOptionValue("SHOP_FIRST_PACK1");
    _randPackId2 = SpecDataManager::GetOptionValue("SHOP_FIRST_PACK2");
}

void ShopProduct::ResetPackTime() {
    BeginOffer();
    auto packs =
        SpecDataManager::GetShopTimeProductSpecData("timePack", _eqPurchaseComplte1, _eqPurchaseComplte2, -1, -1);
    // Both slots draw from the same list, first slot first. With a single row left, the first slot
    // takes it and the second keeps its old id.
    _randPackId1 = TakeTimedPack(packs, _randPackId1);
    _randPackId2 = TakeTimedPack(packs, _randPackId2);
    // These belong to the packs just replaced; a flag left at 1 would mark the new pack as bought.
    _packPurchaseComplete1 = _packPurchaseComplete2 = _randPackCostumeId = 0;
}

// Not while the player pays: the pack must still hold the costume and the gear that he saw.
void ShopProduct::UpdatePackageTime() {
    if (IAPManager::IsPurchasing()) return;
    // An empty end time is left for FirstUserSetting. A pack still runs in the very second it
    // ends.
    if (_randPackEndTime.empty() || Utils::DateOf(_randPackEndTime) >= Timer::Time()) return;
    ResetPackTime();
    OnPacksRenewed();
}

// With updateCheck the call can renew the packs, and the time returned is then that of the new
// offer.
DateTime ShopProduct::GetRandPackEndTime(bool updateCheck) {
    if (updateCheck) UpdatePackageTime();
    return Utils::DateOf(_randPackEndTime);
}

void ShopProduct::ShowShopTabRedNoti() { GameHost::SetNotification(kTabDot, true); }

// ---- Advertisements

void ShopProduct::ResetAdEqTime(int32_t addTime) { _adEqEndTime = Timer::TextAfter(addTime); }
void ShopProduct::ResetAdGemTime(int32_t addTime) { _adGemEndTime = Timer::TextAfter(addTime); }
void ShopProduct::ResetAdEventProductTime(int32_t addTime) { _adEventSpringEndTime = Timer::TextAfter(addTime); }
bool ShopProduct::IsAdEventProductEndTimeCheck() const { return GetAdEventSpringEndTime() < Timer::Time(); }

void ShopProduct::AddFreeAdsTime(double seconds) {
    // Time still left is extended, time already past is not counted: at second 1000, adding 300
    // turns an end of 1600 into 1900 and an end of 400 into 1300.
    _freeAdsTime = std::max(_freeAdsTime, Timer::TimeSecond()) + seconds;
    if (HeroStatSystem::Instance) HeroStatSystem::Instance->UpdateCachedValue(false);
    OnFreeAdsTimeUpdated();
}

// One level before VIP brings the same for good, the leap to that level takes the pack's place.
bool ShopProduct::IsFreeAdAble() {
    // If kLevelWithoutAds were 8, levels up to 6 would get the offer and 7 would not.
    return VipRules::Level() < VipRules::kLevelWithoutAds - 1 &&
           PlayerDataManager::GetBestStage() >= SpecDataManager::GetStageOption("PACKAGE_NO_AD_OFFER_STAGE_THRESHOLD");
}

// ---- Packages collected in steps

void ShopProduct::LevelPackReceive(int32_t id, int32_t packType) {
    if (!IsLevelPackReceived(id, packType)) (packType == 1 ? _levelPackStep : _levelPackStep2).push_back(id);
}

bool ShopProduct::IsLevelPackReceived(int32_t id, int32_t packType) const {
    // An unknown type counts as received, which also keeps LevelPackReceive from filing it in the
    // second list.
    if (packType != 1 && packType != 2) return true;
    return Contains(packType == 1 ? _levelPackStep : _levelPackStep2, id);
}

void ShopProduct::CardPackReceive(int32_t id, int32_t packType) {
    if (!IsCardPackReceived(id, packType)) _cardPackStep.push_back(id);
}

bool ShopProduct::IsCardPackReceived(int32_t id, int32_t packType) const {
    return packType != 1 || Contains(_cardPackStep, id);
}
