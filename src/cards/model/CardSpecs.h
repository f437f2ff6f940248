// The table rows of the monster cards, their options and their sets.
#pragma once

#include "engine/base/Fields.h"

ENUM(eSynergy, sword = 1, bow, dagger, staff, area_2, area_3, area_4, area_5, area_6, area_7)

ENUM(eMonsterCardSetBuff, NONE = -1, EMPTY, archer_skill_4_extend, skill_stone_get_up, jumped_stage_gold_get_up,
     master_1_2_timer_up, master_3_4_timer_up, pet_sss_amount_dmg_up, pet_elem_flame_count_up, pet_elem_light_count_up,
     pet_elem_dark_count_up, pet_elem_thunder_count_up, weapon_synergy_sword_staff_dmg_up,
     weapon_synergy_sword_bow_dmg_up, weapon_synergy_sword_dagger_dmg_up, weapon_synergy_bow_dagger_dmg_up,
     weapon_synergy_bow_staff_dmg_up, weapon_synergy_dagger_staff_dmg_up, region_1_2_3_return_stone_get_up,
     region_4_5_6_return_stone_get_up, region_desert_pet_elem_dmg_up, region_mushroom_pet_elem_dmg_up,
     region_frost_pet_elem_dmg_up, training_relic_stone_cost_down, skill_levelup_cost_down, reflect_boss_attack)

struct MonsterCardSpecData {
    int id = 0;
    int monster_type = 0;
    int grade = 0;
    int star = 0;
    int master = 0;  // 1: a leader card
    std::string synergy_1, synergy_2, synergy_3;
    std::string stat_key_1, stat_key_2, stat_key_3;
    float stat_value_1 = 0, stat_value_2 = 0, stat_value_3 = 0;
    FIELDS(id, monster_type, grade, star, master, synergy_1, synergy_2, synergy_3, stat_key_1, stat_key_2, stat_key_3,
           stat_value_1, stat_value_2, stat_value_3)
};

// A row of any of the card options; `key` says what its values mean.
struct MonsterCardOptionSpecData {
    int id = 0;
    std::string key;
    int index = 0;
    std::string val_1, val_2, val_3, val_4, val_5;
    FIELDS(id, key, index, val_1, val_2, val_3, val_4, val_5)
};

// Three monster types whose SSS cards give a buff together, one for each star that all three have reached.
struct MonsterCardSetSpecData {
    int id = 0;
    int card_1_type = 0, card_2_type = 0, card_3_type = 0;
    std::string star_1_stat_key;
    int star_1_stat_value_1 = 0, star_1_stat_value_2 = 0;
    std::string star_2_stat_key;
    int star_2_stat_value_1 = 0, star_2_stat_value_2 = 0;
    std::string star_3_stat_key;
    int star_3_stat_value_1 = 0, star_3_stat_value_2 = 0;

    // These throw when the text is no name of the enumeration.
    eMonsterCardSetBuff StatBuff1() const { return ValueNamed<eMonsterCardSetBuff>(star_1_stat_key); }
    eMonsterCardSetBuff StatBuff2() const { return ValueNamed<eMonsterCardSetBuff>(star_2_stat_key); }
    eMonsterCardSetBuff StatBuff3() const { return ValueNamed<eMonsterCardSetBuff>(star_3_stat_key); }
    std::vector<std::string> Desc() const;  // what each level adds, a line each
    std::string Total(int level) const;     // what the set gives at this level; at 0, what its first will

    FIELDS(id, card_1_type, card_2_type, card_3_type, star_1_stat_key, star_1_stat_value_1, star_1_stat_value_2,
           star_2_stat_key, star_2_stat_value_1, star_2_stat_value_2, star_3_stat_key, star_3_stat_value_1,
           star_3_stat_value_2)
};
