/*
 * Resets, grants and starts what the shop sells: special offers, packs, VIP points, the season
 * pass and ad-free time. Purchases are undone by clearing their counters and steps in the player's
 * record, while offers are requested from SpecialPackageSystem. ShopEntries lists the fixed rows,
 * then AddOfferEntries appends rows made from the offer types, so a new type gets its row without
 * a change here unless it is excluded by name. BuyShopCheck grants whatever item the tester has
 * typed.
 */
#include <algorithm>

#include "ads/AdNetworkManager.h"
#include "core/GameEventManager.h"
#include "core/Timer.h"
#include "data/Announce.h"
#include "data/StageType.h"
#include "debug/entries/Entries.h"
#include "engine/base/Random.h"
#include "rules/Rewards.h"
#include "shop/model/OfferGrants.h"
#include "shop/model/OfferSpecs.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/SpecialPackageSystem.h"
#include "ui/frame/BottomBar.h"
#include "ui/rewards/CellReward.h"

namespace Debug {
namespace {

using OfferEvent = GameEventManager::SpecialPacakgeEvent;
const std::string kOffers = "DEVTEST_SpecialPackage";

// The type is copied into the action, so each row keeps its own offer.
Action Offers(SpecialPackageType type) {
    return [type] { SpecialPackageSystem::Request(type); };
}

void ResetSpecialPackageHistories() {
    // Emptied before the three calls below, so that the offers, the listeners of the event and the
    // history update all work from the cleared list.
    Player().gamePlayData.specialPackageHistories.clear();
    SpecialPackageSystem::RefreshData();
    GameEventManager::SendEvent(OfferEvent::Update);
    SpecialPackageSystem::OnHistoryUpdated();
}

void ClaimStarterPack(int pack) {
    // Pack 3 looks up package_starter_3. Without such a product nothing is claimed.
    const ShopSpecData* product = SpecDataManager::GetShoptSpecData("package_starter_" + std::to_string(pack));
    if (!product) return;
    // Set before the claim, and only once there is a product to claim.
    CellReward::fxGradeChangeLock = true;
    Utils::ClaimStarterPack(*product);
}

// The record counts in seconds: 7 days are 604,800.
void AddAdFreeDays(int days) { Player().shopProduct.AddFreeAdsTime(days * 86'400.0); }

void ResetGoogleOnlyPackages() {
    ShopProduct& shop = Player().shopProduct;
    shop._googleOnlyPackagGem1Purchase = shop._googleOnlyPackagGem2Purchase = 0;
    shop._googleOnlyPackagEqPurchase = shop._googleOnlyPackagPetPurchase = 0;
}

void ResetCardPack() {
    // The purchase and the steps are separate records. Clearing just one would leave traces of the
    // earlier purchase in the other.
    Player().shopProduct._cardPackPurchased = 0;
    Player().shopProduct._cardPackStep.clear();
}

void ResetLevelPack() {
    // There are two level packs, each with its own purchase mark and list of steps, so four fields
    // are cleared together.
    ShopProduct& shop = Player().shopProduct;
    shop._levelPackPurchase = shop._levelPackPurchase2 = 0;
    shop._levelPackStep.clear();
    shop._levelPackStep2.clear();
}

void ResetGrowUpPackage() { Player().gamePlayData.SetGrowUpPackageTime(""); }

void AddVip(int32_t points) { Player().vipInfo.AddPoint(points, kCheat, kCheat, true); }

// At the top level the points may lie above the last row's need.
void AddVipLevelUp() {
    const VipInfo& vip = Player().vipInfo;
    // Adds just what is missing: with 500 needed and 420 held, 80 points. If more are held
    // already, the maximum turns the negative difference into 0. Past the top level there is no
    // row, and nothing is added.
    if (const VipSpecData* next = SpecDataManager::GetVipSpecData(vip._obscuredVip + 1))
        AddVip(std::max(0, next->condition_1 - vip._obscuredPoint));
}

void SetSeasonStep(int32_t step) {
    // Writes the step itself, with no points added, then has the pass react as it does after a
    // gain.
    Player().seasonPassInfo._obscuredStep = step;
    SeasonPassInfo::OnPointAdded();
}

// A dungeon's points are fixed, whatever the value.
void AddSeasonPoint(int32_t questValue) {
    Utils::AddSeasonPoint(eSeasonQuestType::Dungeon, questValue, int32_t(eStageType::Wave));
}

void ResetSeason() { Player().seasonPassInfo.ResetSeason(1); }

void UnlockShop() {
    // The option is set first, so that the tabs are updated with the shop already open.
    Player().option.shopOpened = true;
    BottomBar::UpdateTabs();
}

void BuyShopCheck() {
    std::vector<RewardData> rewards = Utils::GetStringToData(values.itemName, values.itemCount);
    // Text that yields no reward ends here, without an empty window.
    if (rewards.empty()) return;
    // The list is moved into GrantAll, so only the returned one may be used from here on.
    std::vector<RewardData> shown = Utils::GrantAll(std::move(rewards), "Test");
    // Drops from the window what has no cell to show it. These rewards have been granted by now
    // and stay so.
    std::erase_if(shown, Utils::HasNoCell);
    Announce::Reward(eRewardPopupType::Shop, "Test", "", shown);
}

void AddOfferEntries(Entries& entries) {
    using enum SpecialPackageType;
    entries.push_back({"ShowGoogleSummerPromotion", "Google Summer Promotion", Offers(GoogleSummerPromotion),
                       "구글_프로모션_패키지"});
    // Each of the five packs gets two rows: one requests its offer, the other claims the content
    // at once.
    for (int pack = 1; pack <= 5; pack++) {
        const std::string number = std::to_string(pack);
        const SpecialPackageType type = SpecialPackageSystem::StarterPack(pack);
        entries.push_back({"ShowStarterPack" + number, "starter pack", Offers(type)});
        entries.push_back({"ClaimStarterPack" + number, "starter pack", With(ClaimStarterPack, pack)});
    }
    // Written by hand because of their short names; the loop below would call the first
    // StartSpecialEquipment1.
    entries.push_back({"StartSpecialEq1", kOffers, Offers(Equipment1)});
    entries.push_back({"StartSpecialEq2", kOffers, Offers(Equipment2)});
    // Those above, and those that are never started.
    constexpr SpecialPackageType kOthers[] = {Equipment1, Equipment2,   GoogleSummerPromotion, None,
                                              Vip12,      GoogleOnlyEq, GoogleOnlyPet};
    // Goes through the enum by name, so a row is called StartSpecial plus its enumerator, and
    // renaming an enumerator renames the row.
    for (const auto& [name, value] : NamesOf(SpecialPackageType{}).entries) {
        const auto type = SpecialPackageType(value);
        // Both ranges compare the enum's numbers, so the starter packs and the gem offers must
        // each stay together and in order.
        const bool isStarterPack = type >= StarterPack1 && type <= StarterPack5;
        const bool isLaterGems = type >= Gem2 && type <= Gem7;
        if (!isStarterPack && std::ranges::count(kOthers, type) == 0)
            entries.push_back({"StartSpecial" + std::string(name), isLaterGems ? "" : kOffers, Offers(type)});
    }
}

}  // namespace

Entries ShopEntries() {
    // AddVip and PurchaseGrowupPackage1Day are lambdas for a reason: the random amount and the
    // current time are taken at each press. With would fix them once, when the list is built.
    Entries entries = {
        {"ResetSpecialPackageHistories", kOffers, ResetSpecialPackageHistories},
        {"AddAdFree7Days", "광고 구독", With(AddAdFreeDays, 7), "광고_구독_7일_추가"},
        {"AddAdFree14Days", "광고 구독", With(AddAdFreeDays, 14), "광고_구독_14일_추가"},
        {"ResetAdFree", "광고 구독", Nothing, "광고_구독_초기화"},
        {"ResetStagePass", "StagePass", [] { Player().stagePassDataSet.Reset(); }},
        {"OpenStagePassPopup", "StagePass", Opens(PopupType::StagePass)},
        {"ResetGoogleOnlyPackages", "GOOGLE_ONLY_PACKAGE", ResetGoogleOnlyPackages, "구글_패키지_초기화"},
        {"ResetDailyCardPack", "NEW_SHOP", [] { Player().gamePlayData.ResetCardDailyPack(); }},
        {"ResetCardPack", "NEW_SHOP", ResetCardPack},
        {"ResetLevelPack", "NEW_SHOP", ResetLevelPack},
        {"ResetStepUpPackage", "NEW_SHOP", [] { Player().gamePlayData.stepUpPackageLevel = 0; }},
        {"ResetGrowUpPackage", "NEW_SHOP", ResetGrowUpPackage},
        {"PurchaseGrowupPackage1Day", "NewShop",
         [] { Player().gamePlayData.SetGrowUpPackageTime(Timer::Time().AddDays(1).Text()); }},
        {"ResetGrowupPackage", "NewShop", ResetGrowUpPackage},
        {"AddVip", "Vip", [] { AddVip(Random::Within(500, 999)); }},
        {"AddVipSmall_30", "Vip", With(AddVip, 30)},
        {"AddVipLevelUp", "Vip", AddVipLevelUp},
        {"ResetVip", "Vip", [] { Player().vipInfo._obscuredVip = Player().vipInfo._obscuredPoint = 0; }},
        {"SeasonPointUp35", "Season", With(SetSeasonStep, 33)},
        {"SeasonPointUp1000", "Season", With(AddSeasonPoint, 1000)},
        {"SeasonPointUp10000", "Season", With(AddSeasonPoint, 10000)},
        {"ResetSeasonPassPoint", "Season", ResetSeason},
        {"ResetSeason", "Season", ResetSeason},
        {"UnlockShop", "SHOP", UnlockShop},
        {"ShowRewardAd", "ADReward", [] { AdNetworkManager::ShowRewardAVIAd([](bool) {}, ""); }},
        {"BuyShopCheck", "ShopCheck", BuyShopCheck},
        {"productBuyTest", "ShopCheck",
         [] { Utils::ProductBuy(SpecDataManager::GetShoptSpecData(values.productId), ""); }},
    };
    // Comes after the fixed rows, so the offers stand at the end of the list.
    AddOfferEntries(entries);
    return entries;
}

}  // namespace Debug
