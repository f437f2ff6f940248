// What the relics add to the hero's stats.
#pragma once

#include "rules/StatSystem.h"

class RelicStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateEquipInfo;  // a relic or the weapon in hand changed

    void UpdateValue() override;
    // With that weapon slot in hand; -1: the active one. It stores nothing: a preview must not change the hero.
    Stat GetValue(int weaponIndex) const;
};
