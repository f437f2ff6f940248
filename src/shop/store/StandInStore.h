// The store of the desktop: a sheet with the product and its price that charges nothing. It sells the shop table's
// products in dollars. Like the real one it needs the network, and keeps a payment until the game confirms it.
#pragma once

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"
#include "shop/model/StoreService.h"

class Button;
class OutsideScreen;
class Text;

class StandInStore : public StoreService {
public:
    // What can go wrong with the real one, for tests and the debug menu.
    bool declines = false;
    double paymentSeconds = 0.3;  // from "Buy" to the answer

    void Initialize(std::vector<std::string> productIds) override { Connect(std::move(productIds)); }
    const std::vector<StoreProduct>& Products() const override { return products; }
    void Purchase(const std::string& productId) override;
    bool IsWaitingForPlayer() const override;
    void Confirm(const std::string& orderId) override;

    void Created() override;

private:
    Routine Connect(std::vector<std::string> productIds);
    void Pay();
    void Fail(PurchaseFailureReason reason);

    OutsideScreen* storeSheet{};
    Text *storeProduct{}, *storePrice{};
    Button *storeBuy{}, *storeCancel{};
    SCENE(Component, storeSheet, storeProduct, storePrice, storeBuy, storeCancel)

    std::vector<StoreProduct> products;
    std::string offeredId;
};
