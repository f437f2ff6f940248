// What the mastery tree adds to the hero's stats.
#pragma once

#include "engine/scene/Resources.h"
#include "rules/StatSystem.h"

class MasteryStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateEquipInfo;  // a node changed

    void UpdateValue() override { NotBuilt("mastery: add to the hero's stats"); }
};
