/*
 * Runs the steps that selling windows share: price text, sale check and purchase for money.
 * BuyForMoney checks the sale, saves the record and then hands over to IAPManager, whose answer
 * comes back later through the two callbacks.
 */
#include "shop/model/Buying.h"

#include "core/NumberText.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "rules/Online.h"
#include "shop/model/IAPManager.h"
#include "shop/model/ShopSpecs.h"

static void CallIfSet(const std::function<void()>& call) {
    // An empty std::function throws when called, and callers may leave `onFailure` out.
    if (call) call();
}

std::string PriceText(const ShopSpecData& product) {
    if (!product.IsSoldForMoney()) return Utils::GetThousandCommaText(int64_t(product.GetPriceValue()));
    // The store's prices are missing until it has connected, so the spec's own figure stands in,
    // as dollars.
    return IAPManager::GetPrice(product.pid).value_or("$" + NumberText(product.GetPriceValue()));
}

bool CheckOnSale(const ShopSpecData& product) {
    const bool online = Utils::NetWorkCheck(true);
    if (online && product.live != 0) return true;
    Announce::Alert(online ? "shop_notLiveProduct" : "exit_save_desc2");
    return false;
}

void BuyForMoney(const ShopSpecData& product, std::function<void()> onSuccess, std::function<void()> onFailure) {
    if (!CheckOnSale(product)) return CallIfSet(onFailure);

    // The game may be ended while the store is in front, and the grant then needs what the player chose for it.
    PlayerDataManager::Save();
    GameHost::ForceSaveUserData();

    // Both lambdas hold copies of the callbacks, since they run long after this call has returned.
    const auto paid = [onSuccess](const StorePurchase&) { CallIfSet(onSuccess); };
    const auto failed = [onFailure](PurchaseFailureReason) {
        Announce::Alert("iap_fail");
        CallIfSet(onFailure);
    };
    // A false answer means that IAPManager took no order and will call neither callback, so the
    // failure is reported here.
    if (!IAPManager::BuyProduct(product.pid, paid, failed)) failed(PurchaseFailureReason::ProductUnavailable);
}
