// What the pets add to the hero's power. They are no part of the stat with which the hero fights.
#pragma once

#include "rules/StatSystem.h"

class PetStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdatePetStats;  // the pets on the field changed, or there is another SSS pet

    static Stat EquippedAbilities();  // summed over the pets of the current preset

    void UpdateValue() override;
};
