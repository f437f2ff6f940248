// The parts that show one costume wherever it is offered: the templates growth/CostumeIcon and growth/CostumeSetView.
#pragma once

#include <vector>

#include "engine/canvas/Widgets.h"

struct SkinSpecData;

class CostumeIcon : public Component {
public:
    void Init(const SkinSpecData& spec);

private:
    Image *imgIcon{}, *imgBgGrade{}, *imgGradeLetter{};
    SCENE(Component, imgIcon, imgBgGrade, imgGradeLetter)
};

// The bonuses of the costume's set, with those lit that the player has. Hidden for a costume without a set.
class CostumeSetView : public Component {
public:
    void Init(const SkinSpecData* specSkin);

private:
    Text* setTitle{};
    std::vector<Node*> bonuses;
    std::vector<Text*> bonusTitles, bonusTexts;
    Node* uniqueFrame{};
    Color colorTitleOn, colorTitleOff, colorDescOn, colorDescOff;
    SCENE(Component, setTitle, bonuses, bonusTitles, bonusTexts, uniqueFrame, colorTitleOn, colorTitleOff, colorDescOn,
          colorDescOff)
};
