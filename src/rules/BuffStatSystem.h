// What the timed buffs of the battle add to the hero's stats.
#pragma once

#include "rules/StatSystem.h"

class BuffStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateBuffStats;  // the battle raises it when a buff of the hero comes or goes

    void UpdateValue() override;
};
