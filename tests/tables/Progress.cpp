/*
 * Fills the test tables for getting ahead in the game: ladder waves with their rewards, the first
 * dialogues and missions, quests, daily rewards and one note. AddProgress is the entry and runs
 * three makers on the same spec. They write to different tables, so their order is free.
 */
#include "tables/Tables.h"

using namespace TestTables;

// Waves beyond the third follow the formulas. A region boss stands on every fiftieth stage, up to 2250.
static void AddLadder(GameSpec& spec) {
    spec.spec_wave = {{1, 1, 280, 5}, {2, 2, 280, 5}, {3, 3, 280, 5}};
    // Row 45 ends the ladder at stage 50 * 45 = 2250. The third value runs from 1 to 7 and starts
    // again: id 8 gives 1, id 45 gives 44 % 7 + 1 = 3.
    for (int id = 1; id <= 45; id++)
        spec.spec_wave_reward.push_back(
            {id, 50 * id, (id - 1) % 7 + 1, 2, 100, 0, 1000, 9, 10, 1001, 1, 100'000 * id, 100 * id, 1000 * id});
}

static void AddTutorial(GameSpec& spec) {
    spec.spec_dialogue = {{1, 1, "dim", "dialogue_1", "fox", 1, 0}, {2, 26, "tab_shop", "dialogue_2", "fox", 0, 0}};
    spec.spec_trigger = {{"start_dialogue", "26", "", "unlock_shop", "", ""}};
    Fill(spec.spec_mission, R"(
id,object_key,object_param_1,object_param_2,reward_key_1,reward_param_1,reward_param_2
1,mission_enemy_kill,5,0,gold,100,
2,mission_use_skill,1,1,gem,10,
3,mission_reinforce,5,attack_damage,equipment,4,1
4,mission_reach_stage,9,,vipPoint,10,
5,mission_rush,1,,gem,20,
)");
}

static void AddDailyThings(GameSpec& spec) {
    Fill(spec.spec_quest, R"(
id,group,quest_type,target,reward_type,reward_count
1,1,enemy_kill_count,100,gem,10
2,1,boss_kill_count,5,gold,1000
3,1,reinforce_count,10,skill_stone,10
4,1,daily_quest_complete_count,3,gem,50
5,2,enemy_kill_count,1000,gem,100
6,2,returning_count,3,relic_stone,100
7,2,weekly_quest_complete_count,2,gem,200
8,3,stage_clear_count,100,gem,100
)");
    spec.spec_daily_reward = {{1, 1, "gem", 100},   {2, 2, "gold", 1000},   {3, 3, "petCage1", 1},
                              {4, 4, "scroll", 10}, {5, 5, "equipment", 3}, {6, 6, "vipPoint", 10},
                              {7, 7, "gem", 500}};
    auto& note = NextRow(spec.spec_note);
    // Each text column gets its own name as its value, so a test can tell which one is shown. The
    // real values must be set afterwards, or this would overwrite them.
    EachField(note, []<class T>(std::string_view name, T& field) {
        if constexpr (std::is_same_v<T, std::string>) field = name;
    });
    note.platform = "all";
    note.update_time = "2026/01/01 00:00:00";
    note.reward = 100;
}

void TestTables::AddProgress(GameSpec& spec) {
    for (const auto add : {AddLadder, AddTutorial, AddDailyThings}) add(spec);
}
