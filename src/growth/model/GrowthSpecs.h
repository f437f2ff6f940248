// The table rows of the hero's collections: relics, clovers, skins, titles and the mastery tree.
#pragma once

#include "engine/base/Fields.h"

struct RelicsSpecData {
    int id = 0;
    int stats_1 = 0;  // effect ids; 0: none
    float n_value_1 = 0;
    float up_value_1 = 0;
    int stats_2 = 0;
    float n_value_2 = 0;
    float up_value_2 = 0;
    int grade = 0;
    int need_stone = 0;
    int max_level = 0;
    FIELDS(id, stats_1, n_value_1, up_value_1, stats_2, n_value_2, up_value_2, grade, need_stone, max_level)
};

struct CloverSpecData {
    int id = 0;
    int slot = 0;  // from 1
    int lv = 0;
    int need_exp = 0;
    std::string stat_key;
    float stat_value = 0;
    FIELDS(id, slot, lv, need_exp, stat_key, stat_value)
};

struct SkinSpecData {
    int id = 0;
    int set_id = 0;
    std::string key;
    int group = 0;
    int type = 0;  // the costume part, 1 to 3
    int weapon_type = 0;
    int grad = 0;
    int spine_skin_name = 0;
    int discount_condition = 0;
    int condition_value = 0;
    std::string stat_key_1;
    float stat_value_1 = 0;
    std::string stat_key_2;
    float stat_value_2 = 0;
    std::string price_type;
    int price_value = 0;
    std::string stat_key_3;
    int stat_3_set_id = 0;
    float stat_value_3 = 0;

    std::vector<const SkinSpecData*> GetSetSpecList() const;  // the skins whose set carries the third effect

    FIELDS(id, set_id, key, group, type, weapon_type, grad, spine_skin_name, discount_condition, condition_value,
           stat_key_1, stat_value_1, stat_key_2, stat_value_2, price_type, price_value, stat_key_3, stat_3_set_id,
           stat_value_3)
};

struct TitleSpecData {
    int id = 0;
    std::string key;
    int weapon_class = 0;
    int dungeon_level = 0;
    int recommended_skill_level = 0;
    int64_t recommended_hero_power = 0;
    std::string stat_key_1;
    std::string stat_value_1;
    FIELDS(id, key, weapon_class, dungeon_level, recommended_skill_level, recommended_hero_power, stat_key_1,
           stat_value_1)
};

struct MarsterySpecData {
    int id = 0;  // its hundreds give the tab of the tree
    std::string key;
    float value = 0;  // for each level
    float up = 0;
    int type = 0;
    int icon_id = 0;
    int pos = 0;
    FIELDS(id, key, value, up, type, icon_id, pos)
};
