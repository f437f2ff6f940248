#pragma once

#include "engine/base/Enum.h"

// The bars at the top of the screen: a wave's kills, a boss's hit points, and the progress of three dungeons.
ENUM(eInGameSliderType, Wave, Boss, Gold, Stone, Relics)
