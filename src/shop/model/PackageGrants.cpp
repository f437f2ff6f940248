/*
 * Grants the products that need more than their plain reward lines: time packs with costumes and
 * cages, packs that only get a mark here, and the card, event and stage pass purchases. ProductBuy
 * reaches these functions through its rule table, and notes and saves the purchase after they
 * return. VIP points come in through VipReward, ShowPurchase or a reward line of their own. A path
 * must use just one of these, or the points would count twice.
 */
#include "shop/model/PackageGrants.h"

#include "data/Announce.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Tween.h"
#include "events/model/BiweeklyEventRewardBase.h"
#include "growth/model/GrowthSpecs.h"
#include "pets/model/CageOpening.h"
#include "rules/Rewards.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/ShopCounter.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/StagePassRules.h"
#include "shop/model/TimePacks.h"

namespace {

using Player = PlayerDataManager;
using Type = eItemType;

// A costume was paid for, so one is drawn if the cycle has none. A player who owns them all gets the price of one.
const SkinSpecData* CostumeToGrant(int32_t grade) {
    // This has to run first, as the next line reads the id from the record. If that id has no row,
    // the first gem-priced costume of the grade stands in; without one the result is null and the
    // line grants nothing.
    TimePacks::RandoCostume(grade, false);
    if (const auto* drawn = SpecDataManager::GetSkinSpecData(Player::GetShopProduct()._randPackCostumeId)) return drawn;
    return FirstRow(SpecDataManager::GetAllSkins(), &SkinSpecData::grad, grade, &SkinSpecData::price_type, "gem");
}

std::optional<RewardData> TakeCostume(int32_t grade) {
    const SkinSpecData* skin = CostumeToGrant(grade);
    if (!skin) return std::nullopt;
    // Emptied whether the costume or its price follows, so that the next package does not find the
    // same id again.
    Player::GetShopProduct()._randPackCostumeId = 0;
    // Only a gem-priced costume turns into gems. An owned one with another price type is still
    // handed on as a costume.
    if (Player::GetSkinDataSet().IsHaveSkin(skin->id) && skin->price_type == "gem")
        return RewardData(Type::Jewel, skin->price_value);
    RewardData costume(Type::Skin, 0, skin->id, skin->grad);
    costume.showSkinType = 1;
    return costume;
}

void MarkAsBought(const ShopSpecData& spec, int32_t ShopProduct::*mark) {
    constexpr double kGaugeDelay = 0.5;
    Player::GetShopProduct().*mark = 1;
    // VipReward runs at once and adds the points; only the call it returns, which moves the gauge,
    // waits for the delay.
    After(kGaugeDelay, Utils::VipReward(spec));
    Announce::Alert("season_purchase");
}

}  // namespace

void Utils::PackageBuy(const ShopSpecData& spec) {
    std::vector<RewardData> rewards, cages;
    for (const RewardLine& line : spec.RewardLines()) {
        const RewardData entry = TimePacks::EntryOf(line);
        if (entry.itemType == Type::Cage) {
            // An entry with a count of 3 is put on the list three times.
            for (int32_t i = 0; i < entry.cnt; i++) cages.push_back(entry);
        } else if (entry.itemType == Type::Skin) {
            // On a costume line the count is the grade to draw from, not an amount.
            if (const auto costume = TakeCostume(line.count)) rewards.push_back(*costume);
        } else if (entry.itemType != Type::None) {
            rewards.push_back(entry);
        }
    }
    rewards = GrantAll(std::move(rewards), spec.key);
    // ShowPurchase adds the VIP points itself. With cages they are added by the last line instead,
    // so the window for the other rewards is opened without them.
    if (cages.empty()) return ShowPurchase(spec, spec.key_name + "_Title", rewards);
    if (!rewards.empty()) Announce::Reward(eRewardPopupType::Shop, GetShopRewardTitle(spec), "", rewards);
    PetBoxOpen("shop", spec.key, cages, VipReward(spec));
}

void Utils::LevelPackBuy(const ShopSpecData& spec) {
    MarkAsBought(spec, &ShopProduct::_levelPackPurchase);
    // The first level pack's steps have red dots, and those already reached become due with the
    // purchase.
    ShopCounter::RefreshRedDots();
}

void Utils::LevelPackBuy2(const ShopSpecData& spec) { MarkAsBought(spec, &ShopProduct::_levelPackPurchase2); }

void Utils::ClaimCardPointPackageReward(const ShopSpecData& spec) {
    MarkAsBought(spec, &ShopProduct::_cardPackPurchased);
}

void Utils::ClaimDailyCardPointReward(const ShopSpecData& spec) {
    constexpr double kGaugeDelay = 0.35;
    const Type pack = GetStringToItemType(spec.item_2);
    // Relies on the three kinds standing in a row in the enum. Another kind ends the rule before
    // VIP points are added.
    if (pack < Type::CardDailyPackTime1 || pack > Type::CardDailyPackTime3) return;
    DailyCardPointRewardSetting({pack, spec.item_cnt_2});
    After(kGaugeDelay, VipReward(spec));
}

void Utils::ClaimBiweeklyShopPackage(const ShopSpecData& spec) {
    // The event may have ended while the store was in front. Its record would take what was paid for with it.
    Player::GetBiweeklyEventDataSet().CheckNowOpenedEvent();
    std::vector<RewardData> rewards = BiweeklyEventRewardBase::RewardsOf(spec);
    // Here the points travel as one more reward in the list, so VipReward is not called.
    if (spec.VipPoints() > 0) rewards.emplace_back(Type::VipPoint, spec.VipPoints());
    BiweeklyEventRewardBase::StaticGetAndShowRewardFromList(std::move(rewards), "Shop", spec.pid);
}

void Utils::ClaimStagePassPackReward(const ShopSpecData& spec) {
    constexpr int32_t kShownGrade = 4, kGemsForOwnedSkin = 3000;
    std::vector<RewardData> granted;
    const auto giveGems = [&](int32_t gems) {
        Player::AddGem(uint64_t(gems), "popup_shop", spec.key);
        granted.emplace_back(Type::Jewel, gems);
    };
    StagePassDataSet& pass = Player::GetStagePassDataSet();
    pass.SetToPaid();
    pass.isActivated = true;  // its last offer may have been withdrawn while the player was paying
    giveGems(spec.item_cnt_1);
    if (spec.pid == "stage_pass_super_premium")
        for (const int32_t skin : StagePassRules::kSuperPremiumSkins) {
            // Each costume is judged by itself: owning one of them replaces that one with 3000
            // gems, listed apart from the pass's own gems.
            if (Player::GetSkinDataSet().IsHaveSkin(skin)) giveGems(kGemsForOwnedSkin);
            else granted.push_back(GrantAll({{Type::Skin, 0, skin, kShownGrade}}, spec.key).front());
        }
    ShowPurchase(spec, "stage_pass_purchased", granted);
}
