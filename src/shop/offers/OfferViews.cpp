/*
 * Draws the offers that only have to be shown and bought. The window calls UpdateView at an
 * opening; it lets RefreshUI fill the common parts and then adds or overwrites what is special to
 * the kind. UpdateTime runs in each frame and also inside RefreshUI, and two of the views use it
 * to close the window when their offer has lost its point. The views are kept and shown again, so
 * UpdateView has to set anything that may have changed since the last time.
 */
#include "shop/offers/OfferViews.h"

#include "core/Timer.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/SkinRecords.h"
#include "growth/skins/CostumeViews.h"
#include "rules/SkinFormulas.h"
#include "shop/model/OfferRules.h"
#include "shop/model/Offers.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/passes/RewardStrip.h"
#include "shop/screens/PurchaseButton.h"
#include "shop/store/VipTag.h"
#include "shop/vip/PopupVip.h"
#include "shop/vip/VipIcon.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/HeroPreview.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(JewelSpecialPackage)
COMPONENT(SeasonPassSpecialPackage)
COMPONENT(NoAdSpecialPackage)
COMPONENT(StarterSpecialPackage)
COMPONENT(VipSpecialPackage)
COMPONENT(GoogleSummerPromotionSpecialPackage)

void JewelSpecialPackage::UpdateView() {
    RefreshUI();
    if (Spec()) txtRewardCnt->text = Utils::GetThousandCommaText(Spec()->GetItemTypeCount(eItemType::Jewel));
}

void SeasonPassSpecialPackage::UpdateView() {
    RefreshUI();
    txtPoints->text = "+" + Utils::GetThousandCommaText(SeasonPassRules::kPointsOfPurchase);
    rewards->Show(Offers::PaidSeasonRewards());
    ShowCountdown(txtClaimTime, Utils::SeasonEndTime, ClaimTimeText);
}

// ---- Freedom from advertisements

void NoAdSpecialPackage::UpdateView() {
    // With the offer no longer available the window closes before anything is drawn.
    if (!ShopProduct::IsFreeAdAble()) return OnClickClose();
    RefreshUI();
    if (!Spec()) return;
    textReward1->text = AdFreeDaysText();
    textReward2->text = Format(ToLocalizedString("ad_package_popup_reward_desc_2"), Spec()->item_cnt_1);
}

void NoAdSpecialPackage::OnClickBuy() {
    // The answer can change while the view is open, so the tap asks again.
    if (ShopProduct::IsFreeAdAble()) SpecialPackageElement::OnClickBuy();
}

// ---- Starter packs

void StarterSpecialPackage::Created() {
    // The base connects the buttons for buying and closing; without this call they would do
    // nothing.
    SpecialPackageElement::Created();
    skinDetailButton->onClick += [this] { skinDetailRect->Open(); };
}

void StarterSpecialPackage::UpdateView() {
    RefreshUI();
    if (!Spec()) return;
    // RefreshUI has just written the product's key_name into the title. This replaces it, so it
    // has to come later.
    Localize(title.Get(), Spec()->pid + "_title");
    Localize(desc, Spec()->pid + "_desc");

    std::vector<RewardData> costumes = Offers::Contents(*Spec());
    // Only the skins stay: they feed the cells, the set view and the figure. The list can end up
    // empty, and then the set view gets null and the button for details is hidden.
    std::erase_if(costumes, [](const RewardData& reward) { return reward.itemType != eItemType::Skin; });
    BindCells(costumeCell, costumes, [](CellReward& cell, const RewardData& costume) { cell.Init(costume); });
    costumeSetView->Init(costumes.empty() ? nullptr : SpecDataManager::GetSkinSpecData(costumes.front().itemIdx));
    skinDetailButton->node->SetActive(!costumes.empty());
    DressFigure(costumes);
    // The words promise the costume, and who has it gets gems instead.
    desc->node->SetActive(!costumes.empty() || Spec()->GetItemTypeCount(eItemType::Skin) == 0);
}

// The player's hero, in what the pack would add.
void StarterSpecialPackage::DressFigure(const std::vector<RewardData>& costumes) {
    constexpr auto kWeapon = eWeaponClass::Greatsword;
    const auto& own = PlayerDataManager::GetSkinDataSet().GetEqSkinIdxList(int(kWeapon));
    // A copy, so that the pack's costumes are added for the preview only and the player's own list
    // stays as it is.
    std::vector<int32_t> worn(own.begin(), own.end());
    for (const RewardData& costume : costumes) worn.push_back(costume.itemIdx);
    figure->ShowDressed(kWeapon, worn);
}

// ---- VIP

void VipSpecialPackage::UpdateView() {
    RefreshUI();
    const Offers::VipLeap leap = Offers::LeapOf(packageType);
    // For a leap that ends at level 5, key("title") gives vip_package_5_title.
    const auto key = [&](const char* part) { return Format("vip_package_{0}_{1}", leap.after, part); };
    Localize(title.Get(), key("title"));
    Localize(descText, key("desc_02"));
    // Without a product the text shows 0 points. The rest of the view is still drawn, since the
    // leap depends on the kind alone.
    txtDesc->text = Format(ToLocalizedString(key("desc_01")), Spec() ? Spec()->VipPoints() : 0);
    beforeVipIcon->Init(leap.before);
    afterVipIcon->Init(leap.after);
    rewards->Show(Offers::RewardsWithinReach(leap));
    UpdateStat();
}

void VipSpecialPackage::UpdateTime() {
    // RefreshUI comes through here as well, so an offer whose level is already reached closes
    // right at its opening.
    if (Offers::IsReached(packageType)) return OnClickClose();
    SpecialPackageElement::UpdateTime();
}

void VipSpecialPackage::UpdateStat() {
    const Offers::VipLeap leap = Offers::LeapOf(packageType);
    const auto [general, tail] = VipRules::PerksGained(leap.before, leap.after);
    BindCells(cellDesc, general, std::mem_fn(&CellDesc::Show));
    BindCells(cellTailDesc, tail, std::mem_fn(&CellDesc::Show));
    tailDesc->text = Format(ToLocalizedString(TextKey::kTailRank), Utils::GetVipTailGrade(leap.after));
    // A leap without tail perks hides their whole block, heading included.
    goTailRoot->SetActive(!tail.empty());
    // The view is reused, so the list would otherwise stand where the player left it at the last
    // opening.
    perkScroll->SetPosition({0, 1});
}

// ---- The summer promotion

// An offer that began behind another one is first drawn when the player asks for it, and then it stays.
void GoogleSummerPromotionSpecialPackage::UpdateView() {
    // openedByItself is set anew at each opening, so a later tap on the offer gets past this test
    // and draws it.
    if (OfferRules::HoldBackSummerPromotion() && openedByItself) OnClickClose();
    else RefreshUI();
}

void GoogleSummerPromotionSpecialPackage::UpdateTime() {
    if (!Offers::IsSummerPromotionOpen()) return OnClickClose();
    // The base's countdown is replaced, not extended: the time runs to the end of the product's
    // sale period, and timeRoot is left alone.
    txtTime->text = Utils::GetLeftTimeString(Offers::SalePeriod::Of(Spec()).end - Timer::Time());
}
