#pragma once

#include "engine/Enum.h"

// The stage modes. `Stone` pays gems; `Relics` is the scroll dungeon.
ENUM(eStageType, Wave, Gold, Eq, Stone, Relics, Tutorial, Master)
