// Table rows of skills and runes.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Fields.h"

struct SkillSpecData {  // ids 1 to 16, and 17 to 32 for their card variants: the skill's type + 1
    int32_t id = 0;
    std::string key;  // text of the name; with "_desc" that of the description
    int32_t weapon_class = 0;
    int32_t type = 0;
    int32_t need_level = 0;
    float damage = 0, up_damage = 0;  // percent at level 1, and for each further level
    float cool_time = 0;              // seconds
    float value_1 = 0, value_2 = 0, value_3 = 0;
    FIELDS(id, key, weapon_class, type, need_level, damage, up_damage, cool_time, value_1, value_2, value_3)
};

struct RuneSpecData {  // eight for each skill, in the order in which they unlock
    int32_t id = 0;
    std::string key;
    int32_t skill_id = 0;  // 1 to 16
    int32_t icon_id = 0;
    float value_1 = 0, value_2 = 0;
    FIELDS(id, key, skill_id, icon_id, value_1, value_2)
};
