// The table rows of the pets, their cages and their expeditions.
#pragma once

#include "engine/base/Fields.h"

// Holds the table rows as plain structs, with enumerations for the element columns that are stored
// as text. Rows point to one another by number: an ability to its species through pet_id, a cage
// to its odds through probability_id. The cage row also works out its time and pet count under the
// hero's bonus, while the other structs only hand out or convert their own columns.
ENUM(ePetElemType, None, DARKNESS, LIGHTNESS, THUNDER, FLAME, ACID, ENERGY, VOIDNESS, VISION, WINDY, EARTH)
ENUM(ePetElemCondition, None = -1, COOLTIME = 1, WEAPON_CHANGE, AT_FIRST, NORMAL_ATTACK, NOT_DAMAGED_SEC)
ENUM(ePetElemTarget, None = -1, RANDOM_TARGET = 1, AROUND_PLAYER, MOST_HP_TARGET, RANDOM_RANGE, RANDOM_DIRECTION,
     RANDOM_TARGET_RANGE)

struct PetSpecData {
    int id = 0;
    // Pets::Listed compares this with the region the player picked.
    int region = 0;
    std::string resource_key;
    FIELDS(id, region, resource_key)
};

struct PetAbilitySpecData {
    int id = 0;
    int pet_id = 0;
    // Pet::Desc shows the ability from this pet grade on.
    int grade = 0;
    int condition = 0;
    float condition_value = 0;
    // A code from 1000 to 1013 that PetStatSystem turns into a stat; other codes add nothing.
    int stats_1 = 0;
    // A whole number; for stats that raise by a share it counts in percent, so 5 adds 0.05.
    int n_value_1 = 0;
    std::string desc_1;
    FIELDS(id, pet_id, grade, condition, condition_value, stats_1, n_value_1, desc_1)
};

struct PetElementSpecData {
    int id = 0;
    std::string element_type;
    std::string condition_type;
    float condition_value = 0;
    std::string target_type;
    int target_value = 0;
    int value_1 = 0, value_2 = 0, value_3 = 0, value_4 = 0;

    // These throw when the text is no name of the enumeration.
    ePetElemType ElementType() const { return ValueNamed<ePetElemType>(element_type); }
    ePetElemCondition ConditionType() const { return ValueNamed<ePetElemCondition>(condition_type); }
    ePetElemTarget TargetType() const { return ValueNamed<ePetElemTarget>(target_type); }

    FIELDS(id, element_type, condition_type, condition_value, target_type, target_value, value_1, value_2, value_3,
           value_4)
};

struct CageSpecData {
    int id = 0;
    std::string resource_key;
    int region = 0;  // 0: pets of any region
    int grade = 0;
    int time = 0;  // seconds
    int reward_count = 0;
    // Shared by the rows of CageProbabilitySpecData that give this cage's odds.
    int probability_id = 0;

    int GetTime() const;                     // seconds, with the hero's bonus
    int GetRerwardCnt(bool realData) const;  // pets; realData: with the hero's bonus

    FIELDS(id, resource_key, region, grade, time, reward_count, probability_id)
};

// Several rows can share one probability_id, each with the odds of one pet grade. Pets::GradeRange
// shows the first and last of them as the range.
struct CageProbabilitySpecData {
    int probability_id = 0;
    int grade = 0;
    int probability = 0;
    FIELDS(probability_id, grade, probability)
};

// One expedition: up to four pets go, each of a grade and perhaps of a region.
struct PetQuestSpecData {
    int id = 0;
    int quest_grade = 0;
    std::string reward_type;
    int reward_id = 0;
    int reward_grade = 0;
    int reward_count = 0;
    int duration = 0;  // seconds
    int fairy_grade_1 = 0, fairy_region_1 = 0;
    int fairy_grade_2 = 0, fairy_region_2 = 0;
    int fairy_grade_3 = 0, fairy_region_3 = 0;
    int fairy_grade_4 = 0, fairy_region_4 = 0;
    float probability = 0;
    int area_image_id = 0;

    // The same position in Grades and Region describes the same pet: entry 0 of both comes from
    // the columns ending in 1.
    std::array<int, 4> Grades() const { return {fairy_grade_1, fairy_grade_2, fairy_grade_3, fairy_grade_4}; }
    std::array<int, 4> Region() const { return {fairy_region_1, fairy_region_2, fairy_region_3, fairy_region_4}; }

    FIELDS(id, quest_grade, reward_type, reward_id, reward_grade, reward_count, duration, fairy_grade_1, fairy_region_1,
           fairy_grade_2, fairy_region_2, fairy_grade_3, fairy_region_3, fairy_grade_4, fairy_region_4, probability,
           area_image_id)
};

struct PetQuestLevelSpecData {
    int id = 0;
    int level = 0;
    int min_stage = 0;
    // The odds of expedition grades 1 to 5 at this level.
    int grade_1 = 0, grade_2 = 0, grade_3 = 0, grade_4 = 0, grade_5 = 0;
    FIELDS(id, level, min_stage, grade_1, grade_2, grade_3, grade_4, grade_5)
};
