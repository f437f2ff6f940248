/*
 * Builds the test tables for pets, cages, expeditions and monster cards. AddPetsAndCards runs five
 * helpers that write to separate tables, so they may run in any order. Inside AddCardOptions the
 * order does count, because rows made in loops take their ids from the rows already there.
 * AddCards and AddCardOptions both pick names from kSynergies by position.
 */
#include "tables/Tables.h"

using std::to_string;
using namespace TestTables;

// Five pets in each of three regions, with an ability for each grade from 1 to 5.
static void AddPets(GameSpec& spec) {
    for (int pet = 1; pet <= 15; pet++) {
        // The region is the pet's number divided by five, rounded up: pet 5 is in region 1 and pet
        // 6 in region 2.
        spec.spec_pet.push_back({pet, (pet + 4) / 5, "pet_" + to_string(pet)});
        const int trigger = pet == 10 ? 2 : 1;  // a wave's start; a cool time
        for (int grade = 1; grade <= 5; grade++) {
            // Five ids for each pet, without gaps: pet 3 at grade 2 has id 12.
            const int id = (pet - 1) * 5 + grade;
            spec.spec_pet_ability.push_back(
                {id, pet, grade, trigger, 5, grade == 4 ? 1000 : 0, 10, "pet_stats_desc_" + to_string(id)});
        }
    }
    // The last two columns are the same in every row, so elements differ only in their condition
    // and in how they choose a target.
    Fill(spec.spec_pet_element, R"(
id,element_type,condition_type,condition_value,target_type,target_value,value_1
1,DARKNESS,COOLTIME,5,RANDOM_TARGET,1,100
2,LIGHTNESS,COOLTIME,5,RANDOM_RANGE,1,100
3,THUNDER,NORMAL_ATTACK,5,RANDOM_TARGET,1,100
4,FLAME,COOLTIME,5,MOST_HP_TARGET,1,100
5,ACID,COOLTIME,5,RANDOM_TARGET_RANGE,1,100
6,ENERGY,AT_FIRST,0,RANDOM_DIRECTION,1,100
7,VOIDNESS,WEAPON_CHANGE,1,AROUND_PLAYER,1,100
8,VISION,COOLTIME,5,RANDOM_TARGET,1,100
9,WINDY,NOT_DAMAGED_SEC,5,RANDOM_DIRECTION,1,100
10,EARTH,COOLTIME,5,AROUND_PLAYER,1,100
)");
}

// A cage's odds are those of its grade g: pets of grade g (70) or g + 1 (30).
static void AddCages(GameSpec& spec) {
    for (const int id : {1, 2, 3, 1001, 1002, 1003, 1201, 1202, 1203, 2001, 9999}) {
        // The last digit is the grade, so 1203 has grade 3. 9999 would give 9, for which there are
        // no odds below, and is set to 1 instead.
        const int grade = id == 9999 ? 1 : id % 10;
        spec.spec_cage.push_back(
            {id, "cage_200" + to_string(grade), id / 100 == 10 ? grade : 0, grade, 600 * grade, grade, grade});
    }
    // The two rows of a grade add up to 100.
    spec.spec_cage_probability = {{1, 1, 70}, {1, 2, 30}, {2, 2, 70}, {2, 3, 30}, {3, 3, 70}, {3, 4, 30}};
}

// Six expeditions of each grade, each for one pet of that grade.
static void AddExpeditions(GameSpec& spec) {
    for (int i = 0; i < 30; i++) {
        auto& row = NextRow(spec.spec_pet_quest_item);
        // Expedition 14 has i = 13 and so grade 3, which gives 30 gems and a duration of 1800.
        row.quest_grade = row.fairy_grade_1 = i / 6 + 1;
        row.reward_type = "gem";
        row.reward_count = 10 * row.quest_grade;
        row.duration = 600 * row.quest_grade;
        row.probability = 1;
        row.area_image_id = 1;
    }
    // The last five numbers of each row, one for each grade, add up to 100.
    spec.spec_pet_quest_level = {
        {1, 1, 0, 80, 20, 0, 0, 0}, {2, 2, 100, 40, 40, 20, 0, 0}, {3, 3, 300, 20, 20, 20, 20, 20}};
}

// Positions 0 to 3 and 4 to 9 are used as two separate groups, so a name added or moved shifts the
// synergies of cards and options alike.
static constexpr const char* kSynergies[] = {"sword",  "bow",    "dagger", "staff",  "area_2",
                                             "area_3", "area_4", "area_5", "area_6", "area_7"};

