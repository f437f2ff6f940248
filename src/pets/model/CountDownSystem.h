// Counts down the cages that are being purified.
#pragma once

#include "engine/scene/Resources.h"

struct CountDownSystem {
    static void UpdateSystem() { NotBuilt("pets: advance the purification of cages"); }
};
