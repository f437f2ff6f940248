// A row of rewards that scrolls, with an arrow while more follows: the template shop/RewardStrip.
#pragma once

#include "data/player/RewardData.h"
#include "engine/canvas/Widgets.h"

class CellReward;

class RewardStrip : public Component {
public:
    void Show(const std::vector<RewardData>& rewards);

private:
    void AfterFrame() override;

    ScrollView* scroll{};
    CellReward* cell{};
    Node* goArrow{};
    SCENE(Component, scroll, cell, goArrow)
};
