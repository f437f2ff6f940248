/*
 * Lists the packages of the running event, turns their contents into rewards, and settles
 * advertisement grants and mileage trades. No state is kept here: balances and cool-downs are in
 * the player's data, the mileage target and its dice in the option table. Both settlements change
 * the player's data first and end in AfterPurchase, so that one forced save holds the whole
 * change.
 */
#include "events/model/SeasonShop.h"

#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonRecords.h"
#include "events/model/SeasonSpecs.h"
#include "rules/Rewards.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/ShopSpecs.h"

namespace SeasonShop {

using Player = PlayerDataManager;

Rows<ShopSpecData> Packages() {
    Rows<ShopSpecData> packages;
    for (const auto* row : SpecDataManager::GetCurSeasonShopSpecDataList())
        packages.push_back(SpecDataManager::GetShoptSpecData(row->shop_id));
    return packages;
}

std::vector<RewardData> RewardsOf(const ShopSpecData& package) {
    std::vector<RewardData> rewards;
    for (const auto& [word, count] : package.RewardLines())
        rewards.emplace_back(Utils::GetStringToItemType(word), count);
    return rewards;
}

bool IsAdReady() { return Player::GetShopProduct().IsAdEventProductEndTimeCheck(); }

DateTime AdReadyAt() { return Player::GetShopProduct().GetAdEventSpringEndTime(); }

void GrantForAd(const ShopSpecData& package) {
    // The shared cool-down starts again before the product is granted, and the save in
    // AfterPurchase comes after both.
    Player::GetShopProduct().ResetAdEventProductTime(package.ad_timer);
    Utils::ProductBuy(package.pid, "");
    AfterPurchase();
}

void AfterPurchase() {
    SeasonEventSystem::CheckNoti();
    GameHost::ForceSaveUserData();
}

// ---- Mileage

int32_t Mileage() { return Player::GetDynamicSeasonEventData().eventMileage; }
int32_t MileageTarget() { return SpecDataManager::GetOptionValue("EVENT_MILEAGE_MAX_POINT"); }
int32_t MileageRewardDice() { return SpecDataManager::GetOptionValue("EVENT_MILEAGE_REWARD_DICE"); }

// A target of 0 or less turns the trade off; otherwise an empty balance would pass the comparison.
bool CanTradeMileage() { return MileageTarget() > 0 && Mileage() >= MileageTarget(); }

bool TradeMileage() {
    if (!CanTradeMileage()) return false;
    DynamicSeasonEventData& event = Player::GetDynamicSeasonEventData();
    // UseEventMileage doesn't check the balance, so the test above must come first. With a target
    // of 100, a balance of 250 falls to 150 and can be traded once more.
    event.UseEventMileage(MileageTarget(), "change_mileage");
    event.AddEventDice(uint32_t(MileageRewardDice()), "change_mileage");
    event.accGetMileageRewardCount++;
    Announce::Reward(eRewardPopupType::SeasonEvent, ToLocalizedSeasonString("menu_name_package"), "",
                     {RewardData(eItemType::SeasonEventDice, MileageRewardDice())});
    AfterPurchase();
    return true;
}

}  // namespace SeasonShop
