/*
 * Builds the hero's side of the test spec: equipment, transcendence, skills, runes, costumes,
 * relics, clovers, titles and masteries. AddHero runs five helpers that share nothing but the spec
 * and write to separate tables, so their order is free. Rows come mostly from loops in which ids,
 * grades and classes are worked out from a counter by division and remainder, so a changed loop
 * bound or formula moves the ids that tests may look up.
 */
#include "tables/Tables.h"

using std::to_string;
using namespace TestTables;

// Nine kinds with three series each: the four weapon classes, then helmet, armour, shoes, necklace and rings.
static int TypeOfKind(int kind) { return kind < 4 ? 1 : kind - 2; }
// Weapons share type 1 and are told apart by class 1 to 4; the other kinds have class 0 and types
// 2 to 6, so kind 4 is type 2.
static int ClassOfKind(int kind) { return kind < 4 ? kind + 1 : 0; }

// Ten rows a series, so id = (group - 1) * 10 + rank: grades 1 to 5, then grade 6 with stars 0 to 4.
static void AddEquipment(GameSpec& spec) {
    // Indexed by eq_type - 1, so the entries must stay in the order of the types.
    constexpr struct {
        const char* key;
        float value, up;  // for each rank
    } kStatOfType[] = {{"attack_damage", 20, 2},    {"hp", 200, 20},
                       {"defense", 10, 1},          {"move_speed", 0.1f, 0.01f},
                       {"critical_power", 5, 0.5f}, {"attack_damage_per", 0.02f, 0.002f}};
    // One entry for each rank: nothing up to rank 5, then 1 for grade 6 without stars and up to 3
    // for its last two stars.
    constexpr int kCopiesForStar[] = {0, 0, 0, 0, 0, 1, 2, 2, 3, 3};
    spec.spec_equipment.reserve(270);
    for (int group = 1; group <= 27; group++)
        for (int rank = 1; rank <= 10; rank++) {
            auto& row = NextRow(spec.spec_equipment);
            row.group = group;
            row.key = "eq_" + to_string(group);
            // Ranks above 6 stay at grade 6 and the rest becomes stars: rank 8 is grade 6 with 2
            // stars.
            row.grade = std::min(rank, 6);
            row.star = rank - row.grade;
            row.star_up_need_count = kCopiesForStar[rank - 1];
            // Three groups in a row make one kind: groups 13 to 15 are kind 4, hence type 2 with
            // the hp stat.
            row.eq_type = TypeOfKind((group - 1) / 3);
            row.eq_class = ClassOfKind((group - 1) / 3);
            const auto& stat = kStatOfType[row.eq_type - 1];
            row.stat_key_1 = stat.key;
            // Both values grow in line with the rank, so hp at rank 8 is 1600 and goes up by 160.
            row.stat_value_1 = stat.value * float(rank);
            row.up_value_1 = stat.up * float(rank);
        }
    spec.spec_buff_equipment = {{1, 2, "critical_rate", 3},
                                {2, 3, "skill_damage", 10},
                                {3, 4, "attack_damage_per", 20},
                                {4, 5, "critical_power", 50},
                                {5, 6, "attack_damage_per", 50}};
    // Two rows for each kind, with ids 1 to 18: kind 4 at step 1 has id 10 and the values 90 and
    // 500.
    for (int kind = 0; kind < 9; kind++)
        for (int step = 0; step < 2; step++)
            spec.spec_smithy.push_back({kind * 2 + step + 1, TypeOfKind(kind), ClassOfKind(kind), 30 + 60 * step,
                                        "attack_damage", 100, 500u * unsigned(step)});
}

static void AddTranscendence(GameSpec& spec) {
    // Adds six grades for each key. The id comes from the table's size before the push, so ids
    // start at 1 only if the table was empty. The range runs from least to twice least, times the
    // grade: attack_damage at grade 3 gets 30 to 60.
    const auto add = [&](std::initializer_list<const char*> keys, float least, float unit) {
        for (const char* key : keys)
            for (int grade = 1; grade <= 6; grade++)
                spec.spec_transcendence.push_back({int(spec.spec_transcendence.size()) + 1, key, grade,
                                                   least * float(grade), 2 * least * float(grade), 10, unit});
    };
    add({"attack_damage", "hp", "defense", "hp_recover_rate"}, 10, 1);
    add({"attack_damage_per", "hp_per", "defense_per", "hp_recover_rate_per"}, 0.01f, 0.001f);
    add({"attack_speed", "critical_rate", "critical_power", "skill_damage", "skill_cooltime_reduce",
         "skill_level_price_per", "stage_gold_add_per"},
        1, 0.1f);
    add({"move_speed"}, 0.05f, 0.01f);
    // The last six numbers of each row add up to 1000; keep that sum when changing one. The share
    // moves to the higher grades from row to row.
    spec.spec_transcendence_grade_rate = {{1, 0, 500, 300, 150, 50, 0, 0},
                                          {2, 1, 400, 320, 180, 80, 20, 0},
                                          {3, 2, 300, 330, 220, 110, 35, 5},
                                          {4, 3, 200, 320, 270, 140, 60, 10},
                                          {5, 4, 100, 300, 310, 180, 90, 20}};
}

