/*
 * Runs the season pass window: the board of steps, the gauge towards the next one, the gem chest
 * and the claim buttons. OnOpened goes through OpenUI, which settles the season before RefreshUI
 * draws from the pass record and the rules. Claims, added points and a purchase come back to
 * RefreshUI, while a change of season, noticed by the time tick, goes through the whole of OpenUI
 * again. The step in the record counts from 0, the steps on screen from 1.
 */
#include "shop/passes/PopupSeasonPass.h"

#include "analytics/AppEventButton.h"
#include "core/Timer.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "data/spec/SpecDataManager.h"
#include "shop/model/OfferSpecs.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/passes/SeasonPassPointUI.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/rewards/CellReward.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(SeasonGemChest)
COMPONENT(PopupSeasonPass)

namespace Rules = SeasonPassRules;

static const SeasonPassInfo& Pass() { return PlayerDataManager::GetSeasonPassInfo(); }

void SeasonGemChest::UpdateChest() {
    constexpr int32_t kLitFromStep = 34;
    const bool full = Rules::IsChestFull();
    const int32_t chestLevel = Pass()._jewelStep, gems = SeasonPassInfo::GetJewelReward(chestLevel);
    marker->SetActiveState(Pass()._obscuredStep >= kLitFromStep);
    // The second argument is an index into pictures: 2 when full, otherwise the comparison turned
    // into a number, 0 at level 0 and 1 above it.
    ShowOnly(pictures, full ? 2 : chestLevel > 0);
    amount->text = NumberText(Pass()._jewelChest, "N0");
    level->text = Format("{0}/{1}", chestLevel, Rules::ChestMaxLevel());
    goMax->SetActive(full && !Rules::IsPaid());
    goPaid->SetActive(Rules::IsPaid());
    goUnpaid->SetActive(!Rules::IsPaid());

    descriptions.at(0)->text = DescribeWith("season_pass_jewel_desc_1", SpecDataManager::GetSeasonPassSpecCnt());
    descriptions.at(1)->text =
        DescribeWith("season_pass_jewel_desc_2", SeasonPassInfo::GetNextNeedPointForJewelStep(chestLevel), gems,
                     gems * Rules::ChestMaxLevel());
    descriptions.at(2)->text = ToLocalizedString("season_pass_jewel_desc_3");
}

void PopupSeasonPass::Created() {
    board->onTap += [this](PassCell cell) { OnClickCell(cell); };
    buttonAllClaim->onClick += [this] { Claim(ClaimableCells(Rules::Steps())); };
    buttonBuy->onClick += OnClickBuy;
    buttonInfo->onClick += [this] { ShowPointSources(); };
    // Points and purchases can arrive while the window is shut. Skipping them loses nothing, since
    // OnOpened draws everything anew.
    const auto refresh = [this] {
        if (IsOpened()) RefreshUI();
    };
    SeasonPassInfo::OnPointAdded.Add(this, refresh);
    Rules::OnSeasonPassBuy.Add(this, refresh);
}

void PopupSeasonPass::OnOpened() {
    PopupModel::OnOpened();
    OpenUI();
    TickWhileShown(txtSeasonEndTime->node, [this] { UpdateTime(); });
}

void PopupSeasonPass::OnClosed() {
    PopupModel::OnClosed();
    SeasonPassInfo::CheckNoti();
}

void PopupSeasonPass::OpenUI() {
    info->Close();
    // Comes before the season number and the steps are read, so that an ended season is dealt with
    // before either is shown.
    Rules::SeasonEndCheck();
    shownSeason = Utils::NowSeason();
    txtSeasonCnt->text = Format(ToLocalizedString(TextKey::kSeasonNumber), shownSeason);
    RefreshUI();
    // RefreshUI leaves this out, so a claim or new points do not ask the board to focus again.
    board->FocusNextGoal();
}

