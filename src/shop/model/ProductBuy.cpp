/*
 * Carries out a purchase from the grant to the save. ProductBuy looks up a rule by `key_name`,
 * runs its grant, sets its mark, and then notes the sale, ends the offer, writes the history and
 * saves. Products without a rule get their reward lines through ProductBuyDefault. The rules build
 * on the same helpers: GrantAll pays and lists what to show, and VipReward adds the points and
 * hands back the gauge's movement for later.
 */
#include "shop/model/ProductBuy.h"

#include <map>

#include "analytics/NewAppEvent.h"
#include "core/Lists.h"
#include "core/Timer.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/GameSession.h"
#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/BiweeklyShop.h"
#include "rules/Rewards.h"
#include "shop/model/EquipmentDraws.h"
#include "shop/model/OfferGrants.h"
#include "shop/model/Offers.h"
#include "shop/model/PackageGrants.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/SpecialPackageSystem.h"
#include "shop/model/TimePacks.h"

namespace {

using namespace Utils;

// Entries by `key_name`.
template <class Value>
struct ByKeyName : std::map<std::string, Value> {
    // Both ends are included: "pack", 1, 9 adds pack1 to pack9. An entry that is already there
    // stays as it is, because emplace does not overwrite.
    void Add(const std::string& beginning, int first, int last, const Value& value) {
        for (int n = first; n <= last; n++) this->emplace(beginning + NumberText(n), value);
    }
};

// As it stands by default, a rule grants the reward lines and marks nothing. That is also the
// answer for a key that is not in the table.
struct Rule {
    void (*grant)(const ShopSpecData&) = ProductBuyDefault;
    int32_t ShopProduct::*mark = nullptr;  // set afterwards, so that the product is not offered again
    int32_t markedAs = 1;
};

// Binds the list number at compile time, since a rule holds a plain function pointer that takes
// nothing but the product.
template <void (*grant)(int32_t, const ShopSpecData&), int32_t list>
void WithPicks(const ShopSpecData& spec) {
    grant(list, spec);
}

void GrantStarterPack(const ShopSpecData& spec) {
    ProductBuyDefault(spec);
    GameSession::lastStarterPackBuyTime = Timer::TimeString();
}

ByKeyName<Rule> MakeRules() {
    // Both kits write to the same field, so the stored number tells which was bought, where other
    // marks are just 1.
    constexpr int32_t kFullKitRow = 20, kArmorKitRow = 24;
    ByKeyName<Rule> rules{{
        {"levelPack", {LevelPackBuy}},
        {"levelPack2", {LevelPackBuy2}},
        {"eqDrawAd", {RewardEq}},
        {"eqGradeA_All", {EqPackageBuy, &ShopProduct::_eqPurchaseComplte1, kFullKitRow}},
        {"eqGradeA_Armor", {EqPackageBuy, &ShopProduct::_eqPurchaseComplte1, kArmorKitRow}},
        {"special_package_4", {WithPicks<EqSpPack, 1>}},
        {"special_package_5", {WithPicks<EqSpPack, 2>}},
        {"special_package_6", {WithPicks<PetSpPack, 1>}},
        {"special_package_7", {WithPicks<PetSpPack, 2>}},
        {"google_only_package_eq", {WithPicks<EqSpPack, 2>, &ShopProduct::_googleOnlyPackagEqPurchase}},
        {"google_only_package_pet", {WithPicks<PetSpPack, 2>, &ShopProduct::_googleOnlyPackagPetPurchase}},
        {"google_only_package_gem_1", {ProductBuyDefault, &ShopProduct::_googleOnlyPackagGem1Purchase}},
        {"google_only_package_gem_2", {ProductBuyDefault, &ShopProduct::_googleOnlyPackagGem2Purchase}},
        {"package_card_point", {ClaimCardPointPackageReward}},
        {"biweekly_event_pass", {ClaimBiweeklyShopPackage}},
        {"stage_pass_premium", {ClaimStagePassPackReward}},
        {"stage_pass_super_premium", {ClaimStagePassPackReward}},
        {"google_summer_package", {ClaimGoogleSummerPromotionPack}},
    }};
    rules.Add("pack", 1, 9, {PackageBuy});
    rules.Add("eqDraw", 1, 3, {EqBuy});
    rules.Add("package_starter_", 1, 5, {GrantStarterPack});
    rules.Add("package_step_up_", 1, 5, {ClaimStepUpPackageReward});
    rules.Add("package_daily_card_point_", 1, 3, {ClaimDailyCardPointReward});
    rules.Add("package_event_biweekly_", 1, 6, {ClaimBiweeklyShopPackage});
    // The spelling of the key changes from number 7 on. Both forms are needed, as a key that
    // matches no entry would fall to the default rule.
    rules.Add("package_event_bi_weekly_", 7, 9, {ClaimBiweeklyShopPackage});
    return rules;
}

Rule RuleOf(const ShopSpecData& spec) {
    // Built at the first purchase and kept, so a change to the table's sources has no effect while
    // the game runs.
    static const ByKeyName<Rule> rules = MakeRules();
    const auto found = rules.find(spec.key_name);
    return found != rules.end() ? found->second : Rule();
}

// With the grant, so that a payment which arrives at the next launch ends it too. A gift leaves it running.
void EndOffer(const ShopSpecData& spec, const std::string& orderId) {
    const SpecialPackageType offer = Offers::KindOf(spec.pid);
    if (offer != SpecialPackageType::None && orderId != kPostOrderId) SpecialPackageSystem::ClaimReward(offer);
}

ByKeyName<std::string> MakeTitles() {
    ByKeyName<std::string> titles{{
        {"eqDrawAd", TextKey::kNewGear},
        {"eqGradeA_All", TextKey::kNewGear},
        {"eqGradeA_Armor", TextKey::kNewGear},
        {"package_no_ad", "no_ad_package_purchased"},
        {"special_package_8", "special_pack_title_gem"},
    }};
    titles.Add("eqDraw", 1, 3, TextKey::kNewGear);
    titles.Add("special_package_", 4, 5, "special_pack_title_equipment");
    titles.Add("special_package_", 6, 7, "special_pack_title_fairy");
    titles.Add("special_package_", 11, 16, "special_pack_title_gem");
    titles.Add("package_step_up_", 1, 5, "step_up_purchased");
    titles.Add("cage", 1, 3, "reward_title_pet");
    // Each starter pack has a title of its own: package_starter_3 gets package_starter_3_title.
    for (int n = 1; n <= 5; n++) titles[Format("package_starter_{0}", n)] = Format("package_starter_{0}_title", n);
    return titles;
}

}  // namespace

