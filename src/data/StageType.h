#pragma once

#include <string>

#include "engine/base/Enum.h"

// The stage modes. `Stone` pays gems; `Relics` is the scroll dungeon.
ENUM(eStageType, Wave, Gold, Eq, Stone, Relics, Tutorial, Master)

// A dungeon's name with its level, counted from 1; else the number of the player's stage.
std::string StageTitle(eStageType type, int level);
