/*
 * Shows what the season gives and sells the pass for money. Refresh draws the whole window from
 * the rules and the product's row, both on opening and after a purchase, where OnBought adds the
 * effect.
 */
#include "shop/passes/PopupSeasonPassBuy.h"

#include "analytics/AppEventButton.h"
#include "core/NumberText.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "shop/model/Buying.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/model/ShopSpecs.h"
#include "shop/passes/RewardStrip.h"
#include "shop/store/VipTag.h"
#include "ui/widgets/Ticker.h"

COMPONENT(PopupSeasonPassBuy)

static const ShopSpecData* Product() { return SpecDataManager::GetShoptSpecData("season_pass"); }

void PopupSeasonPassBuy::Created() {
    buttonBuy->onClick += [this] { OnClickBuy(); };
}

void PopupSeasonPassBuy::OnOpened() {
    PopupModel::OnOpened();
    Refresh();
}

void PopupSeasonPassBuy::Refresh() {
    SeasonPassRules::SeasonEndCheck();
    rewards->Show(SeasonPassRules::Summary());
    ShowCountdown(txtClaimTime, Utils::SeasonEndTime, ClaimTimeText);
    txtPoints->text = Format("+{0:N0}", SeasonPassRules::kPointsOfPurchase);
    const ShopSpecData* product = Product();
    buttonBuy->node->SetActive(product && !SeasonPassRules::IsPaid());
    goBought->SetActive(SeasonPassRules::IsPaid());
    goBuyFx->SetActive(false);
    if (!product) return;
    txtPrice->text = PriceText(*product);
    vipTag->Show(*product);
}

void PopupSeasonPassBuy::OnClickBuy() {
    // The window may be closed or gone by the time the purchase completes, so it is held by a Ref
    // and tested first. The event is logged either way. The row is dereferenced unchecked, relying
    // on Refresh to hide the button when there is none.
    BuyForMoney(*Product(), [window = Ref<PopupSeasonPassBuy>(this)] {
        if (window && window->IsOpened()) window->OnBought();
        AppEventDataContainer::LogButtonInteractionDetail("buy_season_pass", "season_pass", "");
    });
}

void PopupSeasonPassBuy::OnBought() {
    // Refresh switches the effect off, so it has to run before the effect is switched on.
    Refresh();
    goBuyFx->SetActive(true);
}
