/*
 * Runs the shop's window: it switches tabs, refreshes the sections and takes a tap on a product
 * through the checks to one of three ways to pay. Created gathers the sections once and wires the
 * buy buttons to OnClickBuy, which chooses by the type of the price. A change of tab, renewed
 * packs and a purchase for money lead to the static UpdateView, which reaches the window through
 * ins and does nothing before Created has set it.
 */
#include "shop/screens/PopupShop.h"

#include <utility>

#include "ads/BuyForAd.h"
#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "data/Announce.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "engine/base/Clock.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "progression/model/TutorialProgress.h"
#include "rules/Online.h"
#include "shop/model/Buying.h"
#include "shop/model/EquipmentDraws.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/ShopCounter.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/TimePacks.h"
#include "shop/screens/CellProduct.h"
#include "shop/screens/ShopDetails.h"
#include "shop/screens/ShopSection.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/windows/PopupCurruncyConsume.h"

COMPONENT(PopupShop)

namespace {

// The tutorial has led here, and has not yet pointed at the draw.
bool IsLessonBeginning() {
    // All four conditions must hold, because the answer also keeps the window from closing: a
    // looser test could hold the player here outside the tutorial.
    return GameHost::Initialized && TutorialProgress::lastStep == TutorialProgress::kShopStep &&
           TutorialProgress::LastCurrent == "tab_shop" && ActionArcadeSystem::IsTutorial();
}

void PayWithAd(const ShopSpecData& product) {
    // Both functions carry a copy of the row, so they need neither the cell nor its pointer when
    // they are called.
    BuyForAd(product, {.available = [product] { return ShopCounter::IsAdReady(product); },
                       .grant = [product] { ShopCounter::GrantForAd(product); }});
}

void PayWithGems(const CellProduct& cell) {
    const ShopSpecData& product = *cell.Spec();
    if (!ShopCounter::NeedsConfirmation(product)) return ShopCounter::BuyForGems(product);
    // Opened before GetPopup asks for it, since the next step fills that window. The gems are
    // spent only by the function passed to Init.
    PopupManager::Open(PopupType::PopupCurruncyConsume);
    PopupManager::GetPopup<PopupCurruncyConsume>(PopupType::PopupCurruncyConsume)
        ->Init([product] { ShopCounter::BuyForGems(product); }, uint64_t(product.GetPriceValue()),
               product.GetRewardCheck(), cell.Picture(), cell.Name());
}

void PayWithMoney(CellProduct& cell) {
    if (TimePacks::IsBought(cell.Spec()->id)) return;
    // The payment may end after the cell is gone, so the cell is held by a Ref and tested before
    // its OnEndBuy is called.
    const auto ended = [cell = Ref(&cell)] {
        if (cell && cell->OnEndBuy) cell->OnEndBuy();
    };
    const auto paid = [ended] {
        TimePacks::EndPetPackOffer();  // as any purchase for money in this window does
        // The window is refreshed before ended runs, so OnEndBuy finds the sections already up to
        // date.
        PopupShop::UpdateView();
        ended();
    };
    BuyForMoney(*cell.Spec(), paid, ended);
}

}  // namespace

void PopupShop::Created() {
    ins = this;
    sections = node->GetBelow<ShopSection>();
    for (CellProduct* cell : node->GetBelow<CellProduct>())
        if (cell->btnBuy) cell->btnBuy->onClick += [cell] { OnClickBuy(*cell); };
    // Moved before UpdateView is attached below, so this first choice does not set off a refresh;
    // OnOpened makes one.
    selectGroup->ForceMove(kBestDeal);
    selectGroup->OnEventChangeIndex += UpdateView;
    ShopProduct::OnPacksRenewed.Add(this, UpdateView);
    // A grant refreshes the sections alone: it neither hides the cage's panel nor reports the tab
    // again, as UpdateView would.
    Utils::OnProductGranted.Add(this, [this](const ShopSpecData&) { UpdateSections(); });
    Utils::OnGemsShortForDraw.Add(this, LeadToGems);
}

