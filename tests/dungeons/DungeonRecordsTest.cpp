/*
 * Checks the stored dungeon records without a battle: scroll floors with their drawn weapons and
 * buffs, and the levels cleared in the master dungeons. A floor is made when first asked for and
 * then kept. What a save brings in may be incomplete, out of range or doubled, and the sets mend
 * it by the time an entry is handed out.
 */
#include <gmock/gmock.h>

#include <set>

#include "BonusTable.h"
#include "PlayerTest.h"

using testing::ElementsAre;
using testing::SizeIs;
using DungeonRecordsTest = PlayerTest;

TEST_F(DungeonRecordsTest, AFloorHasTwoWeaponsAndThreeBuffsThatDifferAndKeepsThem) {
    EnhanceDungeonDataSet floors;
    std::set<int> weapons, buffs;
    for (int idx = 0; idx < 60; idx++) {
        const auto floor = floors.GetEnhanceDungeonData(idx);
        EXPECT_EQ(floor->idx, idx);
        // The second request must give the same object, or a floor would change between two looks
        // at it.
        EXPECT_EQ(floors.GetEnhanceDungeonData(idx), floor);
        EXPECT_NE(floor->weapon1, floor->weapon2);
        EXPECT_THAT(std::set({floor->buff1, floor->buff2, floor->buff3}), SizeIs(3));
        weapons.insert({floor->weapon1, floor->weapon2});
        buffs.insert({floor->buff1, floor->buff2, floor->buff3});
    }
    EXPECT_THAT(weapons, ElementsAre(1, 2, 3, 4));
    EXPECT_THAT(buffs, ElementsAre(0, 1, 2, 3, 4, 5, 6, 7, 8, 9));

    BonusTable bonuses;
    // With this bonus a reset gives weapon1 the class of the weapon that the player wears.
    bonuses.cached.scroll_dungeon_buff_activate = 1;
    for (const auto& floor : floors.dungeonDatas) {
        floor->ResetData();
        EXPECT_EQ(floor->weapon1, int(Player::Weapon1()->weaponClass));
    }
}

TEST_F(DungeonRecordsTest, AFloorBeyondTheListBringsThoseBelowIt) {
    EnhanceDungeonDataSet floors;
    const auto floor = floors.GetEnhanceDungeonData(20);
    EXPECT_EQ(floors.GetEnhanceDungeonData(20), floor);
    EXPECT_EQ(floors.GetEnhanceDungeonData(7)->idx, 7);
    EXPECT_THAT(floors.dungeonDatas, SizeIs(21));
}

TEST_F(DungeonRecordsTest, AFloorOfADamagedRecordIsDrawnAnew) {
    // In turn: no weapon2, a weapon outside 1 to 4, a buff outside 0 to 9. Loading leaves them
    // undrawn; the request draws them.
    for (const std::string damaged :
         {R"({"weapon1": 1})", R"({"weapon1": 5, "weapon2": 1})", R"({"weapon1": 1, "weapon2": 2, "buff3": 10})"}) {
        EnhanceDungeonDataSet floors;
        FromJson(R"({"dungeonDatas": [)" + damaged + "]}", floors);
        EXPECT_FALSE(floors.dungeonDatas.at(0)->IsDrawn());
        EXPECT_TRUE(floors.GetEnhanceDungeonData(0)->IsDrawn()) << damaged;
    }
}

TEST_F(DungeonRecordsTest, TheFiveLowestFloorsCloseUp) {
    EnhanceDungeonDataSet floors;
    for (const int idx : {0, 1, 2, 8, 9, 12})
        floors.dungeonDatas.emplace_back(std::make_shared<EnhanceDungeonData>())->CreateData(idx);
    // The fifth floor, 9, stays and the four below close up to it: 0, 1, 2, 8, 9 become 5, 6, 7,
    // 8, 9. The sixth, 12, is left alone.
    floors.UpdateDatas();
    std::vector<int> numbers;
    for (const auto& floor : floors.dungeonDatas) numbers.push_back(floor->idx);
    EXPECT_THAT(numbers, ElementsAre(5, 6, 7, 8, 9, 12));
}

TEST_F(DungeonRecordsTest, EachWeaponClassHasOneMasterDungeonWhateverTheSaveHeld) {
    MasterDungeonDataSet set;
    FromJson(R"({"_masterDungeons": [{"weaponClass": 2, "clearedLevel": 3}, {"weaponClass": 1, "clearedLevel": 15},
        {"weaponClass": 2, "clearedLevel": 5, "lastEnteredHighLevel": 6}, {"weaponClass": 2, "clearedLevel": 5}]})",
             set);
    // A win at level 15 adds nothing, while class 4, absent from the save, goes from 0 to 1.
    set.DungeonClearLevelUp(1);
    set.DungeonClearLevelUp(4);
    std::vector<std::tuple<int, int, int>> dungeons;
    for (const MasterDungeonData& one : set.masterDungeons())
        dungeons.emplace_back(one.weaponClass, one.clearedLevel, one.lastEnteredHighLevel);
    EXPECT_EQ(dungeons, (decltype(dungeons){{1, 15, 0}, {2, 5, 6}, {3, 0, 0}, {4, 1, 0}}));
}
