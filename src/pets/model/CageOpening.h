// The pets that come out of cages.
#pragma once

#include <vector>

#include "data/player/RewardData.h"
#include "engine/scene/Resources.h"

namespace Utils {

// Drawn, but not granted.
inline std::vector<RewardData> PetBoxOpenResultPets(int32_t /*cageId*/, int32_t /*count*/) {
    NotBuilt("pets: open a cage");
    return {};
}

}  // namespace Utils
