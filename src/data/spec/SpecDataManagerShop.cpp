// Rows of the shop, the passes and the VIP levels.
#include <algorithm>

#include "data/player/PassRecords.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecLookups.h"
#include "rules/TimingFormulas.h"
#include "shop/model/SeasonPass.h"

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

Rows<ShopSpecData> SpecDataManager::GetShopTimeProductSpecData(std::string_view productType, int32_t eqBuy1,
                                                               int32_t eqBuy2, int32_t etcIdx1, int32_t etcIdx2) {
    constexpr int32_t kPetPack = 33, kBought = 2;
    const int32_t leftOut[] = {eqBuy1, eqBuy2, etcIdx1, etcIdx2};
    return AllRows(Spec().spec_shop, [&](const ShopSpecData& row) {
        return row.live != 0 && row.product_type == productType && std::ranges::count(leftOut, row.id) == 0 &&
               (row.id != kPetPack || Utils::GetPetPackageState() == kBought);
    });
}

const Rows<ShopSpecData>& SpecDataManager::GemSpecialPackageList() { return lookups.gemSpecialPackages; }

// A season beyond the table repeats the newest one, whichever of the two passes that belongs to.
static Rows<SeasonPassSpecData> PassSteps(std::string_view type, int32_t season) {
    const auto& table = SpecDataManager::Spec().spec_season_pass;
    int32_t newest = 0;
    for (const SeasonPassSpecData& row : table)
        if (row.type == type) newest = std::max(newest, row.sorting);
    return AllRows(table, &SeasonPassSpecData::type, type, &SeasonPassSpecData::sorting, std::min(season, newest));
}

Rows<SeasonPassSpecData> SpecDataManager::GetSeasonPassSpecDatas(int32_t season) { return PassSteps("season", season); }
Rows<SeasonPassSpecData> SpecDataManager::GetStagePassSpecDatas(int32_t season) { return PassSteps("stage", season); }

const Rows<SeasonPassSpecData>& SpecDataManager::GetSeasonPassSpecDatas() {
    if (lookups.seasonPass.empty()) ResetSeasonPassSpecData();
    return lookups.seasonPass;
}

const Rows<SeasonPassSpecData>& SpecDataManager::GetStagePassSpecDatas() {
    if (lookups.stagePass.empty()) lookups.stagePass = GetStagePassSpecDatas(GetOptionValue("STAGE_PASS_VERSION"));
    return lookups.stagePass;
}

int32_t SpecDataManager::GetSeasonPassSpecCnt() { return int32_t(GetSeasonPassSpecDatas().size()); }

void SpecDataManager::ResetSeasonPassSpecData() {
    lookups.seasonPass = GetSeasonPassSpecDatas(PlayerDataManager::GetSeasonPassInfo()._lastSeason);
}

const SeasonPassSpecData* SpecDataManager::GetSeasonPassSpecData(int32_t id) {
    SeasonPassInfo& pass = PlayerDataManager::GetSeasonPassInfo();
    if (pass._lastSeason == 0 && Utils::NowSeason() >= 1) pass.ResetSeason(Utils::NowSeason());
    const auto& steps = lookups.seasonPass;
    if (id >= std::ssize(steps)) ResetSeasonPassSpecData();
    if (id < 0 || steps.empty()) return nullptr;
    if (id < std::ssize(steps)) return steps[size_t(id)];
    pass._obscuredStep = int32_t(steps.size());
    return steps.back();
}

int32_t SpecDataManager::GetVipSpecDataLength() { return int32_t(Spec().spec_vip.size()); }

const VipSpecData* SpecDataManager::GetVipSpecData(int32_t vip) {
    return RowAt(Spec().spec_vip, std::min(std::max(vip, 1), GetVipSpecDataLength()));
}

const VeskRewardSpecData* SpecDataManager::GetVeskRewardSpecData(int32_t vipLevel) {
    return FirstRow(Spec().spec_vesk_reward, &VeskRewardSpecData::vip_level, vipLevel);
}
