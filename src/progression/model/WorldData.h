// An area of the world map: the stages up to a region's boss, and what that boss pays.
#pragma once

#include <cstdint>
#include <vector>

#include "data/player/RewardData.h"

struct WaveRewardSpecData;

struct WorldData {
    explicit WorldData(const WaveRewardSpecData& row);

    int32_t id = 0;
    int32_t wave = 0;  // the boss's stage
    int32_t monsterId = 0;
    std::vector<RewardData> rewardDatas;
};
