/*
 * Draws one area of the world map and lets the player take its chest. SetData binds the cell to an
 * area and sets what is fixed for it, then leaves to UpdateState what changes with progress: the
 * gauges, the boss, the chest and the power warning. The map window calls UpdateState again when
 * it refreshes, and a claim ends with it too. The cell keeps a pointer to its area, so the area
 * must outlive that binding.
 */
#include "progression/map/WorldMapUIElement.h"

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/world/Puppet.h"
#include "progression/model/WorldMap.h"
#include "rules/HeroStatSystem.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(WorldMapUIElement)

using State = WorldArea::State;

void WorldMapUIElement::Created() {
    buttonReward->onClick += [this] { TryGetReward(); };
}

void WorldMapUIElement::SetData(const WorldArea& area, bool last) {
    worldData = &area;
    stageNameText->text = Format("{0}.{1}", area.id, ToLocalizedString(Format("bg_title_{0}", area.monsterId)));
    stageNameText->node->SetActive(!last);
    lastRect->SetActive(last);
    leftSideRect->SetActive(area.from == 0);
    stageText->text = NumberText(area.wave, "N0");
    backgroundImage->sprite = GameResourceManager::GetSprite(Format("world_bg_{0}", area.monsterId));
    bossIcon->sprite = GameResourceManager::GetBossThumIcon(area.monsterId);
    // A cell bound again to the same boss keeps its figure and its running animation.
    if (const std::string figure = GameResourceManager::GetEqBossAsset(area.monsterId);
        !figure.empty() && figure != boss->DataName()) {
        boss->SetData(figure);
        boss->Play("Idle", true);
    }
    BindCells(rewardCell, area.rewardDatas,
              [](CellReward& cell, const RewardData& reward) { cell.Init(reward, true, false, true); });
    UpdateState();
}

// Reads worldData without a check, so SetData must have been called before.
void WorldMapUIElement::UpdateState() {
    const State state = worldData->GetState();
    // The boss is shown in two states: Locked, in the colours for an unknown one, and InProgress,
    // in its own. ChestWaiting puts the reward button up, and Taken leaves the mark without the
    // reward's details.
    const bool unknown = state == State::Locked, bossStands = unknown || state == State::InProgress;
    gauge->SetValue(worldData->Share(PlayerDataManager::GetStage()));
    bestGauge->SetValue(worldData->Share(PlayerDataManager::GetBestStage()));
    for (Node* shown : {boss->node, bossShadow, powerInfoRoot}) shown->SetActive(bossStands);
    boss->color = unknown ? unknownBoss : knownBoss;
    bossIcon->color = unknown ? unknownBossIcon : knownBoss;
    locked->SetActive(unknown);
    buttonReward->node->SetActive(state == State::ChestWaiting);
    taken->SetActive(state == State::Taken);
    rewardInfoRoot->SetActive(state != State::Taken);
    ShowPower();
}

void WorldMapUIElement::ShowPower() {
    // A force equal to the recommended power is enough: 5,000 against 5,000 gives no warning,
    // 4,999 does.
    const bool tooLittle = HeroStatSystem::Instance->GetHeroForce() < worldData->recommendedPower;
    recommendedPowerText->text = NumberText(worldData->recommendedPower, "N0");
    recommendedPowerText->color = tooLittle ? tooLittlePower : enoughPower;
    powerInfoBg->color = tooLittle ? tooLittlePowerBg : enoughPowerBg;
    powerAlert->SetActive(tooLittle);
}

// The fight goes on behind the map: a boss that dies meanwhile pays its reward by itself.
void WorldMapUIElement::TryGetReward() {
    // The state is asked anew at the click, since the button may have been drawn from an older
    // one. The update at the end then brings the cell level in both cases.
    if (worldData->GetState() == State::Taken) Announce::Alert("ui_alert_already_claimed_wave_reward");
    else Announce::Reward(WorldMap::ClaimBossWaveReward(*worldData));
    UpdateState();
}
