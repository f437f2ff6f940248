// What a reward looks like, whatever cell shows it.
#pragma once

#include <string>

#include "engine/drawing/Sprite.h"

struct RewardData;

struct RewardFace {
    static RewardFace Of(const RewardData& reward);

    Sprite icon{};
    std::string name{};  // in the player's language
    Sprite frame{};      // of its grade; none: the cell's own
    Sprite letter{};     // of its grade
    Sprite region{}, element{};
    int stars = 0;
};
