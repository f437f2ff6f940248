// What the four weapon proficiencies add to the hero's stats.
#pragma once

#include "rules/StatSystem.h"

class WeaponProficiencyStatSystem : public StatSystem {
public:
    void UpdateValue() override;
};
