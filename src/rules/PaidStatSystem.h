// What bought packages add to the hero's stats while they run.
#pragma once

#include "rules/StatSystem.h"

class PaidStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdatePaidStats;  // a package may have begun or ended

    void UpdateValue() override;
};