// id = (type - 1) * 18 + (grade - 1) * 3 + star. Type 10 is a leader.
static void AddCards(GameSpec& spec) {
    spec.spec_monster_card.reserve(180);
    // Ten types, six grades and three stars make 180. Card 100 has i = 99 and so type 6, grade 4
    // and star 1.
    for (int i = 0; i < 180; i++) {
        auto& row = NextRow(spec.spec_monster_card);
        row.monster_type = i / 18 + 1;
        row.grade = i / 3 % 6 + 1;
        row.star = i % 3 + 1;
        row.master = row.monster_type == 10;
        // Type 6 takes "bow", and from grade 3 on also "area_7". Both picks wrap round, so type 7
        // goes back to "area_2".
        row.synergy_1 = kSynergies[i / 18 % 4];
        if (row.grade >= 3) row.synergy_2 = kSynergies[4 + i / 18 % 6];
        if (row.grade >= 5) row.synergy_3 = row.synergy_1;
        row.stat_key_1 = "attack_damage";
        // Stars add at most 3 and a grade adds 10, so a higher grade beats any number of stars.
        row.stat_value_1 = float(10 * row.grade + row.star);
    }
    spec.spec_monster_card_set = {
        {1, 1, 2, 3, "skill_stone_get_up", 10, 0, "skill_stone_get_up", 20, 0, "skill_stone_get_up", 30, 0},
        {2, 4, 5, 6, "skill_levelup_cost_down", 5, 0, "skill_levelup_cost_down", 10, 0, "skill_levelup_cost_down", 15,
         0}};
}

static void AddCardOptions(GameSpec& spec) {
    auto& table = spec.spec_monster_card_option;
    // Must come before the loops below: its ids end at 18, and add carries on from the table's
    // size, giving the first slot id 19.
    Fill(table, R"(
id,key,index,val_1,val_2,val_3,val_4,val_5
1,monster_star_probabilty,1,1,85,,,
2,monster_star_probabilty,1,2,12,,,
3,monster_star_probabilty,1,3,3,,,
4,monster_pack_probabilty,1,1,70,,,
5,monster_pack_probabilty,1,2,30,,,
6,monster_pack_probabilty,2,2,70,,,
7,monster_pack_probabilty,2,3,30,,,
8,monster_pack_probabilty,3,3,70,,,
9,monster_pack_probabilty,3,4,30,,,
10,monster_pack,1,card_point_1,10,1,1,1
11,monster_pack,2,card_point_2,10,1,3,2
12,monster_pack,3,card_point_3,10,1,10,3
13,monster_card_milage_reward,1,10,gem,0,100,1
14,monster_card_milage_reward,2,20,monster_card_id,13,1,1
15,monster_card_milage_reward,3,30,monster_card_grade,4,1,1
16,card_point_stage_reward,50,card_point_1,30,,,
17,card_point_stage_reward,100,card_point_2,30,,,
18,card_point_stage_reward,150,card_point_3,30,,,
)");
    // Numbers are turned into text because the value columns also hold names such as card_point_1.
    const auto add = [&](const char* key, int index, std::string a, int b, std::string c, int d) {
        table.push_back(
            {int(table.size()) + 1, key, index, std::move(a), to_string(b), std::move(c), to_string(d), "2"});
    };
    // Only slot 1 gets "1". Slots 1 and 2 cost nothing, since the maximum keeps slot 1 from going
    // below zero; slot 5 has 300 and 1500.
    for (int slot = 1; slot <= 8; slot++)
        add("monster_card_slot", slot, slot == 1 ? "1" : "0", std::max(slot - 2, 0) * 100,
            to_string(std::max(slot - 2, 0) * 500), 0);
    // Four steps for each of the first four names, at 2, 4, 6 and 8: i = 6 is index 7, "bow" at 6.
    for (int i = 0; i < 16; i++) add("synergy", i + 1, kSynergies[i / 4], i % 4 * 2 + 2, "", 17 + i);
    // Indexes carry on at 17, with two steps for each area: i = 3 is index 20, "area_3" at 4, with
    // "synergy_desc_6" and the value 10.
    for (int i = 0; i < 12; i++)
        add("synergy", i + 17, kSynergies[4 + i / 2], i % 2 * 2 + 2, "synergy_desc_" + to_string(5 + i / 2),
            i % 2 * 5 + 5);
}

void TestTables::AddPetsAndCards(GameSpec& spec) {
    for (const auto add : {AddPets, AddCages, AddExpeditions, AddCards, AddCardOptions}) add(spec);
}
