// The card sets: a banner for each, which unfolds to say what its three levels need and give.
#pragma once

#include "engine/canvas/Widgets.h"

struct MonsterCardSetSpecData;

// One monster of a set, with the most stars that its SSS card has had.
class MonsterCardSetElementPortrait : public Component {
public:
    void SetData(int cardType, int cardLevel);

private:
    Image* imagePortrait{};
    Node *goStarRoot{}, *goLevelZero{};
    Text* nameText{};
    std::vector<Image*> stars;
    SCENE(Component, imagePortrait, goStarRoot, goLevelZero, nameText, stars)
};

class MonsterCardSetLevel : public Component {
public:
    void Show(int level, std::string effect, int cardsThere, bool isNext);

private:
    std::vector<Image*> stars;
    Text *textBuff{}, *textStarCount{};
    Node* goStarWarningIcon{};
    Color completeColor, missingColor, nextColor;
    SCENE(Component, stars, textBuff, textStarCount, goStarWarningIcon, completeColor, missingColor, nextColor)
};

class MonsterCardSetElement : public Component {
public:
    void SetData(const MonsterCardSetSpecData& set);
    void ShowOnlyLevel(int level);
    void Fold(bool folded);
    bool IsFolded() const { return _isSliderFolded; }

    Button* buttonBanner{};

private:
    Text *textTitle{}, *textSummary{};
    std::vector<Image*> imageCurStar;
    std::vector<MonsterCardSetElementPortrait*> cardPortrait;
    std::vector<MonsterCardSetLevel*> levels;
    Node *rootSlider{}, *levelRoot{}, *foldArrow{};
    Panel* imageBG{};
    SCENE(Component, buttonBanner, textTitle, textSummary, imageCurStar, cardPortrait, levels, rootSlider, levelRoot,
          foldArrow, imageBG)

    bool _isSliderFolded = true;
};

class MonsterCardSetUI : public Component {
public:
    void UpdateElements();

private:
    void OnClickBanner(MonsterCardSetElement& pressed);

    MonsterCardSetElement* element{};  // the others are its clones
    SCENE(Component, element)

    std::vector<MonsterCardSetElement*> listElement;
};
