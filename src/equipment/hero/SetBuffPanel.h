// The set buff in the hero's window: a card with a badge for each bonus, and the panel of all bonuses that it opens.
#pragma once

#include "engine/canvas/Widgets.h"

class PopInPanel;

class SetBuffPanel : public Component {
public:
    void UpdateEquipmentBuffUI(int setGrade);  // 0: no full set

private:
    void Created() override;
    void UpdateDetail(int setGrade);

    Node* badge{};  // of one bonus; the others are its clones, as with step
    Text* summary{};
    PopInPanel* rectBuffDetail{};
    Slider* detailPopupGauge{};
    Node* step{};  // a bonus in that panel
    SCENE(Component, badge, summary, rectBuffDetail, detailPopupGauge, step)
};
