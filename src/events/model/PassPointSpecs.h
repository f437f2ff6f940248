// What the pass points of a season event are given for. The names are the `quest_type` of its table.
#pragma once

#include "engine/base/Enum.h"

ENUM(SeasonEventPassPointType, None, reinforce_count, enemy_kill_count, boss_kill_count, returning_count,
     dungeon_enter_count, dungeon_clear_count, rush_count, equipment_acquisition_count, purification_count,
     daily_quest_complete_count, weekly_quest_complete_count, stage_clear_count)
