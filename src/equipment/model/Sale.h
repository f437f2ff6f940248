// Turning unwanted equipment into gold.
#pragma once

#include "equipment/model/Bag.h"

namespace Equipment {

int SalePrice(const Items& items);
// Pays each piece once, and passes over what is gone, SSS or listed by a preset. False: nothing was chosen.
bool Sell(const Items& items);

}  // namespace Equipment
