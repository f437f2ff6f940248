// What the worn equipment and the smithy add to the hero's stats. Of the two weapons only the one in hand counts.
// Whatever slots are given, the weapons are those of the player's record.
#pragma once

#include "equipment/model/EquipmentRecords.h"
#include "rules/StatSystem.h"

class EquipmentStatSystem : public StatSystem {
public:
    using Slots = EquipmentInventory::Slots;

    void UpdateValue() override;  // from the slots of the record
    void UpdateValue(const Slots& slots);

    Stat GetValue(int weaponIndex, const Slots& slots) const;  // with this weapon in hand; throws unless 0 or 1
    Stat GetTotalValue(const Slots& slots) const;              // with both weapons
};
