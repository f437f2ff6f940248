// Reports how far the player has come, once for each step of the early stages.
#pragma once

#include <cstdint>

#include "engine/scene/Resources.h"

struct ZTNetwork {
    inline static bool authFinished = false;  // the sign-in has succeeded

    static void StepCheck(int32_t) { NotBuilt("analytics: report the step of a cleared stage"); }
};
