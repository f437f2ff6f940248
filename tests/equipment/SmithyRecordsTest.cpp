/*
 * Checks the smithy's record by itself: a hand-made list of steps is loaded and summed, then the
 * bag is filled bow by bow, with the same question asked after each change.
 */
#include "PlayerTest.h"

using SmithyRecordsTest = PlayerTest;

TEST_F(SmithyRecordsTest, LoadedStepsFollowTheTableAndTheReleasedOnesCount) {
    SmithyDataSet smithy;
    smithy.smithyDataList = {{99, true}, {4, true}, {2, true}, {3, false}};
    smithy.InitializeDataSet();
    EXPECT_EQ(smithy.smithyDataList.size(), 18u);
    EXPECT_EQ(smithy.SmithyStat.attack_damage, 200);
}

TEST_F(SmithyRecordsTest, AStepTakesTheLevelsOfTheThreeHighestSssPiecesOfItsKind) {
    SmithyDataSet& smithy = Record().smithyDataSet;
    const auto gainBow = [&](int grade, int level) {
        const auto bow = std::make_shared<EquipmentItem>(4, grade, 0);
        bow->SetLevel(level);
        Record().equipmentInventory.Add(bow);
        return bow;
    };
    const auto releasable = [&] { return smithy.HasReleasemithyStat(eEquipType::Weapon, eWeaponClass::Bow); };
    gainBow(5, 50);
    gainBow(6, 10);
    gainBow(6, 10);
    const auto third = gainBow(6, 9);
    EXPECT_FALSE(releasable());
    // This brings the sum from 29 to 10 + 10 + 10 = 30. The level 50 of the grade 5 bow is left
    // out, or 29 would have passed.
    third->LevelUp();
    EXPECT_TRUE(releasable());
    EXPECT_FALSE(smithy.HasReleasemithyStat(eEquipType::Weapon, eWeaponClass::Staff));
    smithy.smithyDataList[2].isOpen = true;
    EXPECT_FALSE(releasable());
    // With one more step open, 30 falls short, while 10 + 10 + 70 = 90 is enough.
    third->SetLevel(70);
    EXPECT_TRUE(releasable());
    gainBow(6, 1);
    EXPECT_TRUE(releasable()) << "a fourth piece does no harm";
}
