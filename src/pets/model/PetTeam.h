// The pets of a preset, and the order in which the collection is listed beside them. Slots count from 1.
#pragma once

#include <memory>
#include <vector>

#include "pets/model/PetRecords.h"

namespace Pets {

using PetPtr = std::shared_ptr<Pet>;
inline constexpr int kAllRegions = 0;

// Those of the preset first, in its order; then by grade from the highest, then by species.
std::vector<PetPtr> Listed(int region, int presetId);
PetPtr InSlot(int presetId, int slot);  // empty: nobody

// These tell the player what happened, and the fight follows at once.
bool Equip(Pet& pet, int slot, int presetId);  // false: one of its species is in the preset
void UnEquip(Pet& pet, int presetId);
void ChangePreset(int presetId);

void RefreshField();  // the pets beside the hero are those of the record again

}  // namespace Pets
