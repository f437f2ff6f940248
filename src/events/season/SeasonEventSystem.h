// Counts what the player does towards the quests of the season event.
#pragma once

#include <cstdint>

#include "engine/Notice.h"

class SeasonEventSystem {
public:
    // Raised where it happens, with the amount to add.
    inline static Notice<int32_t> OnNormalMonsterKillCountAdded, OnBossMonsterKillCountAdded;
};
