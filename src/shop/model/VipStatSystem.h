// What the VIP levels add to the hero's stats.
#pragma once

#include "engine/scene/Resources.h"
#include "rules/StatSystem.h"

class VipStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateVipStats;

    void UpdateValue() override { NotBuilt("shop: add the VIP levels to the hero's stats"); }
};
