#include "engine/scene/Template.h"
#include "shop/model/IAPManager.h"
#include "ui/frame/CommonLoading.h"

// Covers the game while a purchase runs.
class PurchaseOverlay : public Component {
    void Created() override {
        IAPManager::OnPurchasing.Add(this, [](bool running) { CommonLoading::SetActive(running); });
    }
};
COMPONENT(PurchaseOverlay)
