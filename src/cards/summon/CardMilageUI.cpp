/*
 * Shows the progress towards the next summoning bonus, and a list with the rewards of each level.
 * The gauge redraws when shown and whenever the player's mileage notice fires; it supplies its
 * numbers and the claim to the base class MilageUI. Both gauge and list draw a level through the
 * same element, which hides itself when that level has no rewards.
 */
#include "cards/summon/CardMilageUI.h"

#include "cards/model/CardSummon.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(MonsterCardMileageRewardElement)
COMPONENT(MonsterCardMileageRewardUI)
COMPONENT(CardMilageUI)

using Player = PlayerDataManager;

void MonsterCardMileageRewardElement::SetData(int level) {
    const auto rows = Cards::MileageRewardsOf(level);
    node->SetActive(!rows.empty());
    if (rows.empty()) return;
    mileageLevelText->text = NumberText(level);
    // Levels up to the one reached are ticked: at level 4, elements 1 to 4 are.
    checkedRect->SetActive(Player::GetMonsterCardMileageLevel() >= level);
    cellRewardRandom->SetActive(rows.front().IsRandomCard());
    // The first row decides how the whole level is shown; if it is a fixed reward, only that row
    // is drawn.
    if (!rows.front().IsRandomCard()) return cellReward->Init(rows.front().ParseReward());

    std::vector<int> grades;
    for (const MonsterCardMilageReward& row : rows)
        if (row.IsRandomCard()) grades.push_back(row.rewardId);
    // The list cannot be empty here, as the first row is a random card. Grades 3, 5 and 4 give the
    // icons for 3 and 5; a single grade leaves the second icon hidden below.
    const auto [lowest, highest] = std::ranges::minmax(grades);
    cellReward->node->SetActive(false);
    lowestGrade->sprite = GameResourceManager::GetGradeAlfabatIcon(lowest);
    highestGrade->sprite = GameResourceManager::GetGradeAlfabatIcon(highest);
    highestGrade->node->SetActive(highest != lowest);
}

void MonsterCardMileageRewardUI::Shown() {
    if (!Player::Instance) return;
    // The text names the mileage of three packs, so at() needs at least three to exist.
    const auto packs = CardOptions::Packs();
    monsterCardMileageDesc->text = Format(ToLocalizedString("ui_monstercard_mileage_desc_6"), packs.at(0).mileage,
                                          packs.at(1).mileage, packs.at(2).mileage);
    for (int level = 1; auto* each : ShowCells(element, size_t(Cards::GetMaxLevel()))) each->SetData(level++);
}

// ---- The gauge

void CardMilageUI::Created() {
    MilageUI::Created();
    Player::OnUpdateMonsterCardMileage.Add(this, [this] { UpdateView(); });
    mileageInfoButton->onClick += [this] { rewardUI->Open(); };
}

void CardMilageUI::Shown() {
    // The window can be shown before there is any player data to read.
    if (Player::Instance) UpdateView();
}

void CardMilageUI::UpdateView() {
    MilageUI::UpdateView();
    const int level = Player::GetMonsterCardMileageLevel();
    const bool atTop = level >= Cards::GetMaxLevel();
    // The gauge is about the level after the one reached. Past the top there is none, so the label
    // says MAX instead of a number.
    mileageRewardElement->SetData(level + 1);
    mileageLevelText->text = atTop ? "MAX" : NumberText(level + 1);
    goMaxReward->SetActive(atTop);
}

float CardMilageUI::Current() const { return float(Player::GetMonsterCardMileage()); }

float CardMilageUI::Target() const { return float(Cards::MileageTarget()); }

bool CardMilageUI::IsRewardable() const { return Cards::CanClaimMileage(); }

void CardMilageUI::ProcessReward() {
    // The lock has to be up before the claim runs. A failed claim takes it down again at once;
    // after a success it stays up here.
    CellReward::fxGradeChangeLock = true;
    if (Cards::ClaimMileage()) ZTSound::PlaySingleSound("sfx_item_spawn");
    else CellReward::fxGradeChangeLock = false;
}
