#include "shop/offers/PopupSpecialPackage.h"

#include "core/PlayerPrefEx.h"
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
#include "ui/frame/FreeMoment.h"
#include "ui/rewards/CellReward.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PopInPanel.h"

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
    purchaseButton->saleTag->SetActive(product->price_percent > 0);
}

void SpecialPackageElement::OnClickBuy() { node->GetAbove<PopupSpecialPackage>()->TryPurchase(); }

void SpecialPackageElement::OnClickClose() { node->GetAbove<PopupSpecialPackage>()->Close(); }

void SpecialPackageElement::CloseDetail() {
    for (PopInPanel* panel : node->GetBelow<PopInPanel>())
        if (panel->IsOpen()) panel->Close();
}

// ---- The window

static std::string UntoldKey(const std::string& pid) { return "offer_untold_" + pid; }

// The first of the offers that start together shows itself, the others have their buttons. It is noted on the device,
// since the game may end before its turn.
void PopupSpecialPackage::Show(SpecialPackageType type, bool firstOpen) {
    static int64_t lastStart = -1;
    if (!firstOpen) return ShowNow(type, false);
    if (PopupManager::IsOpened(PopupType::SpecialPackage)) return;
    if (std::exchange(lastStart, Clock::frame) == Clock::frame) return;
    PlayerPrefEx::setInt(UntoldKey(ShopSpecData::GetPID(type)), 1);
    WhenCalm(ShowUntold);
}

void PopupSpecialPackage::ShowUntold() {
    for (const auto& offer : SpecialPackageSystem::CurrentActivated)
        if (const SpecialPackageType type = Offers::KindOf(offer->_id);
            SpecialPackageSystem::IsRunning(type) && PlayerPrefEx::getInt(UntoldKey(offer->_id)) == 1)
            return ShowNow(type, true);
}

void PopupSpecialPackage::ShowNow(SpecialPackageType type, bool firstOpen) {
    PlayerPrefEx::setInt(UntoldKey(ShopSpecData::GetPID(type)), 0);
    PopupManager::GetPopup<PopupSpecialPackage>(PopupType::SpecialPackage)->SetCurrentPackage(type, firstOpen);
    PopupManager::Open(PopupType::SpecialPackage);
}

void PopupSpecialPackage::SetCurrentPackage(SpecialPackageType type, bool firstOpen) {
    if (CurrentActivedElement) return;
    SpecialPackageElement*& view = created[type];
    if (!view) view = Resources::Build(OfferTemplate(type, "Offer"), *node)->Get<SpecialPackageElement>();
    view->packageType = type;
    view->openedByItself = firstOpen;
    view->node->SetActive(true);
    CurrentActivedElement = view;
    if (const auto backdrop = view->Backdrop(); backdrop && !firstOpen) PopupManager::Open(*backdrop);
}

void PopupSpecialPackage::OnOpened() {
    PopupModel::OnOpened();
    if (!CurrentActivedElement) return Close();
    PopIn(CurrentActivedElement->node, 0.1).Real();
    CurrentActivedElement->UpdateView();
}

void PopupSpecialPackage::OnClosed() {
    if (SpecialPackageElement* view = std::exchange(CurrentActivedElement, nullptr)) {
        view->CloseDetail();
        view->node->SetActive(false);
    }
    PopupModel::OnClosed();
}

// The grant ends the offer. The store may answer when the window shows another one.
void PopupSpecialPackage::TryPurchase() {
    const ShopSpecData* product = CurrentActivedElement ? CurrentActivedElement->Spec() : nullptr;
    if (!product) return Announce::Alert("shop_notLiveProduct");
    BuyForMoney(*product, ForThisLife(this, [this, bought = CurrentActivedElement] {
        if (CurrentActivedElement == bought) Close();
    }));
}
