/*
 * Connects to the store, keeps its price texts and carries each purchase from order to
 * confirmation. BuyProduct records a single order and starts a wait; the store answers through
 * OnPaid or OnFailed, or the wait runs out. OnPaid also takes purchases that nobody ordered in
 * this run, and grants them without a callback. A granted purchase stays in `unconfirmed` until a
 * save has succeeded, and only then is the store told.
 */
#include "shop/model/IAPManager.h"

#include <utility>

#include "analytics/NewAppEvent.h"
#include "analytics/PlayerPlace.h"
#include "analytics/Revenue.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "rules/Online.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/ShopSpecs.h"

COMPONENT(IAPManager)

using Player = PlayerDataManager;

// Not before the game is ready, since the store may at once tell of purchases that an earlier run left ungranted.
Routine IAPManager::Connect() {
    co_await Until([] { return GameHost::Initialized; });
    store->OnInitialized.Add(this, [this] { LogProductDefinitions(); });
    store->OnPaid.Add(this, [this](const StorePurchase& purchase) { OnPaid(purchase); });
    store->OnFailed.Add(this, [this](PurchaseFailureReason reason) { OnFailed(reason); });
    Player::OnSaved.Add(this, [this] {
        // The set is emptied before the first Confirm, so each id is passed on once and the loop
        // walks a list that nothing else changes.
        for (const std::string& orderId : std::exchange(unconfirmed, {})) store->Confirm(orderId);
    });

    std::vector<std::string> productIds;
    for (const ShopSpecData& row : SpecDataManager::GetShoptSpecDatas())
        if (row.IsSoldForMoney()) productIds.push_back(row.pid);
    // Comes after the subscriptions, so that no answer of the store is missed.
    store->Initialize(std::move(productIds));
}

// ---- Prices

void IAPManager::LogProductDefinitions() {
    prices.clear();
    for (const StoreProduct& product : store->Products())
        prices[product.storeSpecificId] = product.localizedPriceString;
    // BuyProduct refuses every order until this is set.
    ready = true;
}

std::optional<std::string> IAPManager::GetPrice(std::string_view pid) {
    if (!Instance) return std::nullopt;
    const auto found = Instance->prices.find(pid);
    return found == Instance->prices.end() ? std::nullopt : std::optional(found->second);
}

std::optional<std::string> IAPManager::GetPriceBeforeDiscount(std::string_view pid, float discountPercent) {
    const auto price = GetPrice(pid);
    return price ? std::optional(WithoutDiscount(*price, discountPercent)) : std::nullopt;
}

// Countries write "1,234.50", "1.234,50" and "1 234": a last mark before one or two digits is the decimal one.
std::string IAPManager::WithoutDiscount(std::string price, float discountPercent) {
    constexpr const char* kDigits = "0123456789";
    const size_t first = price.find_first_of(kDigits);
    // `discountPercent` is a fraction, 0.3 for 30 percent; from 1 up the division below would have
    // no sensible result.
    if (first == std::string::npos || discountPercent >= 1) return price;

    // From the first digit to the last, so a currency sign on either side stays in place.
    const std::string number = price.substr(first, price.find_last_of(kDigits) + 1 - first);
    double value = 0;
    for (const char letter : number)
        if (letter >= '0' && letter <= '9') value = value * 10 + (letter - '0');
    if (const size_t mark = number.find_last_of(".,"); mark != std::string::npos) {
        const size_t decimals = number.size() - mark - 1;
        // "1,234.50" is read as 123450 and divided by 100, while "1.234" has three digits behind
        // its mark and stays 1234. The number ends in a digit, so `decimals` is at least 1.
        if (decimals <= 2) value /= decimals == 1 ? 10 : 100;
    }
    // At a discount of 0.5, "$1,234.50" is 1234.5 / 0.5 = 2469, written without decimals.
    return price.replace(first, number.size(), NumberText(value / (1 - discountPercent), "N0"));
}

// ---- A purchase

bool IAPManager::BuyProduct(const std::string& productId, Success success, Failure fail) {
    // One order at a time. False means that neither callback will run, and the caller must report
    // the failure itself.
    if (!Utils::NetWorkCheck(true) || !Instance || !Instance->ready || Instance->waiting) return false;
    Instance->order = {productId, std::move(success), std::move(fail)};
    // Order and wait are set up before the store is asked, so even an immediate answer finds them.
    Instance->waiting = Instance->AwaitAnswer();
    OnPurchasing(true);
    Instance->store->Purchase(productId);
    return true;
}

Routine IAPManager::AwaitAnswer() {
    for (double waited = 0; waited < kAnswerSeconds;) {
        co_await NextFrame;
        // Time that the player spends in the store's own window doesn't count towards the limit.
        if (!store->IsWaitingForPlayer()) waited += Clock::realFrame;
    }
    OnFailed(PurchaseFailureReason::NoAnswer);
}

void IAPManager::EndWaiting() {
    if (!waiting) return;
    waiting.Stop();
    OnPurchasing(false);
}

void IAPManager::OnFailed(PurchaseFailureReason reason) {
    EndWaiting();
    // After a mere lack of an answer the payment may still arrive, so `success` is kept and can
    // run even though `fail` already has.
    if (reason != PurchaseFailureReason::NoAnswer) order.success = nullptr;
    // Taken out before the call, so it runs once and may itself start a new order.
    if (const Failure fail = std::exchange(order.fail, nullptr)) fail(reason);
}

// The store is told last, with the next write that succeeds: whatever stops the game before that, the purchase comes
// again.
void IAPManager::OnPaid(const StorePurchase& purchase) {
    const bool ordered = purchase.productId == order.productId;
    // An order already in the history was granted earlier; only its confirmation is still due.
    if (!Player::GetPlayerData().iapHistory.Holds(purchase.orderId)) {
        if (ordered) EndWaiting();
        if (!Grant(purchase)) {
            if (ordered) OnFailed(PurchaseFailureReason::NotGranted);
            // Left unconfirmed, so the store will offer the purchase again.
            return;
        }
        // The whole order is cleared before its callback runs, and the guard keeps a fault in that
        // callback from skipping the confirmation below.
        if (const Success success = ordered ? std::exchange(order, {}).success : nullptr)
            Faults::Guard("after a purchase", [&] { success(purchase); });
    }
    unconfirmed.insert(purchase.orderId);
    Player::AppendSave();
}

bool IAPManager::Grant(const StorePurchase& purchase) {
    // While saving is stopped, a grant could not be kept, so the purchase is left for a later run.
    if (GameHost::stopSave || !SpecDataManager::GetShoptSpecData(purchase.productId)) return false;
    return Faults::Guard("granting a purchase", [&] {
        const std::string window = Analytics::lastWindow;  // the grant opens the reward window
        Utils::ProductBuy(purchase.productId, purchase.orderId);
        LogInAppPurchaseEvent(purchase, window);
    });
}

void IAPManager::LogInAppPurchaseEvent(const StorePurchase& purchase, const std::string& window) {
    // Grant has already found this row, so the pointer is not null. The spec's price is reported,
    // not the store's local one, to match the "USD" below.
    const float price = SpecDataManager::GetShoptSpecData(purchase.productId)->GetPriceValue();
    Player::AddPayCount();
    Player::AddTotalPayment(price);
    AttributionService::TrackPurchase(price, "USD", purchase.orderId);
    NewAppEvent::InAppPurchase(price, window, purchase.productId);
}
