/*
 * Lets the player pick a level of one dungeon and shows its prize, gear odds and needed power.
 * Opening starts at the dungeon's current level, and a click on a level button stores the choice
 * in Dungeons. Both then go through ShowEntry, which sets the shared dungeon and level, and
 * UpdateView, which redraws from them; that order must be kept.
 */
#include "dungeons/screens/PopupDungeonDetail.h"

#include "core/NumberText.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/spec/FixedTables.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Template.h"
#include "rules/HeroStatSystem.h"
#include "rules/RewardFormulas.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(DungeonButton)
COMPONENT(PopupDungeonDetail)

void DungeonButton::UpdateView(eDungeon dungeon, int level, bool focused) {
    const bool open = Dungeons::IsOpen(dungeon, level);
    label->text = NumberText(level + 1);
    button->style = open ? "normal" : "unaffordable";
    goLock->SetActive(!open);
    goComplete->SetActive(Dungeons::IsCleared(dungeon, level));
    goSelect->SetActive(focused);
    // Only equipment levels that reach the dice start are decorated, and a closed one only while
    // it is selected.
    deco->SetActive(dungeon == eDungeon::Equipment && level >= Utils::EQ_DUNGEON_DICE_START && (open || focused));
}

void PopupDungeonDetail::Created() {
    // The base wires the start, sweep and swept handlers, which this override would otherwise
    // lose.
    DungeonPanel::Created();
    buttonForce->onClick += [this] { OnClickNeedForce(); };
}

void PopupDungeonDetail::Open(eDungeon shown) {
    node->SetActive(true);
    ShowEntry(shown, Dungeons::GetCurrentLevel(shown));
    UpdateView();
}

void PopupDungeonDetail::OnClickDungeonButton(int level) {
    Dungeons::ChooseLevel(dungeon, level);
    ShowEntry(dungeon, level);
    UpdateView();
}

void PopupDungeonDetail::OnClickNeedForce() const {
    // The tip is given only while the hero is short of power, as last found by RefreshForce.
    if (_forceCheck) Announce::Alert("popupDungeon_power_tip");
}

void PopupDungeonDetail::UpdateView() {
    RefreshReward();
    RefreshForce();
    UpdateButtons();
}

void PopupDungeonDetail::UpdateButtons() {
    // There is one cell for each level, so a cell's place in the list is also its level.
    const std::vector<DungeonButton*> buttons = ShowCells(levels, size_t(Dungeons::GetDungeonMaxLevel(dungeon)));
    for (int level = 0; DungeonButton * cell : buttons) {
        cell->UpdateView(dungeon, level, level == selected);
        // Replaces the handler from the last update, and captures the level by value because the
        // counter moves on.
        cell->button->onClick.Set([this, level] { OnClickDungeonButton(level); });
        level++;
    }
    // Centering needs the final positions of the cells, so the layout is forced first.
    LayoutNow(*node);
    // The selected level must lie below the dungeon's maximum, or at() throws.
    strip->Center(*buttons.at(size_t(selected))->node, 0.35);
}

void PopupDungeonDetail::RefreshReward() {
    const DungeonPrize prize = DungeonPrize::Of(dungeon, selected);
    rewardIcon->sprite = prize.icon;
    oddsRoot->SetActive(dungeon == eDungeon::Equipment);
    // Dungeons other than equipment pass 0, which hides the dice left from an earlier view.
    SetAdditionalReward(dungeon == eDungeon::Equipment ? Dungeons::GetDiceCount(selected) : 0);
    if (dungeon == eDungeon::Gold) {
        rewardText->text =
            Format("{0} <color=#FFBD39>{1}</color>", ToLocalizedString(TextKey::kGoldToWin), prize.amount);
    } else if (dungeon == eDungeon::Stone) {
        rewardText->text =
            Format("{0} <color=#ffbcf5>{1}</color>", ToLocalizedString("dungeon_gems_to_win"), prize.amount);
    } else {
        // Whatever is neither gold nor stone is described as gear, with the odds of its grades.
        rewardText->text = Format(ToLocalizedString(TextKey::kGearToWin), prize.amount);
        RefreshEqText();
    }
}

void PopupDungeonDetail::RefreshEqText() {
    const auto odds = Dungeons::GetGradeOdds(selected);
    for (size_t grade = 0; grade < odds.size(); grade++) {
        // The first grade stays visible even at 0%, while the others disappear when they cannot
        // drop.
        gradeRoots.at(grade)->SetActive(grade == 0 || odds[grade] != 0);
        gradeOdds.at(grade)->text = NumberText(odds[grade]) + "%";
    }
}

void PopupDungeonDetail::SetAdditionalReward(int count) {
    diceRoot->SetActive(count > 0);
    diceCount->text = "X" + NumberText(count);
}

void PopupDungeonDetail::RefreshForce() {
    const auto needed = int64_t(Dungeons::GetNeededForce(dungeon, selected));
    const int64_t own = HeroStatSystem::Instance->GetHeroForce();
    // Power equal to the need is enough: with 500 needed, 499 warns and 500 does not. The result
    // is kept for OnClickNeedForce.
    _forceCheck = own < needed;
    forceWarning->SetActive(_forceCheck);
    neededForce->text = Utils::GetThousandCommaText(needed);
    neededForce->color = _forceCheck ? weakColor : enoughColor;
    ownForce->text = Format(ToLocalizedString("dungeon_own_power"), Utils::GetThousandCommaText(own));
}
