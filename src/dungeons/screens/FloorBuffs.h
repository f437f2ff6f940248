// The three buffs of a scroll dungeon's floor and the two weapon classes that earn them: in its panel, and in the
// fight.
#pragma once

#include <vector>

#include "engine/canvas/Widgets.h"

struct EnhanceDungeonData;

class FloorBuffs : public Component {
public:
    void Show(const EnhanceDungeonData& floor);  // locked when the hero wears neither class
    void SetLocked(bool locked);

private:
    std::vector<Text*> txtStats;
    std::vector<Image*> weapons;
    std::vector<Node*> goCheck;
    Node* goLock{};
    std::vector<Sprite> weaponSprites;  // by class
    Color activeColor, lockedColor;
    SCENE(Component, txtStats, weapons, goCheck, goLock, weaponSprites, activeColor, lockedColor)
};
