/*
 * Handles what a shop product costs at the counter, gems or a watched ad, and keeps the shop's red
 * dots. Whichever way is taken, the goods come from ProductBuy with an empty order id. The two ad
 * timers in the shop record decide both when an ad product is ready and when its dot appears.
 */
#include "shop/model/ShopCounter.h"

#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/TextKeys.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "rules/Price.h"
#include "shop/model/EquipmentDraws.h"
#include "shop/model/PackLadder.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/ShopSpecs.h"

using Player = PlayerDataManager;

static constexpr std::string_view kFreeGemsDot = "shop/gemfree", kFreeGearDot = "shop/eqfree";

static bool IsCage(const ShopSpecData& product) {
    return product.key_name == "cage1" || product.key_name == "cage2" || product.key_name == "cage3";
}

bool ShopCounter::NeedsConfirmation(const ShopSpecData& product) {
    return !Utils::IsEqDraw(product) && !IsCage(product);
}

void ShopCounter::BuyForGems(const ShopSpecData& product) {
    const auto grant = [&] { Utils::ProductBuy(product.pid, ""); };
    // No gems are taken here for an equipment draw; the product goes straight to its own rule.
    if (Utils::IsEqDraw(product)) return grant();
    const char* detail = IsCage(product) ? "buy_pet" : "buy_currency";
    Pay({CurrencyType::GEM, uint64_t(product.GetPriceValue()), "popup_shop", detail, TextKey::kCannotAfford}, grant);
}

DateTime ShopCounter::AdReadyTime(const ShopSpecData& product) {
    const ShopProduct& shop = Player::GetShopProduct();
    // Equipment has its own timer; every other product type is answered with the gem timer.
    return product.product_type == "eq" ? shop.GetAdEqEndTime() : shop.GetAdGemEndTime();
}

bool ShopCounter::IsAdReady(const ShopSpecData& product) { return AdReadyTime(product) < Timer::Time(); }

void ShopCounter::GrantForAd(const ShopSpecData& product) {
    if (product.product_type == "gem") {
        // The timer is restarted before the grant because ProductBuy saves at its end, so the new
        // waiting time is saved with the reward.
        Player::GetShopProduct().ResetAdGemTime(product.ad_timer);
        GameHost::SetNotification(kFreeGemsDot, false);
    } else if (product.product_type == "eq") {
        Player::GetShopProduct().ResetAdEqTime(product.ad_timer);
        GameHost::SetNotification(kFreeGearDot, false);
    }
    Utils::ProductBuy(product.pid, "");
}

void ShopCounter::RefreshRedDots() {
    if (!Player::GetOption().shopOpened) return;
    ShopProduct& shop = Player::GetShopProduct();
    shop.UpdatePackageTime();
    // These dots are set both ways, so a step that has been paid loses its dot here.
    for (const PackLadder::Step& step : PackLadder(ePackLadder::LevelPack1).Steps())
        GameHost::SetNotification(Format("shop/level{0}", step.id), step.state == PackLadder::State::Due);
    if (!GameHost::Initialized) return;
    // The free offers' dots are only switched on here; GrantForAd switches them off.
    if (shop.GetAdGemEndTime() < Timer::Time()) GameHost::SetNotification(kFreeGemsDot, true);
    if (shop.GetAdEqEndTime() < Timer::Time()) GameHost::SetNotification(kFreeGearDot, true);
}

void ShopCounter::ClearSeenRedDots() {
    // Only dots that announce something new go out on being seen. Those for free offers and due
    // level steps are left alone, since they stand for something still to collect.
    for (int n = 1; n <= 4; n++) GameHost::SetNotification(Format(ShopProduct::kTimePackDot, n), false);
    GameHost::SetNotification(ShopProduct::kPetPackDot, false);
    GameHost::SetNotification(ShopProduct::kTabDot, false);
}