// All skills are alike, and so are all runes: a test of one of them sets the values it is about.
static void AddSkills(GameSpec& spec) {
    constexpr int kNeedLevel[] = {1, 5, 10, 20};
    // The second sixteen skills repeat the classes and levels of the first: skill 22 has class 2
    // and need level 5, just like skill 6.
    for (int i = 0; i < 32; i++)
        spec.spec_skill.push_back(
            {i + 1, "skill_" + to_string(i + 1), i % 16 / 4 + 1, i % 4 + 1, kNeedLevel[i % 4], 200, 10, 10, 3, 2, 0});
    // Runes go in fours to the numbers 1 to 16, and then round again, so each number gets eight:
    // rune 71 belongs to 2, as do runes 5 to 8.
    for (int i = 0; i < 128; i++)
        spec.spec_rune.push_back({i + 1, "rune_" + to_string(i + 1), i / 4 % 16 + 1, i + 1, 10, 5});
}

// Twelve costumes, id = (class - 1) * 3 + part, each class's a set; then the rewards of season events 1 to 3.
static void AddSkins(GameSpec& spec) {
    for (int i = 0; i < 15; i++) {
        auto& row = NextRow(spec.spec_skin);
        const bool ofEvent = i >= 12;
        row.key = "skin_" + to_string(row.id);
        row.spine_skin_name = ofEvent ? 2 : 1;
        row.type = i % 3 + 1;
        // The remainder wraps the event costumes round to class 1.
        row.weapon_type = i / 3 % 4 + 1;
        row.grad = ofEvent ? 6 : 3 + i % 3;
        row.discount_condition = 1;
        row.condition_value = 100;
        row.stat_key_1 = "attack_damage_per";
        row.stat_value_1 = 0.1f;
        row.price_type = ofEvent ? "event" : row.type == 1 ? "gold" : "gem";
        row.price_value = 1000;
        // Event costumes stop here and so have no set and no third stat.
        if (ofEvent) continue;
        // The class doubles as the set id, which ties its three costumes together.
        row.set_id = row.stat_3_set_id = row.weapon_type;
        row.stat_key_3 = "skill_damage";
        row.stat_value_3 = 5;
    }
}

static void AddGrowth(GameSpec& spec) {
    // need_stone is ten times the grade throughout.
    Fill(spec.spec_relics, R"(
id,grade,stats_1,n_value_1,up_value_1,need_stone,max_level
1,1,30,10,1,10,50
2,1,27,10,1,10,50
3,2,18,10,1,20,50
4,2,1,10,1,20,50
5,3,8,10,1,30,50
6,4,9,10,1,40,50
7,5,12,10,1,50,50
)");
    constexpr const char* kCloverStats[] = {"attack_damage_per", "skill_damage", "boss_monster_damage_per",
                                            "critical_power", "game_speed"};
    // Rows follow kCloverStats, and the scale differs by stat: 0.2 for a fraction, 20 for the next
    // three, a plain factor for game_speed.
    constexpr float kCloverValues[5][3] = {
        {0.2f, 0.3f, 0.4f}, {20, 30, 40}, {20, 30, 40}, {20, 30, 40}, {1.5f, 1.5f, 2}};
    for (int slot = 0; slot < 5; slot++)
        for (int level = 0; level < 3; level++)
            spec.spec_clover.push_back({slot * 3 + level + 1, slot + 1, level + 1, 10 * level, kCloverStats[slot],
                                        kCloverValues[slot][level]});
    // Four groups of fifteen: title 45 is the last of group 3.
    for (int i = 0; i < 60; i++)
        spec.spec_title.push_back(
            {i + 1, "title_" + to_string(i + 1), i / 15 + 1, i % 15 + 1, 10, 1000, "attack_damage_per", "0.1"});
    // The first pair names its type because the bare braces after it cannot supply one. Ids run
    // from each first number, so the second pair gives 200 to 206.
    for (const auto& [first, count] : {std::pair(100, 10), {200, 7}, {300, 9}, {400, 7}})
        for (int i = 0; i < count; i++)
            spec.spec_mastery.push_back({first + i, "mastery_" + to_string(first + i), 5, 0, 1, i + 1, i});
}

void TestTables::AddHero(GameSpec& spec) {
    for (const auto add : {AddEquipment, AddTranscendence, AddSkills, AddSkins, AddGrowth}) add(spec);
}
