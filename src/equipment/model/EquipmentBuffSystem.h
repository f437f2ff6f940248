// The set buff: with a weapon and all five armour pieces worn, the lowest of their grades unlocks rows of bonuses.
#pragma once

#include "equipment/model/EquipmentRecords.h"
#include "rules/StatSystem.h"

class EquipmentBuffSystem : public StatSystem {
public:
    void UpdateValue() override;  // from the slots of the record
    void UpdateValue(const EquipmentInventory::Slots& slots);

    int Grade = 0;  // 0: no full set
};
