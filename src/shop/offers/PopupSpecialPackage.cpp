/*
 * Runs the window that shows one special offer at a time. An opening has two steps:
 * SetCurrentPackage finds or builds the view and makes it current, then the window opens and
 * OnOpened lets the view draw itself. Closing hides the view and clears CurrentActivedElement,
 * which makes room for the next offer, while the view itself stays in the map for reuse. Taps in a
 * view go up to the window, which buys the product of the current view.
 */
#include "shop/offers/PopupSpecialPackage.h"

#include "data/Announce.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "shop/model/Buying.h"
#include "shop/model/Offers.h"
#include "shop/model/ShopRecords.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/SpecialPackageSystem.h"
#include "shop/screens/PurchaseButton.h"
#include "shop/store/VipTag.h"
#include "ui/rewards/CellReward.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(SpecialPackageElement)
COMPONENT(PopupSpecialPackage)

// ---- A view

void SpecialPackageElement::Created() {
    purchaseButton->AddListener([this] { OnClickBuy(); });
    close->onClick += [this] { OnClickClose(); };
}

void SpecialPackageElement::RefreshUI() {
    OfferFace::RefreshUI();
    const ShopSpecData* product = Spec();
    if (!product) return;
    purchaseButton->SetPriceCurrent(PriceText(*product));
    purchaseButton->SetSaleAmount(SaleText(product->price_percent));
    // At 0 percent the tag is hidden, though its text has been set.
    purchaseButton->saleTag->SetActive(product->price_percent > 0);
}

// The window is looked up among the nodes above, so a view has to be built below the window's
// node, as SetCurrentPackage does.
void SpecialPackageElement::OnClickBuy() { node->GetAbove<PopupSpecialPackage>()->TryPurchase(); }

void SpecialPackageElement::OnClickClose() { node->GetAbove<PopupSpecialPackage>()->Close(); }

// ---- The window

void PopupSpecialPackage::OpenSpecialPackagePopup(SpecialPackageType type, bool firstOpen) {
    // Marked before the opening, so that ShowUntold does not bring up the same offer again.
    if (const auto history = Offers::HistoryOf(type)) history->untold = false;
    PopupManager::GetPopup<PopupSpecialPackage>(PopupType::SpecialPackage)->SetCurrentPackage(type, firstOpen);
    PopupManager::Open(PopupType::SpecialPackage);
}

void PopupSpecialPackage::ShowUntold() {
    if (const auto type = SpecialPackageSystem::Untold(); type != SpecialPackageType::None)
        OpenSpecialPackagePopup(type, true);
}

void PopupSpecialPackage::SetCurrentPackage(SpecialPackageType type, bool firstOpen) {
    if (CurrentActivedElement) return;
    // A reference into the map: a new kind starts as null, and the view built below is stored
    // there for the next opening.
    SpecialPackageElement*& view = created[type];
    if (!view) view = Resources::Build(OfferTemplate(type, "Offer"), *node)->Get<SpecialPackageElement>();
    view->packageType = type;
    view->openedByItself = firstOpen;
    view->node->SetActive(true);
    CurrentActivedElement = view;
    // This runs before the caller opens the offer's own window, and that order puts the backdrop
    // underneath.
    if (const auto backdrop = view->Backdrop(); backdrop && !firstOpen) PopupManager::Open(*backdrop);
}

void PopupSpecialPackage::OnOpened() {
    PopupModel::OnOpened();
    // Opened without an offer, the window has nothing to show.
    if (!CurrentActivedElement) return Close();
    PopIn(CurrentActivedElement->node, 0.1).Real();
    // Last, because a view may close the window from here, and that clears CurrentActivedElement.
    CurrentActivedElement->UpdateView();
}

void PopupSpecialPackage::OnClosed() {
    if (SpecialPackageElement* view = std::exchange(CurrentActivedElement, nullptr)) view->node->SetActive(false);
    PopupModel::OnClosed();
}

// The grant ends the offer. The store may answer when the window shows another one.
void PopupSpecialPackage::TryPurchase() {
    const ShopSpecData* product = CurrentActivedElement ? CurrentActivedElement->Spec() : nullptr;
    if (!product) return Announce::Alert("shop_notLiveProduct");
    BuyForMoney(*product, ForThisLife(this, [this, bought = CurrentActivedElement] {
        // If the player has gone from a gem offer to a starter pack before the answer comes,
        // bought is no longer the current view and the starter pack stays open.
        if (CurrentActivedElement == bought) Close();
    }));
}
