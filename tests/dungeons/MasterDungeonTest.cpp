#include <set>

#include "StageTest.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/HeroEntity.h"
#include "dungeons/model/MasterTrial.h"
#include "dungeons/screens/CellDungeonMaster.h"
#include "equipment/model/Wearing.h"
#include "ui/stack/PopupManager.h"

namespace {

using enum eWeaponClass;

class MasterDungeonTest : public StageTest {
protected:
    MasterDungeonTest() {
        Saved().obscuredlevel = 30;
        BootAt(2, 1000);
        Record().gamePlayData.maxReachedStage = 1000;
    }

    static int32_t& Cleared(eWeaponClass weapon) {
        return Record().masterDungeonDataSet.GetDungeonDataByWeaponClass(int(weapon)).clearedLevel;
    }

    void Enter(eWeaponClass weapon) {
        Player::GetPreset(Equipment::DungeonPresetOf(weapon))->equippedItemUIDs[0] =
            Player::GetPreset(1)->equippedItemUIDs[0];
        PopupManager::CloseAll();
        Play("open Dungeon\nrun 1");
        CellDungeonMaster::OnClickDungeon(int(weapon));
        Play("run 1\ntap enterButton");
        AwaitNextStage();
        ASSERT_EQ(Game()._stageType, eStageType::Master);
        EXPECT_EQ(Player::GetSelectedPresetId(), Equipment::DungeonPresetOf(weapon));
        Hero()._protected = Hero()._updateLock = true;
        Run(0.2);
    }

    void Leave() {
        Play("tap buttonMasterDungeonExit");
        AwaitLadder();
    }

    void AwaitLadder() {
        RunUntil([] { return Game()._isPlaying && Game()._stageType == eStageType::Wave; }, 120);
        EXPECT_EQ(Player::GetSelectedPresetId(), 1);
        EXPECT_EQ(Player::GetSelectedPetPresetId(), 1);
        EXPECT_EQ(Player::GetSelectedMonsterCardPresetId(), 1);
    }
};

TEST_F(MasterDungeonTest, OnlyAWinClimbsAndEveryEndGivesThePresetsBack) {
    for (const int level : {1, 2}) {
        Enter(Greatsword);
        Kill(AwaitMonster());
        AwaitLadder();
        EXPECT_EQ(Cleared(Greatsword), level);
    }
    Enter(Greatsword);
    Hero()._protected = false;
    Kill(Hero());
    AwaitLadder();
    Enter(Greatsword);
    Leave();
    Enter(Staff);
    AwaitLadder();  // the time runs out
    EXPECT_EQ(Cleared(Greatsword), 2);
    EXPECT_EQ(Cleared(Staff), 0);
}

TEST_F(MasterDungeonTest, EachMasterPlaysItsLastPhaseAndLeavesNothingBehind) {
    const std::map<eWeaponClass, std::vector<std::string>> expected{
        {Greatsword,
         {"EnemyBeeNormal_2", "EnemyBeeArcher_1", "EnemyBeePoison_1", "EnemyBeeHive_1", "EnemyBeeDefender_1"}},
        {Bow, {"Boss_Bull_Cavein", "Boss_Bull_Pillars"}},
        {Dagger, {"Boss_Condor_Tornado", "EnemyCondorEgg_1", "Boss_Condor_Wind", "Boss_Condor_Border"}},
        {Staff, {"BossMaster4_Clone", "Boss_Goat_Beartrap"}},
    };
    for (const auto& [weapon, names] : expected) {
        Cleared(weapon) = 8;
        Enter(weapon);
        std::set<std::string> missing(names.begin(), names.end());
        RunUntil(
            [&] {
                for (const Entity* monster : Monsters()) missing.erase(monster->node->name);
                std::erase_if(missing, ZTObjectPool::Live);
                return missing.empty();
            },
            60);
        EXPECT_EQ(missing, std::set<std::string>());
        Leave();
        for (const std::string& name : names) EXPECT_EQ(ZTObjectPool::Live(name), 0) << name;
    }
}

}  // namespace
