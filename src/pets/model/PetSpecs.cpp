/*
 * Works out a cage's time and pet count from its row and the hero's cached bonus.
 */
#include "pets/model/PetSpecs.h"

#include <algorithm>

#include "data/Stat.h"
#include "rules/Bonus.h"

int CageSpecData::GetTime() const {
    // The factor stops at 0.1, so a bonus of 95 still leaves 360 of 3600 seconds.
    return Truncate<int>(float(time) * std::max(0.1f, 1 - 0.01f * Bonus::Cached().pet_cage_speed));
}

int CageSpecData::GetRerwardCnt(bool realData) const {
    const bool isFixed = id >= 2001 && id <= 2004;
    return reward_count + (realData && !isFixed ? Truncate<int>(Bonus::Cached().pet_cage_add_cnt) : 0);
}
