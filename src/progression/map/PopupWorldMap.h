// The world map: a strip of areas, each with its boss, its rewards and the player's way through it.
#pragma once

#include <optional>

#include "progression/model/WorldMap.h"
#include "ui/stack/PopupModel.h"

class CellReward;
class HeroPreview;

class WorldMapUIElement : public Component {
public:
    void SetData(const WorldMap& map, int index);

private:
    void ShowProgress(const WorldArea& area, bool holdsCurrent, bool holdsBest);

    Text *stageNameText{}, *stageText{}, *recommendedPowerText{}, *markerCurrentWaveText{}, *markerBestWaveText{};
    Image* boss{};
    Slider *gauge{}, *bestGauge{};
    Button* buttonReward{};
    CellReward* rewardCell{};  // the others are its clones
    HeroPreview* hero{};
    Node *locked{}, *taken{}, *rewardInfoRoot{}, *powerInfoRoot{}, *markerCurrent{}, *markerBest{};
    Color enoughPower, tooLittlePower, unknownBoss, knownBoss;
    SCENE(Component, stageNameText, stageText, recommendedPowerText, markerCurrentWaveText, markerBestWaveText, boss,
          gauge, bestGauge, buttonReward, rewardCell, hero, locked, taken, rewardInfoRoot, powerInfoRoot, markerCurrent,
          markerBest, enoughPower, tooLittlePower, unknownBoss, knownBoss)
};

class PopupWorldMap : public PopupModel {
private:
    void Created() override;
    void OnOpened() override;
    void UpdateView();
    void ScrollTo(uint64_t stage);

    RecyclingList* list{};
    Button *quickButtonPlayer{}, *quickButtonBest{};
    Text *currentWaveText{}, *bestWaveText{}, *heroForceText{};
    SCENE(PopupModel, list, quickButtonPlayer, quickButtonBest, currentWaveText, bestWaveText, heroForceText)

    std::optional<WorldMap> map;
};
