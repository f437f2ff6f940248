// What the VIP levels add to the hero's stats.
#pragma once

#include "rules/StatSystem.h"

class VipStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateVipStats;

    void UpdateValue() override;
};
