// The expedition levels: the stage that each needs, and its chances of the five grades.
#pragma once

#include "engine/canvas/Widgets.h"

struct PetQuestLevelSpecData;

class PetQuestInfoRectUIElement : public Component {
public:
    void SetData(const PetQuestLevelSpecData& level);

private:
    Text *levelText{}, *bestStageText{};
    std::vector<Text*> probabilityTexts;
    Node *blocker{}, *hightlight{};
    SCENE(Component, levelText, bestStageText, probabilityTexts, blocker, hightlight)
};

class PetQuestInfoRect : public Component {
public:
    void Shown() override;
    void TemplateFilled() override;

private:
    PetQuestInfoRectUIElement* levelCell{};  // the others are its clones
    Slider* gaugeCurrent{};
    ScrollView* scrollRect{};
    Node* rightArrow{};
    SCENE(Component, levelCell, gaugeCurrent, scrollRect, rightArrow)
};
