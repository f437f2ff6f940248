/*
 * Sells the stage pass through a set of products, each drawn from the shop row its pid names.
 * Opening fills the products and the strip of paid rewards, then shows either the normal layout or
 * the offer's. While the offer runs, a tick counts it down, and at its end withdraws it and closes
 * both windows of the pass.
 */
#include "shop/passes/PopupStagePassBuy.h"

#include "core/Timer.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "growth/model/Costumes.h"
#include "growth/model/GrowthSpecs.h"
#include "rules/SkinFormulas.h"
#include "shop/model/Buying.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/StagePassRules.h"
#include "shop/passes/RewardStrip.h"
#include "shop/store/VipTag.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/HeroPreview.h"
#include "ui/widgets/Ticker.h"

COMPONENT(PopupStagePassDetail)
COMPONENT(PopupStagePassBuy)

namespace Rules = StagePassRules;

// ---- A product

void PopupStagePassDetail::Created() {
    buttonBuy->onClick += [this] { OnClickBuyPremium(); };
}

void PopupStagePassDetail::UpdateView() {
    const ShopSpecData* product = SpecDataManager::GetShoptSpecData(pid);
    // Without a row the product hides, button included, which OnClickBuyPremium relies on when it
    // dereferences the row.
    node->SetActive(product != nullptr);
    if (!product) return;
    txtName->text = ToLocalizedString(product->key);
    txtPrice->text = PriceText(*product);
    txtGems->text = NumberText(product->item_cnt_1, "N0");
    vipTag->Show(*product);
    if (figure) ShowCostumes();
}

void PopupStagePassDetail::ShowCostumes() {
    const auto& costumes = Rules::kSuperPremiumSkins;
    figure->ShowDressed(eWeaponClass::Greatsword, costumes, Utils::GetVipTailCnt(1));
    // The texts pair with the costumes by position. A costume without a row leaves its text as it
    // was.
    for (size_t i = 0; i < costumes.size(); i++)
        if (const SkinSpecData* row = SpecDataManager::GetSkinSpecData(costumes[i]))
            txtStats.at(i)->text = Costumes::EffectText(row->stat_key_1, row->stat_value_1, "#FFF770");
}

void PopupStagePassDetail::OnClickBuyPremium() {
    // Captures nothing, so it does not depend on this product still being there when the purchase
    // completes. Closing comes before the event, whose handlers redraw the pass window and the HUD
    // button.
    BuyForMoney(*SpecDataManager::GetShoptSpecData(pid), [] {
        PopupManager::Close(PopupType::StagePassBuy);
        Rules::OnPassPurchased();
    });
}

// ---- The window

void PopupStagePassBuy::OnOpened() {
    PopupModel::OnOpened();
    for (PopupStagePassDetail* detail : details) detail->UpdateView();
    std::vector<RewardData> paidTrack;
    for (const PassStep& step : Rules::Steps())
        if (step.paid.reward) paidTrack.push_back(*step.paid.reward);
    rewards->Show(paidTrack);

    normalRoot->SetActive(!Rules::IsOfferRunning());
    offerRoot->SetActive(Rules::IsOfferRunning());
    TickWhileShown(offerRoot, [this] { CountOfferDown(); });
}

void PopupStagePassBuy::CountOfferDown() {
    // Keeps a tick that comes after closing, or after the offer has ended, from withdrawing again.
    if (!IsOpened() || !Rules::IsOfferRunning()) return;
    const TimeSpan left = Rules::OfferEnd() - Timer::Time();
    offerRemainedTimeText->text = Utils::GetLeftTimeString(left);
    // Only a negative span means the end has passed. At exactly zero the offer still stands until
    // a later tick.
    if (left >= TimeSpan()) return;
    // Not within the opening, which the stack has yet to finish.
    OncePerFrame(this, "withdraw", [this] {
        Rules::Withdraw();
        Close();
        PopupManager::Close(PopupType::StagePass);
        Announce::Alert("shop_notLiveProduct");
    });
}
