/*
 * Fills the shop's section of passes with a row each for the season, biweekly and stage pass. Each
 * update reduces a pass to hidden, buyable or bought, and Show draws the row from that state and
 * the product's shop row. The section itself depends on the outcome, as it hides when no row is
 * left.
 */
#include "shop/passes/ShopPassUI.h"

#include "core/Timer.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "events/biweekly/PopupBiweeklyEventPass.h"
#include "events/model/BiweeklyEvent.h"
#include "rules/PassSteps.h"
#include "rules/TimingFormulas.h"
#include "shop/model/Buying.h"
#include "shop/model/OfferSpecs.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/StagePassRules.h"
#include "shop/passes/PopupSeasonPass.h"
#include "shop/passes/PopupStagePass.h"
#include "shop/store/VipTag.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Ticker.h"

COMPONENT(ShopPassRow)
COMPONENT(ShopPassUI)

static EPassState StateOf(bool offered, bool bought) {
    // Not being offered outweighs having been bought, so a pass that is over hides instead of
    // keeping its check mark.
    if (!offered) return EPassState::Hide;
    return bought ? EPassState::AlreadyBuy : EPassState::Buyable;
}

void ShopPassRow::Show(EPassState state, std::string_view pid, std::function<void()> onTap) {
    const ShopSpecData* product = SpecDataManager::GetShoptSpecData(pid);
    node->SetActive(product && state != EPassState::Hide);
    goOn->SetActive(state == EPassState::Buyable);
    goCheck->SetActive(state == EPassState::AlreadyBuy);
    // Only a buyable row needs a handler, a price and a sale tag. The marks above are set first,
    // so a bought row still shows its check.
    if (!product || state != EPassState::Buyable) return;

    // Show runs again on each update, so the handler is set anew and not added with +=.
    button->onClick.Set(std::move(onTap));
    txtPrice->text = PriceText(*product);
    vipTag->Show(*product);
    saleRoot->SetActive(showsSale && product->price_percent != 0);
    txtSale->text = Format(ToLocalizedString("special_pack_sale_percent"), product->price_percent);
}

void ShopPassRow::CountDownTo(std::function<DateTime()> end) {
    timeRoot->SetActive(true);
    ShowCountdown(txtTime, std::move(end), Utils::GetLeftTimeString);
}

void ShopPassUI::Created() {
    StagePassRules::OnEventClaim.Add(this, [this] { UpdateView(); });
}

void ShopPassUI::UpdateView() {
    UpdateSeasonPass();
    UpdateBiweeklyPass();
    UpdateStagePass();
    // Reads what the three updates have just set, so it has to come after them.
    node->SetActive(seasonPass->node->ActiveSelf() || biweeklyPass->node->ActiveSelf() ||
                    stagePass->node->ActiveSelf());
}

void ShopPassUI::UpdateSeasonPass() {
    SeasonPassRules::SeasonEndCheck();
    const bool onOffer = ActionArcadeSystem::IsActiveSpecialPack(SpecialPackageType::SeasonPass);
    // OnClickBuy makes the same test of the special pack, so the price shown and the window opened
    // belong to the same product.
    seasonPass->Show(StateOf(LaddersOpen(), SeasonPassRules::IsPaid()),
                     onOffer ? "special_pack_season_pass" : "season_pass", PopupSeasonPass::OnClickBuy);
    seasonPass->CountDownTo(Utils::SeasonEndTime);
}

void ShopPassUI::UpdateBiweeklyPass() {
    BiweeklyEventDataSet& event = PlayerDataManager::GetBiweeklyEventDataSet();
    // The pass is tested last and open carries the result, so the short-circuit on the next line
    // keeps IsPayedUser from being called without a pass.
    const bool open = event.CheckNowOpenedEvent() && Utils::IsBiweeklyEventStageConditionOpen() && event._eventPass;
    biweeklyPass->Show(StateOf(open, open && event._eventPass->IsPayedUser()), "biweekly_event_pass", [this] {
        PopupBiweeklyEventPass::OpenPopupPassBuy(*node->GetAbove<PopupModel>()->node, [this] { UpdateView(); });
    });
    if (!open) return;
    biweeklyPass->picture->sprite = GameResourceManager::GetbiweeklyEventPoint(Biweekly::ThemeIndex());
    // The end is worked out once and captured: 3 hours left at 10:00 gives 13:00, and later ticks
    // count towards that fixed time.
    biweeklyPass->CountDownTo([end = Timer::Time() + event.GetLeftTimeToEnd()] { return end; });
}

void ShopPassUI::UpdateStagePass() {
    // This row gets no countdown, and its tap opens the purchase window directly, not the window
    // of the pass.
    stagePass->Show(StateOf(StagePassRules::CanShow(), StagePassRules::IsPaid()), "stage_pass_premium",
                    PopupStagePass::OnClickBuy);
}