void Utils::ProductBuy(const ShopSpecData* spec, const std::string& orderId) {
    if (!spec) return;
    const Rule rule = RuleOf(*spec);
    // The grant comes before the mark, so a rule still sees the record as it was before this
    // purchase.
    rule.grant(*spec);
    if (rule.mark) PlayerDataManager::GetShopProduct().*rule.mark = rule.markedAs;
    // A gift from the mailbox is not counted as a sale. An empty order id is, so purchases for
    // gems or an ad pass through here too.
    if (orderId != kPostOrderId) {
        TimePacks::NoteSale(*spec);
        BiweeklyShop::NoteSale(*spec);
    }
    EndOffer(*spec, orderId);
    AddIAPHistory(*spec, orderId);
    // Everything that changes the record stands above this line, so that the grant, its mark and
    // its history entry are saved together. Listeners are told last.
    GameHost::ForceSaveUserData();
    NewAppEvent::StateInfo();
    OnProductGranted(*spec);
}

void Utils::ProductBuy(std::string_view pid, const std::string& orderId) {
    ProductBuy(SpecDataManager::GetShoptSpecData(pid), orderId);
}

void Utils::ProductBuyDefault(const ShopSpecData& spec) {
    std::vector<RewardData> rewards;
    for (const auto& [key, count] : spec.RewardLines())
        for (const RewardData& reward : GetStringToData(key, count)) rewards.push_back(reward);
    rewards = GrantAll(std::move(rewards), spec.key);
    // By now all has been granted; this only takes out what the window cannot show.
    std::erase_if(rewards, HasNoCell);

    if (rewards.empty()) {
        Announce::Alert("season_purchase");
        // With no window to wait for, the points are added and the gauge is moved in one go.
        return VipReward(spec)();
    }
    const std::string name = ToLocalizedString(spec.key_name);
    // Getting the key itself back is taken to mean that it has no text; the title then comes from
    // the table.
    const std::string title = name != spec.key_name ? name : GetShopRewardTitle(spec);
    Announce::Reward(eRewardPopupType::Shop, title, "", rewards, VipReward(spec));
}

std::string Utils::GetShopRewardTitle(const ShopSpecData& spec) {
    static const ByKeyName<std::string> titles = MakeTitles();
    const auto found = titles.find(spec.key_name);
    // A product outside the table gets the general title for received rewards.
    return ToLocalizedString(found != titles.end() ? found->second : "post_reward_title");
}

void Utils::AddIAPHistory(const ShopSpecData& spec, const std::string& orderId) {
    if (spec.IsSoldForMoney())
        PlayerDataManager::GetPlayerData().iapHistory.AddHistory(Timer::TimeString(), spec.pid, orderId);
}

std::function<void()> Utils::VipReward(const ShopSpecData& spec, const std::string& at) {
    VipInfo& vip = PlayerDataManager::GetVipInfo();
    // The level and the points are both kept, so that a change in either counts as movement.
    const std::pair before(vip._obscuredVip, vip._obscuredPoint);
    if (spec.VipPoints() > 0) vip.AddPoint(spec.VipPoints(), at, spec.key, false);
    // The points are in the record by now, so dropping this call would lose only the display. It
    // holds a single bool and no reference to the product, and can therefore run long after the
    // purchase.
    return [gaugeMoves = before != std::pair(vip._obscuredVip, vip._obscuredPoint)] {
        if (gaugeMoves) VipInfo::OnShowPoint();
    };
}

std::vector<RewardData> Utils::GrantAll(std::vector<RewardData> rewards, const std::string& key,
                                        const std::string& category) {
    // One reward may lead to several entries or to none, so the result cannot be matched with the
    // input by position.
    std::vector<RewardData> granted;
    for (RewardData& reward : rewards)
        for (const RewardData& given : RewardPayments(reward, key, category)) granted.push_back(given);
    return granted;
}

bool Utils::HasNoCell(const RewardData& reward) {
    using enum eItemType;
    // Affects the display only, and has to be applied after GrantAll: filtering before it would
    // keep these kinds from being granted.
    static const std::vector kinds{Rune,
                                   Relics,
                                   Skill,
                                   None,
                                   SeasonPass,
                                   Package,
                                   Title,
                                   BiweeklyEventPass,
                                   SeasonEventPass,
                                   SeasonEventPoint,
                                   GrowPackTime,
                                   CardDailyPackTime1,
                                   CardDailyPackTime2,
                                   CardDailyPackTime3,
                                   OpenCage,
                                   NoAdDay};
    return Contains(kinds, reward.itemType);
}

// To be called once for a purchase, since each call adds the product's VIP points again.
void Utils::ShowPurchase(const ShopSpecData& spec, std::string_view titleKey, const std::vector<RewardData>& granted,
                         eRewardPopupType type) {
    Announce::Reward(type, ToLocalizedString(titleKey), "", granted, VipReward(spec));
}
