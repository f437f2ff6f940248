/*
 * Checks an offer, has the advertisement played, checks again, then grants and saves.
 */
#include "ads/BuyForAd.h"

#include "ads/AdNetworkManager.h"
#include "data/Announce.h"
#include "data/player/PlayerDataManager.h"
#include "shop/model/Buying.h"
#include "shop/model/ShopSpecs.h"

static bool CheckAvailable(const AdOffer& offer) {
    if (!offer.available || offer.available()) return true;
    Announce::Alert(offer.unavailableAlert);
    return false;
}

void BuyForAd(const std::string& placement, AdOffer offer) {
    if (!CheckAvailable(offer)) return;
    // The offer moves into the handler, which may run many frames after this call has returned.
    const auto answered = [offer = std::move(offer)](bool rewarded) {
        if (!rewarded) return Announce::Alert("shop_reward_fail");
        // The offer may have lapsed during the advertisement; then the player gets the alert and
        // no grant.
        if (!CheckAvailable(offer)) return;
        offer.grant();
        PlayerDataManager::AppendSave();
    };
    AdNetworkManager::ShowRewardAVIAd(answered, placement);
}

void BuyForAd(const ShopSpecData& product, AdOffer offer) {
    if (CheckOnSale(product)) BuyForAd("buy_" + product.key, std::move(offer));
}
