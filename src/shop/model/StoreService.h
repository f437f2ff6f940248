// The device's store, which takes the player's money. Notices come on the main thread, never within a call.
#pragma once

#include <string>
#include <vector>

#include "data/spec/StoreProduct.h"
#include "engine/base/Enum.h"
#include "engine/base/Notice.h"

ENUM(PurchaseFailureReason, UserCancelled, PaymentDeclined, ProductUnavailable, NoAnswer, NotGranted)

struct StorePurchase {
    std::string productId;
    std::string orderId;  // unique and never empty, or the purchase is granted each time that it is told
};

class StoreService : public Component {
public:
    virtual void Initialize(std::vector<std::string> productIds) = 0;
    Notice<> OnInitialized;
    virtual const std::vector<StoreProduct>& Products() const = 0;  // those of them that it sells

    virtual void Purchase(const std::string& productId) = 0;
    virtual bool IsWaitingForPlayer() const = 0;  // its sheet is on the screen
    Notice<PurchaseFailureReason> OnFailed;

    // A paid purchase is told again after every `Initialize`, until it is confirmed.
    Notice<const StorePurchase&> OnPaid;
    virtual void Confirm(const std::string& orderId) = 0;
};
