// Rows of the shop, the passes and the VIP levels.
#include <algorithm>

#include "data/spec/SpecLookups.h"

// Finds shop products, pass steps and VIP rows. Single products are searched for by id or store
// pid, and give null if there is none. The passes share one table, told apart by type, and the
// lists for the present season are kept in lookups after their first use, while a call with a
// season number builds a new list.
const std::vector<ShopSpecData>& SpecDataManager::GetShoptSpecDatas() { return Spec().spec_shop; }

const ShopSpecData* SpecDataManager::GetShoptSpecData(int32_t id) {
    return FirstRow(Spec().spec_shop, &ShopSpecData::id, id);
}

const ShopSpecData* SpecDataManager::GetShoptSpecData(std::string_view pid) {
    return FirstRow(Spec().spec_shop, &ShopSpecData::pid, pid);
}

Rows<ShopOrderSpecData> SpecDataManager::GetShopOrderSpecData(std::string_view category) {
    return AllRows(Spec().spec_shop_order, &ShopOrderSpecData::category, category);
}

const Rows<ShopSpecData>& SpecDataManager::GemSpecialPackageList() { return lookups.gemSpecialPackages; }

// A season beyond the table repeats the newest one, whichever of the two passes that belongs to.
static Rows<SeasonPassSpecData> PassSteps(std::string_view type, int32_t season) {
    const auto& table = SpecDataManager::Spec().spec_season_pass;
    int32_t newest = 0;
    for (const SeasonPassSpecData& row : table)
        if (row.type == type) newest = std::max(newest, row.sorting);
    // If the newest season of this type is 12, season 15 gives the steps of 12 and season 5 its
    // own.
    return AllRows(table, &SeasonPassSpecData::type, type, &SeasonPassSpecData::sorting, std::min(season, newest));
}

Rows<SeasonPassSpecData> SpecDataManager::GetSeasonPassSpecDatas(int32_t season) { return PassSteps("season", season); }
Rows<SeasonPassSpecData> SpecDataManager::GetStagePassSpecDatas(int32_t season) { return PassSteps("stage", season); }

const Rows<SeasonPassSpecData>& SpecDataManager::GetSeasonPassSpecDatas() {
    if (lookups.seasonPass.empty()) ResetSeasonPassSpecData();
    return lookups.seasonPass;
}

const Rows<SeasonPassSpecData>& SpecDataManager::GetStagePassSpecDatas() {
    // The option is read only when the list is filled, so a later change to it does not show until
    // the list is emptied.
    if (lookups.stagePass.empty()) lookups.stagePass = GetStagePassSpecDatas(GetOptionValue("STAGE_PASS_VERSION"));
    return lookups.stagePass;
}

int32_t SpecDataManager::GetSeasonPassSpecCnt() { return int32_t(GetSeasonPassSpecDatas().size()); }

int32_t SpecDataManager::GetVipSpecDataLength() { return int32_t(Spec().spec_vip.size()); }

const VipSpecData* SpecDataManager::GetVipSpecData(int32_t vip) {
    // Level 0 or less gives the first row, and a level above the table the last. For an empty
    // table this yields position 0 and so no row, where std::clamp would be undefined with its
    // bounds reversed.
    return RowAt(Spec().spec_vip, std::min(std::max(vip, 1), GetVipSpecDataLength()));
}

const VeskRewardSpecData* SpecDataManager::GetVeskRewardSpecData(int32_t vipLevel) {
    return FirstRow(Spec().spec_vesk_reward, &VeskRewardSpecData::vip_level, vipLevel);
}