void PopupSeasonPass::UpdateTime() {
    txtSeasonEndTime->text = Utils::GetLeftTimeString(Timer::GetRemainedSpan(Utils::SeasonEndTime()));
    // The season can change while the window is open. OpenUI stores the new number in shownSeason,
    // so the next tick finds them equal and does not rebuild again.
    if (shownSeason != Utils::NowSeason()) OpenUI();
}

void PopupSeasonPass::RefreshUI() {
    const std::vector<PassStep> steps = Rules::Steps();
    board->Show(steps);
    chest->UpdateChest();
    RefreshGauge();
    buttonBuy->node->SetActive(!Rules::IsPaid());
    goBought->SetActive(Rules::IsPaid());

    const bool claimable = !ClaimableCells(steps).empty();
    buttonAllClaim->node->SetActive(claimable);
    GameHost::SetNotification("SeasonPass/AllClaim", claimable);
}

void PopupSeasonPass::RefreshGauge() {
    const int32_t step = Pass()._obscuredStep, count = SpecDataManager::GetSeasonPassSpecCnt();
    // With 30 steps, step 29 is the last, and from there the gauge measures the chest, whose need
    // is asked for as step 30. Once the chest is full too, nothing is left to gain and the gauge
    // reads Max.
    const bool atChest = step + 1 >= count, finished = atChest && Rules::IsChestFull();
    const int32_t need = Rules::StepNeed(atChest ? count : step);
    // Held to count, so that a step beyond the last does not show a number the board lacks.
    txtMyStep->text = NumberText(std::min(step + 1, count));
    txtNextStep->text = finished ? "Max" : atChest ? "" : NumberText(step + 2);
    txtMyCnt->text = finished ? "Max" : Format("{0:,}/{1:,}", Pass()._obscuredCnt, need);
    sldCul->SetValue(finished ? 1 : Ratio(Pass()._obscuredCnt, need));
    goIconJewelLevel->SetActive(atChest && !finished);
}

void PopupSeasonPass::ShowPointSources() {
    // The index doubles as the source, so the point table must keep the order of eSeasonQuestType.
    // Both lists of texts need an entry for each row, or at() throws.
    for (size_t i = 0; i < Utils::SEASON_PASS_QUEST_POINT.size(); i++) {
        const auto source = eSeasonQuestType(i);
        txtQuestName.at(i)->text = SeasonQuestText(source, source == eSeasonQuestType::Gem ? Rules::kGemsPerGain : 1);
        txtQuestPoint.at(i)->text = Format("+{0:,}", Utils::SEASON_PASS_QUEST_POINT[i]);
    }
    info->Open();
}

void PopupSeasonPass::OnClickCell(const PassCell& cell) {
    // A locked cell leads to the purchase, and a pending one only explains what is lacking. The
    // rest go to Claim as a list of one, the same path as the button for all.
    if (cell.state == PassCellState::Locked) OnClickBuy();
    else if (cell.state == PassCellState::Pending) Announce::Alert(TextKey::kNeedsPassPoints);
    else Claim({cell});
}

void PopupSeasonPass::Claim(std::vector<PassCell> cells) {
    const auto shown = Rules::Claim(std::move(cells));
    // No value ends here without a redraw. An empty list still redraws the board but opens no
    // reward popup.
    if (!shown) return;
    RefreshUI();
    if (shown->empty()) return;
    CellReward::fxGradeChangeLock = true;
    Announce::Reward(eRewardPopupType::Shop, ToLocalizedString(TextKey::kSeasonReward), "", *shown);
}

void PopupSeasonPass::OnClickBuy() {
    // A running special offer replaces the plain window. It returns early, so the event below is
    // logged for the plain window only.
    if (ActionArcadeSystem::IsActiveSpecialPack(SpecialPackageType::SeasonPass))
        return ActionArcadeSystem::OpenSpecialPackage(SpecialPackageType::SeasonPass);
    PopupManager::Open(PopupType::PopupSeasonPassBuy);
    AppEventDataContainer::LogButtonInteractionDetail("open_season_pass_detail", "season_pass", "");
}
