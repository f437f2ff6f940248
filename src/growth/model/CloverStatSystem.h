// What the running clover buffs add to the hero's stats.
#pragma once

#include "engine/scene/Resources.h"
#include "rules/StatSystem.h"

class CloverStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateCloverStats;

    void UpdateValue() override { NotBuilt("clover: add to the hero's stats"); }
};
