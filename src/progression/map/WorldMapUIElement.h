// One area of the world map: its land, its boss or its chest, and the way through it.
#pragma once

#include "engine/canvas/Widgets.h"

class CellReward;
class Puppet;
struct WorldArea;

class WorldMapUIElement : public Component {
public:
    void SetData(const WorldArea& area, bool last);
    void UpdateState();

private:
    void Created() override;
    void ShowPower();
    void TryGetReward();

    Text *stageNameText{}, *stageText{}, *recommendedPowerText{};
    Image *backgroundImage{}, *bossIcon{};
    Puppet* boss{};
    Panel* powerInfoBg{};
    Slider *gauge{}, *bestGauge{};
    Button* buttonReward{};
    CellReward* rewardCell{};  // the others are its clones
    Node *bossShadow{}, *locked{}, *taken{}, *rewardInfoRoot{}, *powerInfoRoot{}, *powerAlert{};
    Node *leftSideRect{}, *lastRect{};  // only in the first area, and only in the last
    Color enoughPower, tooLittlePower, enoughPowerBg, tooLittlePowerBg, knownBoss, unknownBoss, unknownBossIcon;
    SCENE(Component, stageNameText, stageText, recommendedPowerText, backgroundImage, bossIcon, boss, powerInfoBg,
          gauge, bestGauge, buttonReward, rewardCell, bossShadow, locked, taken, rewardInfoRoot, powerInfoRoot,
          powerAlert, leftSideRect, lastRect, enoughPower, tooLittlePower, enoughPowerBg, tooLittlePowerBg, knownBoss,
          unknownBoss, unknownBossIcon)

    const WorldArea* worldData{};
};
