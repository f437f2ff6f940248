// What a rune does, by its id in spec_rune. Ask with `Bonus::Of`.
#pragma once

#include "engine/base/Enum.h"

// clang-format off
ENUM(RuneEffect,
    // Greatsword
    MaelstromHaste = 10,

    // Bow
    SwiftShotHaste = 18,
    VolleyHaste = 21,
    ArrowStormCooldown = 32,

    // Dagger
    NightshadeKeepsPoison = 47,
    NightshadeReset = 48,

    // Staff
    FrostStepHaste = 52
)
// clang-format on
