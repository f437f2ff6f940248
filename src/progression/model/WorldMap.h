// The ladder of stages as a row of areas, and how far the player has come in each.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "data/RewardShowing.h"
#include "progression/model/WorldData.h"

struct WorldArea : WorldData {
    enum class State { Locked, InProgress, ChestWaiting, Taken };

    using WorldData::WorldData;
    State GetState() const;
    double Share(uint64_t stage) const;  // of the area that lies behind this stage, 0 to 1

    int32_t from = 0;  // the boss's stage of the area before
    int64_t recommendedPower = 0;
};

class WorldMap {
public:
    static constexpr std::string_view kRedDot = "main/world_map";

    WorldMap();  // from the tables

    int IndexOf(uint64_t stage) const;  // the last area also stands for the stages beyond it
    int DefaultIndex() const;           // the first area with a chest, else that of the best stage

    static void RefreshRedDot();                                       // lit while a chest waits
    static RewardShowing ClaimBossWaveReward(const WorldData& world);  // pays it, and answers what is to be shown

    std::vector<WorldArea> areas;
};