void PopupShop::OnOpened() {
    PopupModel::OnOpened();
    if (IsLessonBeginning()) selectGroup->ForceMove(kSummon);
    UpdateView();
    AppEventManager::AttributionCustomEvent::VisitShop();
    NewAppEvent::OpenShop();
    openedAt = Clock::real;
    wasSeen = true;
}

void PopupShop::Hidden() {
    // The cast drops fractions, so a visit of 0.9 seconds counts as 0 and is not reported.
    if (const int seconds = int(Clock::real - openedAt); seconds > 0) NewAppEvent::ViewShopTime(seconds);
}

bool PopupShop::MayClose() const { return !IsLessonBeginning(); }

// Each tab closes the others, also those that were not open.
void PopupShop::OnClosed() {
    PopupModel::OnClosed();
    // The flag is read and cleared in one step: the red dots go once for each opening, and closing
    // a window that was not opened leaves them.
    if (std::exchange(wasSeen, false)) ShopCounter::ClearSeenRedDots();
}

// ---- The tabs

void PopupShop::UpdateView() {
    if (!ins) return;
    LevelPackRefresh(true);
    ins->cageDetail->node->SetActive(false);
    ins->UpdateSections();
    if (ins->IsOpened()) ins->ReportTab();
}

void PopupShop::UpdateSections() {
    for (ShopSection* section : sections) section->UpdateView();
    for (Node* cell : goKeyCells) cell->SetActive(PlayerDataManager::GetOption().monsterCardOpened);
}

void PopupShop::LevelPackRefresh(bool tween) {
    if (!ins) return;
    for (ShopSection* section : ins->sections) section->LevelPackRefresh(tween);
}

void PopupShop::ReportTab() const {
    constexpr const char* kNames[] = {"Best_deal", "Package", "Summon", "Currency", "Gems"};
    const int tab = selectGroup->CurrentSelectedTabIndex;
    // Tabs count from 1 and the names from 0, so kGems, which is 5, takes kNames[4]. An index
    // outside the tabs is not reported.
    if (tab >= kBestDeal && tab <= kGems) NewAppEvent::ViewShopTab(kNames[tab - 1]);
}

void PopupShop::ShowTabFromTop(int tab) {
    if (!ins) return;
    ins->selectGroup->ForceMove(tab);
    ScrollMove(tab, 1, true);
}

void PopupShop::ScrollMove(int tab, double position, bool tween) {
    if (!ins) return;
    // The tab must have a panel, as at() throws for an index out of range. A panel without a
    // ScrollView is simply not moved.
    if (auto* view = ins->selectGroup->panels.at(size_t(tab - 1))->Get<ScrollView>())
        view->SetPosition({0, position}, tween ? 0.35 : 0);
    if (tween) ZTSound::PlaySound("sfx_popup");
}

void PopupShop::LeadToGems() {
    if (PopupManager::IsOpened(PopupType::PopupReward)) PopupManager::Close(PopupType::PopupReward);
    ShowTabFromTop(kGems);
}

// ---- Buying

void PopupShop::OnClickBuy(CellProduct& cell) {
    const ShopSpecData* product = cell.Spec();
    if (!product || !Utils::NetWorkCheck(true)) return;
    // Asked after the check of the network, so the callback does not run for a tap that could not
    // go on.
    if (cell.OnStartBuy && !cell.OnStartBuy()) return;
    if (product->live == 0) {
        Announce::Alert("shop_notLiveProduct");
        return cell.node->SetActive(false);
    }

    // Any type other than "ad" and "gem" is taken as a price in money.
    if (product->price_type == "ad") PayWithAd(*product);
    else if (product->price_type == "gem") PayWithGems(cell);
    else PayWithMoney(cell);
}

void PopupShop::OnClickCage(CellProduct& cell) {
    if (Utils::NetWorkCheck(true)) cageDetail->Init(cell);
}
