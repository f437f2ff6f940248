// Facts about this build of the game.
#pragma once

#include <cstdint>

struct GameConfiguration {
    static constexpr int32_t EQUIPMNET_SERIES = 27;
};
