// What the running clover buffs add to the hero's stats.
#pragma once

#include "rules/StatSystem.h"

class CloverStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateCloverStats;

    void UpdateValue() override;
};
