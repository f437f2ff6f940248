// Counts down the cages that are being purified.
#pragma once

#include "engine/Resources.h"

struct CountDownSystem {
    static void UpdateSystem() { NotBuilt("pets: advance the purification of cages"); }
};
