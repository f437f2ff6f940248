#include "progression/map/PopupWorldMap.h"

#include "core/GameEventManager.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/Rewards.h"
#include "engine/canvas/Layout.h"
#include "rules/HeroStatSystem.h"
#include "stage/loop/WaveDungeon.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/HeroPreview.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupWorldMap)
COMPONENT(WorldMapUIElement)

namespace {

using Player = PlayerDataManager;
using State = WorldArea::State;

int64_t HeroForce() { return HeroStatSystem::Instance ? HeroStatSystem::Instance->GetHeroForce() : 0; }

void TryGetReward(const WorldArea& area) {
    if (area.GetState() == State::Taken) return Announce::Alert("ui_alert_already_claimed_wave_reward");
    if (Utils::CheckBagRoom(area.rewardDatas)) WaveDungeon::ClaimBossWaveReward(area);
}

}  // namespace

// ---- The window

void PopupWorldMap::Created() {
    map.emplace();
    list->count = [this] { return int(map->areas.size()); };
    list->bind = [this](Node& cell, int index) { cell.Get<WorldMapUIElement>()->SetData(*map, index); };
    quickButtonPlayer->onClick += [this] { ScrollTo(Player::GetStage()); };
    quickButtonBest->onClick += [this] { ScrollTo(Player::GetBestStage()); };
    GameEventManager::RegisterEventHandler(GameEventManager::WaveEvent::WaveStart, this, [this](auto&) {
        if (IsOpened()) UpdateView();
    });
}

void PopupWorldMap::OnOpened() {
    PopupModel::OnOpened();
    LayoutNow(*node);
    list->Reload();
    UpdateView();
    list->ShowItem(map->DefaultIndex());
}

void PopupWorldMap::UpdateView() {
    currentWaveText->text = NumberText(Player::GetStage(), "N0");
    bestWaveText->text = NumberText(Player::GetBestStage(), "N0");
    heroForceText->text = NumberText(HeroForce(), "N0");
    list->Refresh();
}

void PopupWorldMap::ScrollTo(uint64_t stage) { list->ShowItem(map->IndexOf(stage), 0.2); }

// ---- An area

void WorldMapUIElement::SetData(const WorldMap& map, int index) {
    const WorldArea& area = map.areas.at(size_t(index));
    const State state = area.GetState();
    const bool bossStands = state == State::Locked || state == State::InProgress;
    const bool last = &area == &map.areas.back();
    stageNameText->text =
        last ? "" : Format("{0}.{1}", area.id, ToLocalizedString(Format("bg_title_{0}", area.monsterId)));
    stageText->text = Format(ToLocalizedString("stage_numbered"), NumberText(area.wave, "N0"));
    boss->sprite = GameResourceManager::GetBossUISprite(area.monsterId);
    boss->color = state == State::Locked ? unknownBoss : knownBoss;
    boss->node->SetActive(state != State::ChestWaiting);
    locked->SetActive(state == State::Locked);
    taken->SetActive(state == State::Taken);

    powerInfoRoot->SetActive(bossStands);
    recommendedPowerText->text = NumberText(area.recommendedPower, "N0");
    recommendedPowerText->color = HeroForce() < area.recommendedPower ? tooLittlePower : enoughPower;

    rewardInfoRoot->SetActive(state != State::Taken);
    BindCells(rewardCell, area.rewardDatas, [](CellReward& cell, const RewardData& reward) { cell.Init(reward); });
    buttonReward->node->SetActive(state == State::ChestWaiting);
    buttonReward->onClick.Set([this, &map, &area, index] {
        TryGetReward(area);
        SetData(map, index);
    });
    ShowProgress(area, map.IndexOf(Player::GetStage()) == index, map.IndexOf(Player::GetBestStage()) == index);
}

// The markers stand at the ends of the gauges' fills. In one area, the hero's marker tells both stages.
void WorldMapUIElement::ShowProgress(const WorldArea& area, bool holdsCurrent, bool holdsBest) {
    constexpr double kWayLength = 400;  // of the gauges in the template
    const uint64_t stage = Player::GetStage(), best = Player::GetBestStage();
    gauge->SetValue(area.Share(stage));
    bestGauge->SetValue(area.Share(best));
    markerCurrent->SetActive(holdsCurrent);
    markerBest->SetActive(holdsBest && !holdsCurrent);
    markerCurrent->position.x = kWayLength * area.Share(stage);
    markerBest->position.x = kWayLength * area.Share(best);
    markerCurrentWaveText->text = holdsBest && stage < best ? Format("{0}/{1}", stage, best) : NumberText(stage);
    markerBestWaveText->text = NumberText(best);
    const auto weapon = Player::Weapon1() ? Player::Weapon1() : Player::Weapon2();
    if (holdsCurrent) hero->ShowOwn(weapon ? weapon->weaponClass : eWeaponClass(1), "Move");
}
