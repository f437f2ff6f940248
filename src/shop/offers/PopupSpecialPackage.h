// The window of the special offers. It shows one at a time, through a view for each kind: shop/OfferViews.xml.
#pragma once

#include <map>
#include <optional>

#include "shop/offers/OfferFace.h"
#include "ui/stack/PopupModel.h"

class PurchaseButton;

class SpecialPackageElement : public OfferFace {
public:
    void RefreshUI() override;
    virtual void UpdateView() { RefreshUI(); }  // at each opening
    virtual void OnClickBuy();
    void OnClickClose();
    // The window whose button on the HUD the offer has replaced. It opens below the offer that the player asks for.
    virtual std::optional<PopupType> Backdrop() const { return std::nullopt; }

    void Created() override;

    bool openedByItself = false;  // the offer has just started: the player has not asked for it

private:
    PurchaseButton* purchaseButton{};
    Button* close{};
    SCENE(OfferFace, purchaseButton, close)
};

class PopupSpecialPackage : public PopupModel {
public:
    // While the window is open it keeps the offer that it has.
    static void OpenSpecialPackagePopup(SpecialPackageType type, bool firstOpen);
    static void ShowUntold();  // that of an offer that has started, if one still waits for it
    void TryPurchase();

private:
    void SetCurrentPackage(SpecialPackageType type, bool firstOpen);
    void OnOpened() override;
    void OnClosed() override;

    std::map<SpecialPackageType, SpecialPackageElement*> created;
    SpecialPackageElement* CurrentActivedElement = nullptr;
};
