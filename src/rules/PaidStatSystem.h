// What bought packages add to the hero's stats while they run.
#pragma once

#include "rules/StatSystem.h"

class PaidStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdatePaidStats;  // a package may have begun or ended

    static constexpr float kGrowUpGold = 100;  // percent points among the hero's other gold bonuses

    void UpdateValue() override;
};
