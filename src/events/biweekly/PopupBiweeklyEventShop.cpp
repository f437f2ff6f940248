/*
 * Lists the event's offers, each in a cell that shows one button at most, depending on what
 * BiweeklyShop::CheckCondition answers. The page binds the cells and then ticks them, so timers
 * and buttons follow the clock without a full redraw. A purchase raises BiweeklyShop::OnBought,
 * which fills the page again.
 */
#include "events/biweekly/PopupBiweeklyEventShop.h"

#include "ads/BuyForAd.h"
#include "core/Timer.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "events/model/BiweeklyEvent.h"
#include "shop/model/Buying.h"
#include "shop/model/ShopSpecs.h"
#include "shop/store/VipTag.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupBiweeklyEventShopItemCell)
COMPONENT(PopupBiweeklyEventShop)

using BiweeklyShop::eCellState;

void PopupBiweeklyEventShopItemCell::Created() {
    for (Button* button : {buttonAd, buttonOffTimer, buttonIAP}) button->onClick += [this] { OnClickPurchase(); };
}

void PopupBiweeklyEventShopItemCell::Initialize(const BiweeklyShop::Entry& shown) {
    // The cell keeps its own copy, because ticks and clicks need the entry after this call.
    entry = shown;
    const ShopSpecData& product = *entry.product;
    textName->text = ToLocalizedString(product.key_name);
    BindCells(cellReward, entry.rewards, [](CellReward& cell, const RewardData& reward) { cell.Init(reward); });
    vipTag->Show(product);
    const std::string left =
        Format(ToLocalizedString("biweekly_shop_text_item_buy_limit"), BiweeklyShop::PurchasesLeft(entry));
    textBuyLimit->text = entry.limit > 0 ? left : "";
    iconSale->SetActive(product.price_percent > 0);
    textSale->text = Format(ToLocalizedString(product.price_per_local_type), product.price_percent);
    txtPrice->text = PriceText(product);
    InitializeButtonUI();
}

void PopupBiweeklyEventShopItemCell::InitializeButtonUI() {
    cellState = BiweeklyShop::CheckCondition(entry);
    buttonAd->node->SetActive(cellState == eCellState::AdOn);
    // This button stands for both waiting states and stays clickable, so that OnClickPurchase can
    // say which of the two applies.
    buttonOffTimer->node->SetActive(cellState == eCellState::AdOff || cellState == eCellState::BuyCountLimit);
    buttonIAP->node->SetActive(cellState == eCellState::IAP);
    const TimeSpan wait = Timer::GetRemainedSpan(BiweeklyShop::WaitsUntil(entry));
    textTimer->text = cellState == eCellState::AdOff ? Utils::GetClockText(wait) : Utils::GetLeftTimeString(wait);
}

void PopupBiweeklyEventShopItemCell::UpdateLeftTime() {
    const eCellState before = cellState;
    InitializeButtonUI();
    // The dots depend on a free offer being ready, so they are recomputed only when the state
    // changes, for example from AdOff to AdOn as a wait ends.
    if (cellState != before) Biweekly::CheckNotification();
}

void PopupBiweeklyEventShopItemCell::OnClickPurchase() {
    // The condition is checked anew because cellState dates from the last tick and may be out of
    // date.
    switch (BiweeklyShop::CheckCondition(entry)) {
        case eCellState::None:
            return;  // it shows no button
        case eCellState::AdOff:
            return Announce::Alert("biweekly_shop_alert_add_off");
        case eCellState::BuyCountLimit:
            return Announce::Alert("biweekly_shop_alert_buy_count_limit");
        case eCellState::IAP:
            return BuyForMoney(*entry.product, {});  // the grant counts it
        case eCellState::AdOn:
            // Two things can change before the advertisement plays: the event may end, or the
            // offer may stop being available. Both are tested again, on copies that do not depend
            // on the cell.
            const auto ready = [running = Biweekly::StillRunning(), offered = entry] {
                return running() && BiweeklyShop::CheckCondition(offered) == eCellState::AdOn;
            };
            return BuyForAd(*entry.product,
                            {.available = ready, .grant = [offered = entry] { BiweeklyShop::GrantForAd(offered); }});
    }
}

void PopupBiweeklyEventShop::Created() { InitializeOn(BiweeklyShop::OnBought); }

void PopupBiweeklyEventShop::Initialize() {
    // Renewal has to come before the entries are read, or the cells would show the counts of the
    // period that has run out.
    BiweeklyShop::RenewWhenDue();
    Biweekly::CheckNotification();
    shown = BindCells(product, BiweeklyShop::Entries(), [](auto& cell, const auto& entry) { cell.Initialize(entry); });
    TickWhileShown(node, [this] { UpdateLeftTime(); });
}

void PopupBiweeklyEventShop::UpdateLeftTime() {
    // Once the shop's period is over the whole page is filled again. The return skips the tick,
    // since Initialize has just set up each cell.
    if (Biweekly::Event()._eventShop->GetShopLeftTimeToEnd() < TimeSpan()) return Initialize();
    for (PopupBiweeklyEventShopItemCell* cell : shown) cell->UpdateLeftTime();
}
