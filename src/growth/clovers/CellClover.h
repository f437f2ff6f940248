// One clover in its window. A press takes a level that is ready, or else lights the clover for an advertisement.
#pragma once

#include "engine/canvas/Widgets.h"

class Particles;

class CellClover : public Component {
public:
    void Init(int32_t ownSlot);

private:
    void RefreshUI();
    void RefreshBuffTime();
    void RefreshGameSpeedBtn();

    void OnClickButton();
    void OnClickGameSpeed(int32_t addIdx);
    void Celebrate();

    Button *button{}, *slower{}, *faster{};
    Text *levelText{}, *statName{}, *statValue{}, *timeText{};
    Image *leaf{}, *timeRing{};
    Slider* expGauge{};
    Node *activeLight{}, *offer{}, *adIcon{}, *levelUpMark{}, *speedButtons{};
    Particles* effect{};
    Color expOn, expOff;
    SCENE(Component, button, slower, faster, levelText, statName, statValue, timeText, leaf, timeRing, expGauge,
          activeLight, offer, adIcon, levelUpMark, speedButtons, effect, expOn, expOff)

    int32_t slot = 0;
};
