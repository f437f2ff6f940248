// The card of a relic: in the player's list, in the collection book and in the reward window.
#pragma once

#include "engine/canvas/Input.h"
#include "engine/scene/Scene.h"

class CurrencyButton;
class Image;
class Text;
struct RelicData;
struct RelicsSpecData;

class CellRelic : public Component {
public:
    void Init(const RelicsSpecData& relicsSpec, const RelicData* relicData);  // null: not owned
    int RelicId() const { return relicId; }
    void PlayLevelUp();

    ControlNotice<> onLevelUp;  // again and again while the button is held

    void TemplateFilled() override;

private:
    Image *imgBg{}, *imgIcon{}, *imgGrade{};
    Text *txtName{}, *txtLevel{};
    std::vector<Text*> txtEffects;           // two
    Optional<CurrencyButton> levelUpButton;  // only the list has one
    Optional<Node> goMaxLevel, goNotOwned;
    SCENE(Component, imgBg, imgIcon, imgGrade, txtName, txtLevel, txtEffects, levelUpButton, goMaxLevel, goNotOwned)

    int relicId = 0;
};
