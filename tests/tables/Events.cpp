/*
 * Fills the biweekly and season event tables of a GameSpec with fixed test rows. AddEvents assigns
 * the dated periods outright, then runs both helpers for event numbers 1 to 3, and these append
 * rows that carry the number. Since the helpers append, a second call on the same spec would
 * double their rows.
 */
#include "tables/Tables.h"

using namespace TestTables;

// Row is deduced from the table alone, which lets callers write the new rows as plain nested
// braces.
template <class Row>
static void Append(std::vector<Row>& table, std::initializer_list<Row> rows) {
    table.insert(table.end(), rows);
}

static void AddBiweekly(GameSpec& spec, int event) {
    auto& prizes = spec.spec_biweekly_event_minigame;
    prizes.push_back({event, 3, 1, "pick_ss_eq", 1, 0.2f});
    // Amounts grow with the id: id 3 gives 300 gems here and 30 scrolls in the next loop.
    for (int id = 1; id <= 4; id++) prizes.push_back({event, 2, id, "gem", 100 * id, 1});
    for (int id = 1; id <= 4; id++) prizes.push_back({event, 1, id, "scroll", 10 * id, 5});
    // Fourteen days match the length of each biweekly period set in AddEvents.
    for (int day = 1; day <= 14; day++) spec.spec_biweekly_daily_reward.push_back({event, day, "gem", 10 * day, 20});
    for (int step = 1; step <= 3; step++)
        spec.spec_biweekly_event_pass.push_back({event, step, 100, "scroll", 10, "gem", 100});
    Append(spec.spec_biweekly_event_shop, {{event, 1, 2, 1}, {event, 2, 81, 0}});
}

static void AddSeasonBoard(GameSpec& spec, int event) {
    // The order matters, since a tile's number is its place here: START is 1, BACK is 9 and the
    // last GEM is 16.
    constexpr std::pair<const char*, int> kTiles[] = {{"START", 50},        {"GEM", 50},
                                                      {"SCROLL", 100},      {"EVENT_COIN", 30},
                                                      {"FORWARD", 2},       {"SKILL_POINT", 100},
                                                      {"CARD_POINT_1", 10}, {"RELIC_STONE", 100},
                                                      {"BACK", 2},          {"GEM", 100},
                                                      {"VIP", 10},          {"EVENT_COIN", 50},
                                                      {"CARD_POINT_2", 10}, {"DICE_TRANSCENDENCE", 1},
                                                      {"CARD_POINT_3", 5},  {"GEM", 150}};
    // Numbering restarts for each event, so a tile is identified only together with its event.
    int tile = 1;
    for (const auto& [type, count] : kTiles) spec.spec_season_event_board.push_back({tile++, event, type, 0, count});
}

static void AddSeason(GameSpec& spec, int event) {
    AddSeasonBoard(spec, event);
    for (int step = 1; step <= 3; step++)
        spec.spec_season_event_pass.push_back({event, "step", step, 100, "dice", 2, "gem", 100, 0});
    spec.spec_season_event_pass.push_back({event, "coinbank", 0, 100, "dice", 5, "dice", 10, 3});
    Append(spec.spec_season_event_pass_quest,
           {{1, event, "enemy_kill_count", 100, "", 0, 5}, {2, event, "returning_count", 1, "", 0, 10}});
    // The skin ids come to 13, 14 and 15, the event costumes that AddSkins builds, so the two must
    // change together.
    Append(spec.spec_season_event_exchange, {{1, event, "skin", 12 + event, 1, 1, 500},
                                             {2, event, "gem", 0, 100, 5, 50},
                                             {3, event, "skill_point", 0, 100, 5, 50},
                                             {4, event, "relic_stone", 0, 100, 5, 50}});
    spec.spec_season_event_quest.push_back({event, event, "enemy_kill_count", 100, "dice", 0, 1});
    spec.spec_season_shop.push_back({event, 1, 110, 3});
    spec.spec_season_localizing.push_back({event, "event_coin", "event_coin_" + std::to_string(event)});
    // Only the event id is set; the other fields keep their defaults.
    spec.spec_season_automation.emplace_back().event_id = event;
}

void TestTables::AddEvents(GameSpec& spec) {
    // Event 2 starts at the very moment event 1 ends, while seven days without an event lie before
    // event 3.
    spec.spec_biweekly_event = {{1, 1, "2025/12/15 00:00:00", "2025/12/29 00:00:00"},
                                {2, 2, "2025/12/29 00:00:00", "2026/01/12 00:00:00"},
                                {3, 3, "2026/01/19 00:00:00", "2026/02/02 00:00:00"}};
    spec.spec_biweekly_event_localize = {{"currency_name", "stone_name", "firefly_name", "fossil_name"}};
    // The third time is seven days after the second, and December and February have no season
    // running between the first two times.
    spec.spec_season_event = {{1, "2025/11/01 00:00:00", "2025/11/30 23:59:59", "2025/12/07 23:59:59"},
                              {2, "2026/01/01 00:00:00", "2026/01/31 23:59:59", "2026/02/07 23:59:59"},
                              {3, "2026/03/01 00:00:00", "2026/03/31 23:59:59", "2026/04/07 23:59:59"}};
    for (int event = 1; event <= 3; event++) {
        AddBiweekly(spec, event);
        AddSeason(spec, event);
    }
}
