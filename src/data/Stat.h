// The one record in which every stat of the hero travels: a source's contribution, the final sum, an item's values.
// The names of its fields are the stat keys of the game tables.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Fields.h"

// The stats that screens list, by their keys.
ENUM(eStatType, none, attack_damage, attack_speed, defense, hp, hp_recover_rate, skill_damage, critical_rate,
     critical_power, skill_cooltime_reduce, move_speed, stage_gold_add_per, skill_level_price_per, transcendence_slot,
     hp_per, attack_damage_per, defense_per, hp_recover_rate_per)

// A fraction holds 0.1 for +10 %, percent points hold 10.
struct Stat {
    int64_t attack_damage = 0;
    float attack_speed = 0;  // percent points, as all that follow unless they say otherwise
    int64_t defense = 0;
    int64_t hp = 0;
    float hp_recover_rate = 0;      // flat
    float hp_recover_rate_per = 0;  // fraction
    float skill_damage = 0;
    float critical_rate = 0;
    float critical_power = 0;
    float skill_cooltime_reduce = 0;
    float move_speed = 0;         // flat
    float attack_damage_per = 0;  // fraction
    float defense_per = 0;        // fraction
    float hp_per = 0;             // fraction
    float stage_gold_add_per = 0;
    float rebirth_add_stone_per = 0;
    int32_t rebirth_add_stage = 0;
    float rebirth_start_stage_per = 0;  // of the best stage
    int32_t rush_add_stage = 0;
    float rush_cooltime = 0;  // seconds less
    int32_t rush_add_cnt = 0;
    int32_t mastery_add_point = 0;
    int32_t add_gimmick_cnt = 0;
    float daily_quest_reward = 0;
    float week_quest_reward = 0;
    float skill_point_add_cnt = 0;    // added to each gain
    float skill_level_price_per = 0;  // cheaper by
    float offline_ad_add_reward_per = 0;
    float offline_add_speed = 0;  // seconds less for a stage
    float pet_cage_speed = 0;
    float pet_cage_add_cnt = 0;
    float normal_monster_damage_per = 0;
    float boss_monster_damage_per = 0;
    float skill_critical_per = 0;
    float skill_critical_damage = 0;
    float sword_skill_damage_increase = 0;
    float bow_skill_damage_increase = 0;
    float dagger_skill_damage_increase = 0;
    float staff_skill_damage_increase = 0;
    float sword_skill_cooltime_reduce = 0;
    float bow_skill_cooltime_reduce = 0;
    float dagger_skill_cooltime_reduce = 0;
    float staff_skill_cooltime_reduce = 0;
    float pet_blood = 0;
    float buff_cnt_damage_per = 0;  // for each active buff
    float training_damage_per = 0;
    float training_hp_per = 0;
    float training_hp_spd_per = 0;
    float skin_cnt_damage_per = 0;
    int32_t bonus_synergy_area_2 = 0;
    int32_t bonus_synergy_area_3 = 0;
    int32_t bonus_synergy_area_4 = 0;
    int32_t bonus_synergy_area_5 = 0;
    int32_t bonus_synergy_area_6 = 0;
    int32_t bonus_synergy_area_7 = 0;
    float game_speed = 0;
    int32_t ad_remove = 0;  // a switch, as the next six; this one also lights every clover buff
    int32_t auto_gimmick = 0;
    int32_t gold_dungeon_skip = 0;
    int32_t jewel_dungeon_skip = 0;
    int32_t equipment_dungeon_skip = 0;
    int32_t scroll_dungeon_skip = 0;
    float boss_fast_kill_jump = 0;  // a boss wave cleared in fewer seconds jumps five stages
    int32_t add_pet_quest_count = 0;
    int32_t transcendence_slot = 0;
    float relic_attack_damage_per_multiplier = 0;
    int32_t scroll_dungeon_buff_activate = 0;  // a switch
    float permanent_training_reduce_costs = 0;

    FIELDS(attack_damage, attack_speed, defense, hp, hp_recover_rate, hp_recover_rate_per, skill_damage, critical_rate,
           critical_power, skill_cooltime_reduce, move_speed, attack_damage_per, defense_per, hp_per,
           stage_gold_add_per, rebirth_add_stone_per, rebirth_add_stage, rebirth_start_stage_per, rush_add_stage,
           rush_cooltime, rush_add_cnt, mastery_add_point, add_gimmick_cnt, daily_quest_reward, week_quest_reward,
           skill_point_add_cnt, skill_level_price_per, offline_ad_add_reward_per, offline_add_speed, pet_cage_speed,
           pet_cage_add_cnt, normal_monster_damage_per, boss_monster_damage_per, skill_critical_per,
           skill_critical_damage, sword_skill_damage_increase, bow_skill_damage_increase, dagger_skill_damage_increase,
           staff_skill_damage_increase, sword_skill_cooltime_reduce, bow_skill_cooltime_reduce,
           dagger_skill_cooltime_reduce, staff_skill_cooltime_reduce, pet_blood, buff_cnt_damage_per,
           training_damage_per, training_hp_per, training_hp_spd_per, skin_cnt_damage_per, bonus_synergy_area_2,
           bonus_synergy_area_3, bonus_synergy_area_4, bonus_synergy_area_5, bonus_synergy_area_6, bonus_synergy_area_7,
           game_speed, ad_remove, auto_gimmick, gold_dungeon_skip, jewel_dungeon_skip, equipment_dungeon_skip,
           scroll_dungeon_skip, boss_fast_kill_jump, add_pet_quest_count, transcendence_slot,
           relic_attack_damage_per_multiplier, scroll_dungeon_buff_activate, permanent_training_reduce_costs)

    static const Stat zero;

    Stat& operator+=(const Stat& other);
    Stat& operator-=(const Stat& other);
    Stat& operator*=(int64_t factor);
    friend Stat operator+(Stat a, const Stat& b) { return a += b; }
    friend Stat operator-(Stat a, const Stat& b) { return a -= b; }
    friend Stat operator*(Stat a, int64_t factor) { return a *= factor; }

    // ---- By key. Whole-number fields take the value cut toward zero; setting and adding ignore an unknown key.
    static bool IsStatValue(std::string_view key);
    void SetValueByKey(std::string_view key, float value);
    void AddValueByKey(std::string_view key, float value);
    float GetValueByKey(std::string_view key) const;  // throws for an unknown key

    // The text that screens show, without a "%". With `percentCheck` flat values include their own fraction.
    std::string GetStatValueToString(std::string_view key, bool percentCheck) const;
    std::string ToString() const;  // for the developer
};

extern template const RecordType& RecordOf<Stat>();

namespace Utils {
std::string GetStatUI(std::string_view key, float value, bool percent);  // the text of one value by itself
}
