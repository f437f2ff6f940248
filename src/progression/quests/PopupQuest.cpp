#include "progression/quests/PopupQuest.h"

#include <algorithm>
#include <array>

#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "progression/model/ProgressionRecords.h"
#include "progression/model/QuestSystem.h"
#include "stage/hud/RushButton.h"
#include "ui/frame/BottomBar.h"
#include "ui/frame/GameUIManager.h"
#include "ui/rewards/CellReward.h"
#include "ui/stack/NotificationUI.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupQuest)
COMPONENT(QuestElementRoot)
COMPONENT(QuestElementUI)

namespace {

constexpr std::array kSegmentEnds{0.37, 0.68, 1.0};  // of the bar; the template puts the goals there

double BarShare(const QuestSystem::Quests& goals) {
    double share = 0, start = 0, below = 0;
    for (size_t i = 0; i < std::min(goals.size(), kSegmentEnds.size()); i++) {
        const double length = std::max(goals[i]->TargetValue() - below, 1.0);
        share += (kSegmentEnds[i] - start) * std::clamp((goals[i]->currentValue - below) / length, 0.0, 1.0);
        start = kSegmentEnds[i];
        below = goals[i]->TargetValue();
    }
    return share;
}

std::string WeekText(TimeSpan left) {
    return Format("{0}d {1:D2}h {2:D2}m", left.Days(), left.Hours(), left.Minutes());
}

// What leads to where a quest of this type is done; empty: nothing does.
std::function<void()> WayTo(const std::string& type) {
    const auto tab = [](BottomBar::Tab which) { return [which] { BottomBar::OnClickBtn(which); }; };
    if (type == "reinforce_count") return [] { PopupManager::Open(PopupType::Reinforce); };
    if (type == "returning_count") return [] { PopupManager::Open(PopupType::Rebirth); };
    if (type == "rush_count") return RushButton::LeadThere;
    if (type == "dungeon_enter_count") return tab(BottomBar::kDungeon);
    if (type == "equipment_acquisition_count") return tab(BottomBar::kShop);
    if (type == "purification_count") return tab(BottomBar::kPet);
    if (type == "enemy_kill_count" || type == "boss_kill_count")
        return [alert = type + "_alert"] { GameUIManager::ShowAlert(alert); };
    return nullptr;
}

}  // namespace

// ---- The window

void PopupQuest::Created() {
    selectGroup->OnEventChangeIndex += [this] { UpdateView(); };
    QuestSystem::OnRenewed.Add(this, [this] { UpdateView(); });
    Quest::OnCompleteQuest.Add(this, [this] { UpdateView(); });
}

void PopupQuest::OnOpened() {
    PopupModel::OnOpened();
    ShowDailyTab();
}

void PopupQuest::ShowDailyTab() { selectGroup->ForceMove(1); }

void PopupQuest::UpdateView() {
    if (IsOpened()) roots.at(size_t(selectGroup->CurrentSelectedTabIndex) - 1)->UpdateView();
}

// ---- A tab

void QuestElementRoot::Created() {
    _buttonAllClaim->onClick += [this] { QuestSystem::ClaimAll(group); };
    if (group == eQuestGroup::Daily) ShowCountdown(remainedTimeText, QuestSystem::Tomorrow, Utils::GetUnitsText);
    else ShowCountdown(remainedTimeText, QuestSystem::NextWeek, WeekText);
    // The fight goes on behind the window, and may finish a quest.
    TickWhileShown(node, [this] { _buttonAllClaim->node->SetActive(QuestSystem::IsAnyClaimable(group)); });
}

void QuestElementRoot::UpdateView() {
    QuestSystem::ReconcileGoals(group);
    BindCells(questElementUI, QuestSystem::Regular(group), [](auto& cell, auto& quest) { cell.SetQuest(quest); });
    const QuestSystem::Quests goals = QuestSystem::Goals(group);
    for (size_t i = 0; i < filteredQuestElementUIs.size(); i++) {
        filteredQuestElementUIs[i]->node->SetActive(i < goals.size());
        if (i < goals.size()) filteredQuestElementUIs[i]->SetQuest(goals[i]);
    }
    progressBar->SetValue(BarShare(goals));
    _buttonAllClaim->node->SetActive(QuestSystem::IsAnyClaimable(group));
}

// ---- A quest

void QuestElementUI::Created() {
    // The claim binds all cells anew, this one too.
    buttonClaim->onClick += [this] { std::shared_ptr(BindedData)->ProcessReward(); };
    if (buttonNavigate) buttonNavigate->onClick += [this] { OnClickNavigate(); };
    if (buttonRewardCell) buttonRewardCell->onClick += [this] { OnClickCell(); };
}

void QuestElementUI::SetQuest(std::shared_ptr<Quest> quest) {
    if (BindedData) BindedData->OnUpdateValue.Remove(this);
    BindedData = std::move(quest);
    BindedData->OnUpdateValue.Add(this, [this] { UpdateView(); });

    const QuestSpecData& row = *BindedData->Spec();
    if (title) title->text = Format(ToLocalizedString(row.quest_type), NumberText(row.target, "N0"));
    cellReward->node->SetActive(!row.reward_type.empty());
    cellReward->Init(QuestSystem::GetRewardData(row), false, false, true);
    noti->SetKey(BindedData->NotiKey());
    noti->RegisterEvent();
    UpdateView();
}

void QuestElementUI::UpdateView() {
    const Quest& quest = *BindedData;
    const int32_t target = quest.TargetValue();
    const bool claimed = quest.IsCompleted(), counting = !claimed && !quest.IsClaimable();
    buttonClaim->node->SetActive(quest.IsClaimable());
    completedIcon->SetActive(claimed);
    if (buttonDisabled) buttonDisabled->SetActive(claimed);
    if (buttonNavigate) buttonNavigate->node->SetActive(counting);
    if (buttonRewardCell) buttonRewardCell->node->SetActive(counting);
    if (lockedIcon) lockedIcon->SetActive(counting);
    if (gauge) gauge->SetValue(quest.Proportion());
    if (progress) progress->text = Format("{0:,}/{1:,}", std::min(quest.currentValue, target), target);
    if (!progressOnlyTarget) return;
    progressOnlyTarget->text = NumberText(target, "N0");
    progressOnlyTarget->color = quest.currentValue < target ? colorBelowTarget : colorAtTarget;
}

void QuestElementUI::OnClickCell() {
    const QuestSpecData& row = *BindedData->Spec();
    GameUIManager::ShowAlert(Format(ToLocalizedString(row.quest_type + "_alert"), row.target), false);
}

void QuestElementUI::OnClickNavigate() {
    auto* window = node->GetAbove<PopupQuest>();
    const std::string& type = BindedData->Spec()->quest_type;
    if (type == "daily_quest_complete_count") return window->ShowDailyTab();
    const auto go = WayTo(type);
    if (!go) return;
    window->Close();
    // A tab's window may lie below: it covers the HUD, and its own tab would close it.
    if (PopupModel* below = PopupManager::LastOpened()) below->Close();
    go();
}
