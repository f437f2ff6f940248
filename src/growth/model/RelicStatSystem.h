// What the relics add to the hero's stats.
#pragma once

#include "engine/scene/Resources.h"
#include "rules/StatSystem.h"

class RelicStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateEquipInfo;  // a relic or the weapon in hand changed

    void UpdateValue() override { NotBuilt("relics: add to the hero's stats"); }
    // With another weapon slot in hand. It stores nothing: looking at a preview must not change the hero.
    Stat GetValue(int /*weaponIndex*/) const { return value; }
};
