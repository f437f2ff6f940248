/*
 * Runs the exchange page, where costumes and currencies are bought and costumes are tried on a
 * hero. Two selectors drive it: viewTypes picks a weapon class or the currencies and leads to
 * RefreshData, selectSection picks the part of a costume and only lists the offers anew. Purchases
 * hand RefreshData to PaidAction as their follow-up. The cells and the hero share
 * listSelectSkinIdx, which holds the previewed costume of each part.
 */
#include "events/season/EventExchangeView.h"

#include "core/Lists.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "equipment/hero/PopupHero.h"
#include "events/model/SeasonSpecs.h"
#include "events/season/EventExchangeItems.h"
#include "events/season/SeasonHub.h"
#include "growth/model/SkinRecords.h"
#include "ui/frame/BottomBar.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/HeroPreview.h"
#include "ui/widgets/PaidAction.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(EventExchangeView)

using SeasonExchange::From;
using SeasonExchange::Offer;

static void GotoCostume(SeasonHub& hub, const SkinSpecData& costume) {
    constexpr int kHeroTab = 2;
    hub.Close();
    BottomBar::OnClickBtn(kHeroTab);
    if (!PopupManager::IsOpened(PopupType::Hero)) return;  // its tab has said why
    auto* hero = PopupManager::GetPopup<PopupHero>(PopupType::Hero);
    hero->SetPage(PopupHero::Tab::Skin);
    // On a locked tab there is no costume list to move in, so the jump ends with the page.
    if (!PopupHero::IsLocked(PopupHero::Tab::Skin)) hero->CostumeTabMove(costume);
}

void EventExchangeView::Created() {
    // Chosen before the handlers are attached, so that this first selection can't list offers
    // while no page has been set.
    selectSection->ForceMove(1);
    selectSection->OnEventChangeIndex += [this] { ListOffers(); };
    viewTypes->OnEventChangeIndex += [this] { RefreshData(); };
    buttonReset->onClick += [this] { RefreshSkin(true); };
    detail->buttonBuy->onClick += [this] {
        // A refused purchase leaves the panel open.
        if (BuyCostume(*detail->Data, From::Detail)) detail->popIn->Close();
    };
    spineHero->onComplete.Add(this, [this](const std::string& clip) {
        // RefreshSkin plays the attack once; its end leads into the looping idle clip. Other clips
        // that complete change nothing.
        if (clip == "Attack") spineHero->Play("Idle", true);
    });
}

// The tab index is used as the enum value itself, and RefreshSkin casts the same number to a
// weapon class. The order of the tabs must match both enums.
ExchangeType EventExchangeView::Page() const { return ExchangeType(viewTypes->CurrentSelectedTabIndex); }

int EventExchangeView::Part() const { return selectSection->CurrentSelectedTabIndex; }

void EventExchangeView::UpdateView() {
    const std::vector<ExchangeType> pages = SeasonExchange::Pages();
    // Buttons are numbered from 1 to match ExchangeType; those of pages not on offer are hidden.
    for (int page = 1; Node * button : viewTypes->selectButtonRects)
        button->SetActive(Contains(pages, ExchangeType(page++)));
    detail->node->SetActive(false);
    // Stays on the current page while it is still offered, otherwise takes the first. The list of
    // pages must not be empty.
    viewTypes->ForceMove(int(Contains(pages, Page()) ? Page() : pages.front()));
}

void EventExchangeView::GotoTab(int weaponID, int typeID) {
    // A page that isn't on offer leaves both selectors as they are.
    if (!Contains(SeasonExchange::Pages(), ExchangeType(weaponID))) return;
    viewTypes->ForceMove(weaponID);
    selectSection->ForceMove(typeID);
}

void EventExchangeView::RefreshData() {
    const bool costumes = Page() != ExchangeType::currency;
    goSkinContent->SetActive(costumes);
    selectSection->node->SetActive(costumes);
    goJewelContent->SetActive(!costumes);
    ListOffers();
    // Comes after ListOffers, which renews listItem and marks the cells by the old preview. The
    // reset then puts the worn costumes back and corrects the marks.
    RefreshSkin(true);
    UpdateSkinAmount();
    RefreshParentUI();
}

void EventExchangeView::ListOffers() {
    listItem = BindCells(costumeCell, SeasonExchange::GetExchangeSkinList(Page(), Part()),
                         [this](EventExchangeViewItem& cell, const Offer* offer) { BindCostume(cell, *offer); });
    emptyNote->SetActive(listItem.empty());
    BindCells(currencyCell, SeasonExchange::GetExchangeNotSkinList(), [this](EventExchangeItem& cell, auto* offer) {
        cell.Setting(*offer);
        cell.buttonBuy->onClick.Set([this, &cell] {
            // Buy is virtual, so a cell without a limit takes its own way of buying through this
            // same handler.
            PaidAction(
                this, "sfx_item_buy", [&cell] { return cell.Buy(); }, [this] { RefreshData(); });
        });
    });
}

void EventExchangeView::BindCostume(EventExchangeViewItem& cell, const Offer& offer) {
    cell.SetData(offer);
    cell.UpdateSkinPreview(listSelectSkinIdx.at(size_t(Part())));
    // The handlers run long after this call. They refer to the offer itself and not to the list it
    // came from, so the offer must stay in place.
    cell.buttonPreview->onClick.Set([this, &offer] { ShowPreview(offer.reward_id); });
    cell.buttonDetail->onClick.Set([this, &offer] { detail->SetData(offer); });
    cell.buttonBuy->onClick.Set([this, &offer] { BuyCostume(offer, From::Cell); });
    cell.buttonHave->onClick.Set([this, &offer] { GotoCostume(Hub(), *SeasonExchange::CostumeOf(offer)); });
}

void EventExchangeView::UpdateSkinAmount() {
    for (int part = 1; Text * label : arrTextAmount) {
        const auto offers = SeasonExchange::GetExchangeSkinList(Page(), part++);
        const auto owned = std::ranges::count_if(offers, [](auto* offer) { return SeasonExchange::IsOwned(*offer); });
        // With 2 of 5 costumes owned the label reads "2/5".
        label->text = Format("{0}/{1}", owned, offers.size());
    }
}

// Cells and the detail panel both buy through here. `from` tells the rule which of them asked, and
// the result tells the panel whether to close.
bool EventExchangeView::BuyCostume(const Offer& offer, From from) {
    const auto buy = [&] { return SeasonExchange::BuyCostume(offer, from); };
    return PaidAction(this, "sfx_item_buy", buy, [this] { RefreshData(); });
}

// ---- The hero who tries things on

void EventExchangeView::RefreshSkin(bool reset) {
    // The currency page has no weapon class to dress a hero for.
    if (Page() == ExchangeType::currency || !GameHost::Initialized) return;
    if (reset) listSelectSkinIdx = PlayerDataManager::GetSkinDataSet().GetEqSkinIdxList(int(Page()));
    for (EventExchangeViewItem* cell : listItem) cell->UpdateSkinPreview(listSelectSkinIdx.at(size_t(Part())));
    spineHero->ShowDressed(eWeaponClass(Page()), listSelectSkinIdx);
    spineHero->Play("Attack", false);
}

void EventExchangeView::ShowPreview(int skinId) {
    // Only the entry of the current part changes, and false keeps the others. Trying on costume 7
    // in part 1 and then 12 in part 2 shows both together, until a reset returns to the worn set.
    listSelectSkinIdx.at(size_t(Part())) = skinId;
    RefreshSkin(false);
}
