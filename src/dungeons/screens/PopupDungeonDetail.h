// The panel of the gold, stone and equipment dungeons: a strip of levels, and what the chosen one asks and pays.
#pragma once

#include <vector>

#include "dungeons/screens/DungeonPanel.h"

// A level of the strip, or a floor of the scroll dungeon.
class DungeonButton : public Component {
public:
    void UpdateView(eDungeon dungeon, int level, bool focused);

    Button* button{};
    Text* label{};

private:
    Node *goLock{}, *goComplete{}, *goSelect{}, *deco{};
    SCENE(Component, button, label, goLock, goComplete, goSelect, deco)
};

class PopupDungeonDetail : public DungeonPanel {
public:
    void Open(eDungeon shown);
    void Created() override;

private:
    void OnClickDungeonButton(int level);
    void OnClickNeedForce() const;
    void OnSwept() override { UpdateView(); }
    void UpdateView();
    void UpdateButtons();
    void RefreshReward();
    void RefreshEqText();
    void SetAdditionalReward(int count);
    void RefreshForce();

    ScrollView* strip{};
    DungeonButton* levels{};
    Image* rewardIcon{};
    Text *rewardText{}, *diceCount{}, *neededForce{}, *ownForce{};
    Node *diceRoot{}, *oddsRoot{}, *forceWarning{};
    std::vector<Node*> gradeRoots;  // C, B, A
    std::vector<Text*> gradeOdds;
    Button* buttonForce{};
    Color enoughColor, weakColor;
    SCENE(DungeonPanel, strip, levels, rewardIcon, rewardText, diceCount, neededForce, ownForce, diceRoot, oddsRoot,
          forceWarning, gradeRoots, gradeOdds, buttonForce, enoughColor, weakColor)

    bool _forceCheck = false;  // the hero is weaker than the level asks
};
