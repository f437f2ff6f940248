#pragma once

#include <string>

#include "engine/base/Enum.h"

// The stage modes. `Stone` pays gems; `Relics` is the scroll dungeon.
ENUM(eStageType, Wave, Gold, Eq, Stone, Relics, Tutorial, Master)

// A dungeon's name and its level, counted from 1; else the word "Stage" and the number of the player's.
std::string StageName(eStageType type);
std::string StageNumber(eStageType type, int level);
std::string StageTitle(eStageType type, int level);  // both
bool HasFloors(eStageType type);                     // in place of levels
