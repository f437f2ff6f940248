// The table rows of the equipment, its set buff, the transcendence lines and the smithy.
#pragma once

#include "data/spec/WeaponClass.h"
#include "engine/base/Fields.h"

ENUM(eEquipType, None, Weapon, Helmet, Armor, Shoes, Neckless, Rings, End)

// One grade (and star, from grade 6 on) of a series of equipment; the series is its `group`.
struct EquipmentSpecData {
    int id = 0;
    int group = 0;
    std::string key;
    int grade = 0;
    int star = 0;
    int star_up_need_count = 0;
    int max_level = 0;
    int eq_type = 0;
    int eq_class = 0;
    std::string stat_key_1, stat_key_2, stat_key_3, stat_key_4, stat_key_5;
    float stat_value_1 = 0, stat_value_2 = 0, stat_value_3 = 0, stat_value_4 = 0, stat_value_5 = 0;  // at level 1
    float up_value_1 = 0, up_value_2 = 0, up_value_3 = 0, up_value_4 = 0, up_value_5 = 0;            // for each level
    FIELDS(id, group, key, grade, star, star_up_need_count, max_level, eq_type, eq_class, stat_key_1, stat_key_2,
           stat_key_3, stat_key_4, stat_key_5, stat_value_1, stat_value_2, stat_value_3, stat_value_4, stat_value_5,
           up_value_1, up_value_2, up_value_3, up_value_4, up_value_5)
};

struct EquipmentBuffSpecData {
    int id = 0;
    int grade = 0;  // of the set from which the buff holds
    std::string buff_type;
    float buff_value = 0;
    FIELDS(id, grade, buff_type, buff_value)
};

// What a transcendence line of one stat and grade may hold.
struct TranscendenceSpecData {
    int id = 0;
    std::string stat_key;
    int grade = 0;
    float min_stat = 0;
    float max_stat = 0;
    int probability = 0;
    float min_unit = 0;  // the step of the rolled value; from 1 on: whole numbers

    FIELDS(id, stat_key, grade, min_stat, max_stat, probability, min_unit)
};

// The weights of the line grades for an item with this many stars.
struct TranscendenceRateSpecData {
    int id = 0;
    int star = 0;
    int grade_1 = 0, grade_2 = 0, grade_3 = 0, grade_4 = 0, grade_5 = 0, grade_6 = 0;

    FIELDS(id, star, grade_1, grade_2, grade_3, grade_4, grade_5, grade_6)
};

// One step of the smithy's ladder for a kind of equipment.
struct SmithySpecData {
    int id = 0;
    int eq_type = 0;
    int eq_class = 0;
    int level = 0;
    std::string stat_key;
    float stat_value = 0;
    uint64_t need_scroll = 0;

    int GetLevel() const { return level; }
    float GetStatValue() const { return stat_value; }

    FIELDS(id, eq_type, eq_class, level, stat_key, stat_value, need_scroll)
};
