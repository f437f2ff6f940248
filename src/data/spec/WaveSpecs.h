// The table rows of the stage ladder: the monsters of each wave and the region bosses.
#pragma once

#include <array>

#include "engine/base/Fields.h"

struct WaveSpecData {  // the row's position is the wave
    int64_t id = 0;
    int64_t wave = 0;
    int64_t hp = 0;
    int64_t atk = 0;
    FIELDS(id, wave, hp, atk)
};

struct WaveRewardSpecData {  // a region boss, on its stage
    int32_t id = 0;
    int32_t wave = 0;
    int32_t monster_id = 0;
    int32_t reward_1 = 0, reward_1_cnt = 0;  // an item type, or a cage above 1000
    int32_t reward_2 = 0, reward_2_cnt = 0;
    int32_t reward_3 = 0, reward_3_cnt = 0;
    int32_t reward_4 = 0, reward_4_cnt = 0;
    int64_t hp = 0;
    int64_t atk = 0;
    int64_t power = 0;  // the hero power it asks for
    FIELDS(id, wave, monster_id, reward_1, reward_1_cnt, reward_2, reward_2_cnt, reward_3, reward_3_cnt, reward_4,
           reward_4_cnt, hp, atk, power)

    std::array<int32_t, 4> GetRewardIdx() const { return {reward_1, reward_2, reward_3, reward_4}; }
    std::array<int32_t, 4> GetRewardCnt() const { return {reward_1_cnt, reward_2_cnt, reward_3_cnt, reward_4_cnt}; }
};
