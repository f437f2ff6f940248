// What the four weapon proficiencies add to the hero's stats.
#pragma once

#include "engine/scene/Resources.h"
#include "rules/StatSystem.h"

class WeaponProficiencyStatSystem : public StatSystem {
public:
    void UpdateValue() override { NotBuilt("skills: add the weapon proficiencies to the hero's stats"); }
};
