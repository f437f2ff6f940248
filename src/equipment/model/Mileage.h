// The bonus piece that the points of the shop's equipment draws earn.
#pragma once

#include "data/player/RewardData.h"

namespace Equipment {

int MileageTarget();
bool CanClaimMileage();
// Grants an S or SS piece, the first time always SS, and answers what to show. None: nothing has changed.
std::vector<RewardData> ClaimMileage();

}  // namespace Equipment
