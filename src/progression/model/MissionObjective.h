// What a row of the mission table asks for: a number of the player's, and the target that it must reach.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Notice.h"

struct MissionSpecData;

// A row's `object_key` is "mission_" and one of these names.
ENUM(Objective, enemy_kill, reach_stage, reinforce, returning_count, skill_proficiency, rush, use_skill,
     complete_dungeon, acheive_gold, swap_count, equip_equipment, skill_level, gather_relics, hero_level,
     activate_auto_play)

std::optional<Objective> ObjectiveOf(const MissionSpecData& row);

// The player has sold what it is done with, or used it up for another piece. It then counts as done.
bool IsOutOfReach(const MissionSpecData& row);

// The controls that lead the player to where the objective is done, in their order; none for what comes by fighting.
std::vector<std::string> GetNavigateionKeyList(const MissionSpecData& row);
std::vector<std::string> WayToRush();

struct MissionCounter {
    std::function<int32_t()> value;
    int32_t target = 0;
    Notice<>* changed = nullptr;                            // null: the scene tells, by MissionSystem::Recount
    std::vector<std::pair<std::string, bool>> arguments{};  // of the mission's text; true: localise it

    // With `first`, what counts only during its mission starts from 0. Throws when the row's parameters make no sense.
    static MissionCounter Begin(Objective objective, const MissionSpecData& row, bool first);
};
