// The set buff in the hero's window: a card with a pip for each grade, and the panel of all bonuses that it opens.
#pragma once

#include "engine/canvas/Widgets.h"

class PopInPanel;

class SetBuffPanel : public Component {
public:
    void UpdateEquipmentBuffUI(int setGrade);  // 0: no full set
    void CloseGradeDetail();

private:
    void Created() override;
    void UpdateDetail(int setGrade);

    std::vector<Image*> gradeIcons;
    Text* summary{};
    PopInPanel* rectBuffDetail{};
    Slider* detailPopupGauge{};
    Node* step{};  // one bonus; the others are its clones
    SCENE(Component, gradeIcons, summary, rectBuffDetail, detailPopupGauge, step)
};
