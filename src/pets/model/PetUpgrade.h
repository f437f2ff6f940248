// A pet rises one grade by consuming three others of its species and grade.
#pragma once

#include "pets/model/PetTeam.h"

namespace Pets {

inline Notice<> OnUpgrade;  // of one pet, by hand

// The first three that fit; fewer when there are no more, and none at the highest grade.
std::vector<PetPtr> MaterialsFor(const Pet& pet);
bool Upgrade(const PetPtr& pet);

// Raises whatever can rise in the region, from the lowest grade up, and shows the results. The pets of the preset are
// never consumed. False: nothing could rise.
bool AutoUpgrade(int region, int presetId);

}  // namespace Pets
