/*
 * Checks Stat, the record of a hero's values: its arithmetic field by field, access by text key,
 * and the text shown for each key. Whole and fractional fields live side by side, so the cases
 * look for lost digits and for the place where a fraction is cut. Keys are matched letter for
 * letter.
 */
#include <gtest/gtest.h>

#include "data/Stat.h"

TEST(Stat, IsSummedFieldByField) {
    Stat a;
    // Three times this is one less than the largest signed 64-bit number, so the sums must stay in
    // whole numbers the whole way without overflowing.
    a.hp = 3'074'457'345'618'258'602;  // no float carries it
    a.rush_add_cnt = 2;
    a.skill_damage = 1.5f;
    const Stat three = a * 3;
    EXPECT_EQ(three.hp, 9'223'372'036'854'775'806);
    EXPECT_EQ(three.rush_add_cnt, 6);
    EXPECT_EQ(three.skill_damage, 4.5f);
    EXPECT_EQ(a + a + a, three);
    EXPECT_EQ(three - a - a, a);
    EXPECT_EQ(a * 0, Stat::zero);
    EXPECT_NE(a, Stat::zero);
    // Pins the number of fields the arithmetic and the keys work on; whoever adds a field to Stat
    // has to raise it.
    EXPECT_EQ(RecordOf<Stat>().fields.size(), 68u);
}

// Setting and adding do not cut alike. Whole fields cut towards zero both ways, −2.9 to −2, but
// two fractional fields lose their fraction only when set: 1.5 set as
// permanent_training_reduce_costs reads back as 1, and added to zero as 1.5.
TEST(Stat, IsWrittenByKey) {
    const struct {
        const char* key;
        float value;
        float set, added;
    } cases[] = {
        {"attack_damage", 10.9f, 10, 10},
        {"rush_add_cnt", 2.9f, 2, 2},
        {"rush_add_cnt", -2.9f, -2, -2},
        {"attack_damage_per", 0.5f, 0.5f, 0.5f},
        {"daily_quest_reward", 1.5f, 1, 1},
        {"relic_attack_damage_per_multiplier", 0.5f, 0, 0.5f},
        {"permanent_training_reduce_costs", 1.5f, 1, 1.5f},
        {"transcendence_slot", 1, 1, 1},
    };
    for (const auto& [key, value, set, added] : cases) {
        Stat stat;
        stat.SetValueByKey(key, value);
        EXPECT_EQ(stat.GetValueByKey(key), set) << key;
        // Back to zero, or the value just set would be counted into the sum.
        stat = {};
        stat.AddValueByKey(key, value);
        EXPECT_EQ(stat.GetValueByKey(key), added) << key;
    }
}

// Writing under an unknown key is passed over in silence, while reading one throws, so ask
// IsStatValue before reading a key from outside.
TEST(Stat, KnowsItsKeysExactly) {
    Stat stat;
    stat.SetValueByKey("Attack_Damage", 5);
    stat.AddValueByKey("no such", 5);
    EXPECT_EQ(stat, Stat::zero);
    EXPECT_TRUE(Stat::IsStatValue("attack_damage"));
    EXPECT_FALSE(Stat::IsStatValue("Attack_Damage"));
    EXPECT_THROW(stat.GetValueByKey("Attack_Damage"), std::out_of_range);
}

// The key picks the rule: whole numbers with separators and no rounding up, at most two decimals,
// or a fraction turned into per cent, as 0.5 into 50. A name that ends in _per is no sure sign of
// the last, since stage_gold_add_per is shown as it stands.
TEST(Stat, IsShownByTheRuleOfItsKey) {
    const struct {
        const char* key;
        float value;
        const char* text;
    } cases[] = {
        {"attack_damage", 1234.9f, "1,234"},
        {"hp_recover_rate", 7.9f, "7"},
        {"attack_speed", 30, "30.0"},
        {"critical_power", 125.5f, "125.5"},
        {"skill_damage", 12.345f, "12.35"},
        {"move_speed", 0.004f, "0"},
        {"attack_damage_per", 0.5f, "50"},
        {"hp_recover_rate_per", 0.12345f, "12.35"},
        {"stage_gold_add_per", 12.345f, "12.345"},
        {"training_hp_per", 1 / 3.f, "0.3333333"},
        {"rush_add_cnt", 2.9f, "2"},
        {"no such", 1, ""},
    };
    for (const auto& [key, value, text] : cases) EXPECT_EQ(Utils::GetStatUI(key, value, false), text) << key;
}

// With true the matching _per field is added before the cut: 10 × 1.25 = 12.5 is shown as 12. The
// hp is 2^53 + 1, the first whole number a double cannot hold.
TEST(Stat, ShowsFlatValuesWithOrWithoutTheirFraction) {
    const Stat stat{.attack_damage = 1000,
                    .defense = 10,
                    .hp = 9'007'199'254'740'993,
                    .hp_recover_rate = 5,
                    .hp_recover_rate_per = 0.5f,
                    .attack_damage_per = 0.5f,
                    .defense_per = 0.25f};
    EXPECT_EQ(stat.GetStatValueToString("attack_damage", true), "1,500");
    EXPECT_EQ(stat.GetStatValueToString("attack_damage", false), "1,000");
    EXPECT_EQ(stat.GetStatValueToString("defense", true), "12");
    EXPECT_EQ(stat.GetStatValueToString("hp_recover_rate", true), "7");
    EXPECT_EQ(stat.GetStatValueToString("hp_recover_rate", false), "5");
    EXPECT_EQ(stat.GetStatValueToString("hp", false), "9,007,199,254,740,993");
}
