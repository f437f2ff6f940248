// What the pets add to the hero's power. They are no part of the stat with which the hero fights.
#pragma once

#include "engine/scene/Resources.h"
#include "rules/StatSystem.h"

class PetStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdatePetStats;  // the pets on the field changed

    void UpdateValue() override { NotBuilt("pets: add to the hero's power"); }
};
