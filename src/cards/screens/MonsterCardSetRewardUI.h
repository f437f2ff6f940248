// The banner of a card set that has reached a level, in the reward window.
#pragma once

#include "data/RewardShowing.h"
#include "engine/scene/Resources.h"

struct MonsterCardSetSpecData;

struct MonsterCardSetRewardUI {
    static RewardExtra PanelOf(const MonsterCardSetSpecData&, int /*level*/) {
        NotBuilt("cards: fill the banner of a set that was reached");
        return {};
    }
};
