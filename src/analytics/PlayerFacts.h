// The parameters that describe the player at this moment. An event may come before there is a record: then numbers are
// 0, and what the player would own is left out.
#pragma once

#include "analytics/Parameters.h"
#include "data/spec/WeaponClass.h"

namespace PlayerFacts {

using Analytics::Parameters;

Parameters Older();      // the common parameters of the older catalogue
Parameters Newer();      // of the newer one
Parameters Brand();      // of the platform brand's events
Parameters Stats();      // of the hero
Parameters Equipment();  // what the hero wears
int64_t Power();
eWeaponClass MasterWeapon();  // of the master dungeon that is being played

}  // namespace PlayerFacts
