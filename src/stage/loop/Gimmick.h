// A pickup of a boss stage.
#pragma once

#include "engine/scene/Resources.h"

struct Gimmick {
    static constexpr int kTypes = 7;

    // It pops out of the hero after `delay` seconds.
    static void Drop(int /*type*/, double /*delay*/, Vec3 /*place*/) {
        NotBuilt("gimmicks: put a pickup on the field");
    }
};
