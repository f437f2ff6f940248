// The one door to the store: docs/services.md. It grants what was paid exactly once, also when the answer comes late or
// only at the next launch. Scenes get it with the template shop/Store; while there is none, the store is not ready.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "core/SceneSingleton.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"
#include "shop/model/StoreService.h"

class IAPManager : public SceneSingleton<IAPManager> {
public:
    using Success = std::function<void(const StorePurchase&)>;
    using Failure = std::function<void(PurchaseFailureReason)>;
    static constexpr double kAnswerSeconds = 30;  // not counting the player's time at the store's sheet

    // False: offline, the store is not ready, or another purchase runs; nothing is called then. `success` comes after
    // the grant. It may still follow a `fail` with NoAnswer.
    static bool BuyProduct(const std::string& productId, Success success, Failure fail);
    inline static Notice<bool> OnPurchasing;  // true at its start, false at its end
    static bool IsPurchasing() { return Instance && Instance->waiting; }

    // None while the store has not reported the product. `discountPercent` is a share: 0.5 for half the price.
    static std::optional<std::string> GetPrice(std::string_view pid);
    static std::optional<std::string> GetPriceBeforeDiscount(std::string_view pid, float discountPercent);
    static std::string WithoutDiscount(std::string price, float discountPercent);

    void FirstFrame() override { Connect(); }

private:
    Routine Connect();
    void LogProductDefinitions();

    Routine AwaitAnswer();
    void EndWaiting();
    void OnPaid(const StorePurchase& purchase);
    void OnFailed(PurchaseFailureReason reason);
    static bool Grant(const StorePurchase& purchase);
    static void LogInAppPurchaseEvent(const StorePurchase& purchase, const std::string& window);

    StoreService* store{};
    SCENE(Component, store)

    struct Order {
        std::string productId;
        Success success;
        Failure fail;
    };
    Order order;                        // the last one
    std::set<std::string> unconfirmed;  // granted orders that may not be on the disk yet
    Routine waiting;
    bool ready = false;
    std::map<std::string, std::string, std::less<>> prices;
};
