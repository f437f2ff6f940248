/*
 * Runs the HUD button of the stage pass and the window it opens. Both draw from StagePassRules and
 * listen to the same claim and purchase events, so neither has to tell the other of a change. A
 * claim or a purchase goes to the rules or to another popup, and the views follow through those
 * events.
 */
#include "shop/passes/PopupStagePass.h"

#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "shop/model/ShopRecords.h"
#include "shop/model/StagePassRules.h"
#include "ui/rewards/CellReward.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/PopInPanel.h"

COMPONENT(StagePassButton)
COMPONENT(PopupStagePass)

namespace Rules = StagePassRules;

// ---- The button

void StagePassButton::Created() {
    node->Get<Button>()->onClick += [] { PopupManager::Open(PopupType::StagePass); };
    WhenInitialized(this, [this] { Init(); });
}

void StagePassButton::Init() {
    // With everything claimed there is nothing left to follow, so the button hides without
    // subscribing to the events.
    if (PlayerDataManager::GetStagePassDataSet().IsAllClaimed()) return node->SetActive(false);
    PlayerDataManager::OnEventAddStage.Add(this, [this] { UpdateView(); });
    Rules::OnEventClaim.Add(this, [this] { UpdateView(); });
    Rules::OnPassPurchased.Add(this, [this] { UpdateView(); });
    UpdateView();
}

void StagePassButton::UpdateView() {
    const int32_t stage = Rules::NextFreeStage();
    // Stage 0 stands for no next free stage, and the caption then names the pass instead of a
    // number.
    Localize(caption, [stage] { return stage == 0 ? ToLocalizedString("season_tab_pass") : NumberText(stage, "N0"); });
    node->SetActive(Rules::CanShow());
    Rules::UpdateNotification();
}

// ---- The window

void PopupStagePass::Created() {
    board->onTap += OnClickCell;
    buttonAllClaim->onClick += [] { Claim(ClaimableCells(Rules::Steps())); };
    buttonBuy->onClick += OnClickBuy;
    buttonInfo->onClick += [this] { info->Open(); };
    // Subscribed once for the window's life, so these also fire while it is closed. UpdateView
    // then returns at once, and OnOpened catches up.
    Rules::OnEventClaim.Add(this, [this] { UpdateView(); });
    Rules::OnPassPurchased.Add(this, [this] { OnPurchaseComplete(); });
    PlayerDataManager::OnUpdateBestStage.Add(this, [this] { UpdateView(); });
}

void PopupStagePass::OnOpened() {
    PopupModel::OnOpened();
    UpdateView();
    board->FocusNextGoal();
}

void PopupStagePass::OnClosed() {
    PopupModel::OnClosed();
    fxUnlock->SetActive(false);
    Rules::UpdateNotification();
}

void PopupStagePass::UpdateView() {
    if (!IsOpened()) return;
    const std::vector<PassStep> steps = Rules::Steps();
    board->Show(steps);
    txtBestStage->text = NumberText(PlayerDataManager::GetBestStage(), "N0");
    buttonBuy->node->SetActive(!Rules::IsPaid());
    goBought->SetActive(Rules::IsPaid());
    buttonAllClaim->node->SetActive(!ClaimableCells(steps).empty());
}

void PopupStagePass::OnPurchaseComplete() {
    // A purchase can complete after the window has closed, and the effect must not be left on for
    // the next opening.
    fxUnlock->SetActive(IsOpened());
    UpdateView();
}

void PopupStagePass::OnClickBuy() { PopupManager::Open(PopupType::StagePassBuy); }

void PopupStagePass::OnClickCell(const PassCell& cell) {
    if (cell.state == PassCellState::Locked) OnClickBuy();
    else if (cell.state == PassCellState::Pending) Announce::Alert("alert_failed_to_get_stage_pass_reward");
    else Claim({cell});
}

// Static, so it has no window to redraw. That is left to the handlers of OnEventClaim.
void PopupStagePass::Claim(std::vector<PassCell> cells) {
    const auto shown = Rules::Claim(std::move(cells));
    if (!shown || shown->empty()) return;
    CellReward::fxGradeChangeLock = true;
    Announce::Reward(eRewardPopupType::Shop, ToLocalizedString("reward_stage_pass_title"), "", *shown, [] {
        // Tested when the callback runs, not when the claim is made, so an offer that starts or
        // ends in between is judged correctly.
        if (Rules::IsOfferRunning()) OnClickBuy();
    });
}
