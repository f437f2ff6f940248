// What the training adds to the hero's stats.
#pragma once

#include "engine/scene/Resources.h"
#include "rules/StatSystem.h"

class ReinforceStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateEquipInfo;  // a training level changed

    void UpdateValue() override { NotBuilt("training: add to the hero's stats"); }
};
