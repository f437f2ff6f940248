/*
 * Draws a package that pays in steps and takes the claims. UpdateView makes a PackLadder for the
 * kind in ladder, hides the block if it is not offered, and otherwise fills the offer and then the
 * steps from that one object. A claim that succeeds asks the shop to refresh with false, which
 * leaves the scroll position alone. ShowSteps works out progressInView, so ScrollToProgress has to
 * come after it.
 */
#include "shop/packages/PackLadderView.h"

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "shop/screens/PopupShop.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/StepBar.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PackStepCell)
COMPONENT(PackLadderView)

using State = PackLadder::State;

void PackStepCell::Show(const PackLadder& ladder, const PackLadder::Step& step) {
    reward->Init(ladder.Reward(step.amount));
    txtThreshold->text =
        Format(ToLocalizedString(ladder.CountsLevels() ? "shop_step_level" : "shop_step_stage"), step.threshold);
    // A step has one state, so at most one of these marks is on.
    goLock->SetActive(step.state == State::Locked);
    goDue->SetActive(step.state == State::Due);
    goReceived->SetActive(step.state == State::Paid);
}

void PackLadderView::Created() {
    buttonAllReceive->onClick += [this] {
        // Made at the tap, so the claim does not rest on the object of the last drawing.
        if (PackLadder(ladder).ClaimAll()) PopupShop::LevelPackRefresh(false);
    };
}

void PackLadderView::UpdateView() {
    const PackLadder pack(ladder);
    node->SetActive(pack.IsOffered());
    if (!pack.IsOffered()) return;
    ShowOffer(pack);
    ShowSteps(pack);
}

void PackLadderView::LevelPackRefresh(bool tween) {
    UpdateView();
    if (tween) ScrollToProgress();
}

void PackLadderView::ShowOffer(const PackLadder& pack) {
    const bool levels = pack.CountsLevels();
    const std::string total = Format("<color=#ff7ab4><size=130%>{0:N0}</size></color>", pack.Total());
    txtDesc1->text = Format(ToLocalizedString(levels ? "shop_levelPack_Desc1" : "shop_card_pack_desc_1"), total);
    // Names the amount of the first step, so the package must have at least one.
    txtDesc2->text = Format(ToLocalizedString(levels ? "shop_levelPack_Desc2" : "shop_card_pack_desc_2"),
                            NumberText(pack.Steps().front().amount, "N0"));
    goValue->SetActive(levels);
    txtValue->text =
        Format("<size=130%>×{0}</size>\n{1}", SpecDataManager::GetOptionValue("SHOP_VALUE_TAG_LEVE_UP_PACK"),
               ToLocalizedString("google_only_package_price_value"));

    // Either the button for buying or the one for claiming shows, not both.
    goBuy->SetActive(!pack.IsPurchased());
    buttonAllReceive->node->SetActive(pack.IsPurchased());
    // With nothing due only the look changes: the button stays and can still be tapped.
    buttonAllReceive->style = pack.ReceiveAmount() > 0 ? "primary" : "unaffordable";
    txtAllReceive->text = NumberText(pack.ReceiveAmount(), "N0");
}

void PackLadderView::ShowSteps(const PackLadder& pack) {
    constexpr size_t kStepsInFirstView = 3;
    std::vector<uint64_t> thresholds;
    BindCells(stepCell, pack.Steps(), [&](PackStepCell& cell, const PackLadder::Step& step) {
        // Collected while the cells are bound, so the bar can be drawn only afterwards.
        thresholds.push_back(step.threshold);
        cell.Show(pack, step);
        // Set, not +=, because the cells are bound again at each redraw and handlers would pile
        // up. The lambda holds its own copy of pack, which outlives the one in UpdateView.
        cell.button->onClick.Set([pack, id = step.id] {
            if (pack.Claim(id)) PopupShop::LevelPackRefresh(false);
        });
    });
    const size_t current = stepBar->Show(thresholds, pack.Progress());
    // Of 10 steps, index 2 is still in the first view and gives 0, index 5 gives 6 / 10 = 0.6, and
    // index 9 gives 1.
    progressInView = current < kStepsInFirstView ? 0 : double(current + 1) / double(thresholds.size());
}

void PackLadderView::ScrollToProgress() {
    if (!node->Active()) return;
    // Back to the start first, so that the movement begins there wherever the player had scrolled.
    stepsView->SetPosition({0, 1});
    stepsView->SetPosition({progressInView, 1}, 0.45);
}
