// The hero on the field.
#pragma once

#include "engine/Resources.h"

class HeroEntity {
public:
    static void RefreshSkinForce() { NotBuilt("battle: dress the hero anew"); }
};
