#include "rules/RulesTest.h"

using Equipment = RulesTest;

TEST_F(Equipment, GrowsFromTheRowOfItsGrade) {
    TestTables::Change([](GameSpec& spec) {
        EquipmentSpecData& row = spec.spec_equipment[32];
        row.up_value_1 = 2.9f;
        row.stat_key_3 = "move_speed";
        row.stat_value_3 = 1;
        row.up_value_3 = 0.5f;
        row.stat_key_5 = "no such";
    });
    EquipmentItem bow(kBow, 3, 0);
    EXPECT_EQ(bow.equipmentStat, (Stat{.attack_damage = 60, .move_speed = 1}));
    bow.SetLevel(16);
    EXPECT_EQ(bow.equipmentStat, (Stat{.attack_damage = 60 + 15 * 2, .move_speed = 8.5f}));
    bow.LevelUp();
    EXPECT_EQ(bow.equipmentStat.move_speed, 1 + 7.84f);
    bow.Reset();
    EXPECT_EQ(bow.equipmentStat.attack_damage, 60);
    EXPECT_EQ(bow.RedDotPath(), "hero/equipment/weapon/bow/4/3");
    EXPECT_EQ(EquipmentItem(kNecklace, 1, 0).RedDotPath(), "hero/equipment/neckless/22/1");
}

TEST_F(Equipment, GetsLinesAndStarsAtTheLastGrade) {
    EquipmentItem sword(kSword, 5, 0);
    EXPECT_TRUE(sword.listTranscendenceStat.empty());
    EXPECT_EQ(sword.MaxLevel(), 60);
    sword.GradeUp();
    ASSERT_EQ(sword.listTranscendenceStat.size(), 5u);
    EXPECT_EQ(sword.equipmentStat.attack_damage, 120);

    sword.listTranscendenceStat[0] = {1, 10};
    sword.listTranscendenceStat[2] = {2, 25};
    sword.listTranscendenceStat[3] = {0, 500};
    sword.listTranscendenceStat[4] = {9999, 500};
    sword.SetTranscendence(2);
    EXPECT_EQ(sword.TranscendenceStat, Stat{.attack_damage = 35});
    EXPECT_EQ(sword.equipmentStat.attack_damage, 160 + 35);
    EXPECT_EQ(sword.MaxLevel(), 70 + 2 * 10);
}

TEST_F(Equipment, KnowsWhatItHasCostAndWhatItFetches) {
    EquipmentItem ring(kRing, 1, 0);
    EXPECT_EQ(ring.GetUsedScroll(), 0u);
    ring.SetLevel(3);
    EXPECT_EQ(ring.GetUsedScroll(), 5u + 10);
    EXPECT_EQ(ring.LevelUpCost(), 15u);
    const std::pair<int, int> prices[] = {{1, 10'000}, {5, 1'000'000}, {6, 30'000}};
    for (const auto& [grade, price] : prices) EXPECT_EQ(EquipmentItem(kRing, grade, 0).SellPrice(), price);
}

TEST_F(Equipment, IsNotMadeWithoutARow) {
    EXPECT_THROW(EquipmentItem(99, 1, 0), std::out_of_range);
    EXPECT_THROW(EquipmentItem(kSword, 0, 0), std::out_of_range);
    EXPECT_THROW(EquipmentItem(kSword, 6, 5), std::out_of_range);
}
