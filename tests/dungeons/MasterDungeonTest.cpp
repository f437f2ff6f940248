/*
 * Plays the master trials, one for each weapon class, and checks levels, titles, the bosses'
 * phases and the presets. A trial lends the hero its own equipment, pet and card presets, and
 * every way out has to give the player's back. Enter goes through the dungeon window, and
 * AwaitLadder checks the returned presets after each run. The last fixture swaps the presets
 * without a stage, including a restart in the middle of a trial.
 */
#include <set>

#include "PlayerTest.h"
#include "StageTest.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/HeroEntity.h"
#include "data/GameSession.h"
#include "data/spec/SpecDataManager.h"
#include "dungeons/master/MasterDungeon.h"
#include "dungeons/master/MasterDungeonBoss.h"
#include "dungeons/model/MasterTrial.h"
#include "dungeons/screens/CellDungeonMaster.h"
#include "equipment/model/Wearing.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/TitleRecords.h"
#include "rules/HeroStatSystem.h"
#include "ui/stack/PopupManager.h"

namespace {

using enum eWeaponClass;

class MasterDungeonTest : public StageTest {
protected:
    MasterDungeonTest() {
        Saved().obscuredlevel = 30;
        BootAt(2, 1000);
        Record().gamePlayData.maxReachedStage = 1000;
        // Pet preset 3 and card preset 2 differ from each other and from the trial's, so a preset
        // that is not given back shows up in AwaitLadder.
        Player::SetPetPreset(3);
        Player::SetMonsterCardPreset(2);
    }

    // A reference: writing n makes the next trial one of level n + 1.
    static int32_t& Cleared(eWeaponClass weapon) {
        return Record().masterDungeonDataSet.GetDungeonDataByWeaponClass(int(weapon)).clearedLevel;
    }

    void Enter(eWeaponClass weapon) {
        // The trial's preset gets the first item of the player's preset 1, so the hero does not go
        // in without it.
        Player::GetPreset(Equipment::DungeonPresetOf(weapon))->equippedItemUIDs[0] =
            Player::GetPreset(1)->equippedItemUIDs[0];
        PopupManager::CloseAll();
        Play("open Dungeon\nrun 1");
        CellDungeonMaster::OnClickDungeon(int(weapon));
        Play("run 1");
        Play("tap enterButton");
        AwaitNextStage();
        ASSERT_EQ(Game()._stageType, eStageType::Master);
        EXPECT_EQ(Player::GetSelectedPresetId(), Equipment::DungeonPresetOf(weapon));
        // The hero neither dies nor acts by itself, so a test decides how the trial ends. To lose
        // on purpose, _protected has to be taken off first.
        Hero()._protected = Hero()._updateLock = true;
        Run(0.2);
    }

    void Leave() {
        Play("tap buttonMasterDungeonExit");
        AwaitLadder();
    }

    void AwaitLadder() {
        // The limit of 120 seconds outlasts a trial that is left to run out after a minute and a
        // half.
        RunUntil([] { return Game()._isPlaying && Game()._stageType == eStageType::Wave; }, 120);
        EXPECT_EQ(Player::GetSelectedPresetId(), 1);
        EXPECT_EQ(Player::GetSelectedPetPresetId(), 3);
        EXPECT_EQ(Player::GetSelectedMonsterCardPresetId(), 2);
    }
};

TEST_F(MasterDungeonTest, OnlyAWinClimbsAndEveryEndGivesThePresetsBack) {
    constexpr int kBow = 4;
    const auto bow = std::make_shared<EquipmentItem>(kBow, 1, 0);
    Player::GetEquipmentInventory().AddEquipment(bow, "test", "gift");
    Player::GetPreset(1)->equippedItemUIDs[1] = bow->uid;
    Player::EquipCurrentPreset();
    // Puts another weapon in hand first, so the check for the greatsword below cannot pass by
    // chance.
    Hero().RefreshWeaponType(Bow);
    for (const int level : {1, 2}) {
        Enter(Greatsword);
        EXPECT_EQ(Hero().WeaponClass(), Greatsword) << "the trial's weapon is in hand, whichever was before";
        Kill(AwaitMonster());
        // Level and title are booked at the kill, before the way back to the ladder.
        EXPECT_EQ(Cleared(Greatsword), level);
        EXPECT_TRUE(Player::GetTitleDataSet().IsExistId(
            SpecDataManager::GetTitleSpecDataByWeaponAndLevel(int(Greatsword), level)->id));
        AwaitLadder();
    }
    Enter(Greatsword);
    Hero()._protected = false;
    Kill(Hero());
    AwaitLadder();
    Enter(Greatsword);
    // A minute here and a minute in the next trial make 120 seconds, more than the 90 allowed, so
    // a clock carried over would have ended the second one.
    Run(60);
    Leave();
    Enter(Staff);
    Run(60);
    EXPECT_EQ(Game()._stageType, eStageType::Master) << "a minute and a half each time";
    AwaitLadder();  // the time runs out
    EXPECT_EQ(Cleared(Greatsword), 2);
    EXPECT_EQ(Cleared(Staff), 0);
    // Two wins gave two titles; the death, the early exit and the timeout gave none.
    EXPECT_EQ(Player::GetTitleDataSet().TitleDatas().size(), 2u);
}

TEST_F(MasterDungeonTest, ATrialThatIsEnteredInTheDarkAfterAnotherIsFoughtInItsOwnGear) {
    Enter(Greatsword);
    // This trial is entered without Enter, so its preset has to be filled here.
    Player::GetPreset(Equipment::DungeonPresetOf(Bow))->equippedItemUIDs[0] = Player::GetPreset(1)->equippedItemUIDs[0];
    // Half a second after the exit the change of stage is still under way. The next trial is
    // chosen inside that gap, and giving back the first one's presets must not undo the second
    // one's.
    Play("tap buttonMasterDungeonExit\nrun 0.5");
    ASSERT_TRUE(MasterTrial::Choose(Bow));
    MasterDungeon::OnEnterMasterDungeon();
    Game().EnterStage(eStageType::Master, false);
    RunUntil([] { return Game()._stageType == eStageType::Master; });
    AwaitNextStage();
    EXPECT_EQ(Player::GetSelectedPresetId(), Equipment::DungeonPresetOf(Bow));
    Leave();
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
        // Eight cleared levels lead to the ninth, where the names listed above are expected to
        // appear.
        Cleared(weapon) = 8;
        Enter(weapon);
        std::set<std::string> missing(names.begin(), names.end());
        // The condition also collects: a name is struck off once seen, as a monster or as a live
        // pooled object, so they need not all be present together.
        RunUntil(
            [&] {
                for (const Entity* monster : Monsters()) missing.erase(monster->node->name);
                std::erase_if(missing, ZTObjectPool::Live);
                return missing.empty();
            },
            60);
        // Comparing with an empty set prints the names that did not appear.
        EXPECT_EQ(missing, std::set<std::string>());
        Leave();
        for (const std::string& name : names) EXPECT_EQ(ZTObjectPool::Live(name), 0) << name;
    }
}

TEST_F(MasterDungeonTest, AQueenLeftWhileDefendedCanBeHurtInTheNextRun) {
    // Leads to level 3, where the queen becomes invincible during the fight. The first run is left
    // in that state, and the second queen must start with a count of 0.
    Cleared(Greatsword) = 2;
    for (int run = 0; run < 2; run++) {
        Enter(Greatsword);
        const Entity& queen = AwaitMonster();
        EXPECT_EQ(queen.GetCnt(eCCType::Invincible), 0);
        RunUntil([&] { return queen.GetCnt(eCCType::Invincible) > 0; }, 40);
        Leave();
    }
}

TEST_F(MasterDungeonTest, APillarStunsTheChargingBullFromTheThirdLevelOn) {
    for (const int level : {2, 3}) {
        Cleared(Bow) = level - 1;
        Enter(Bow);
        Entity& bull = AwaitMonster();
        RunUntil([&] { return bull._state == eState::Ready; }, 10);
        bull.node->SetWorldPosition({-7, 5});  // the pillar at (0, 6.45) stands between the two
        Hero().node->SetWorldPosition({7, 5});
        // Waits for either outcome: a stun locks the bull's movement, a charge that gets through
        // ends in Spell_1_Success. Level 2 expects the second, level 3 the first.
        RunUntil([&] { return bull._moveLock || bull._state == eState::Spell_1_Success; }, 5);
        EXPECT_EQ(bull._moveLock, level == 3);
        RunUntil([&] { return !bull._moveLock; }, 4);
        Leave();
    }
}

// The steps that any master may use, though none does today.
struct SampleMaster : MasterDungeonBoss {
    SkillSequence InitializeSkillSequence() override {
        using enum eEnemySkill;
        return {kClones, {RecoverableBarrier, 12}, {RecoverableBarrier}};
    }

    static constexpr SkillPattern kClones{eEnemySkill::SummonHalfClone, 1, 2, 3};
};

TEST_F(MasterDungeonTest, ABarrierThatIsNotBrokenInTimeHealsTheMaster) {
    Enter(Greatsword);
    Entity& master = AwaitMonster();
    // Stops the master's own sequence, so that the clones and barriers come from the sample alone.
    master.node->Get<MasterDungeonBoss>()->EndBattle();
    auto* sample = master.node->Add<SampleMaster>();
    sample->OnStartBattle();
    Run(0.9);
    // Two clones, each with a fifth of the master's health.
    EXPECT_EQ(std::ranges::count(Monsters(), master.GetMaxHp() / 5, &Entity::GetMaxHp), 2);

    const auto shield = [&] { return master._ccEntity->_curShieldHp; };
    EXPECT_EQ(shield(), 0) << "the pause takes one to three seconds";
    // The pause is drawn anew at each call, so two calls differ.
    EXPECT_NE(SampleMaster::kClones.GetDuration(), SampleMaster::kClones.GetDuration());
    // The 0.9 seconds already run and 2.2 more cover the longest pause of three.
    RunUntil([&] { return shield() > 0; }, 2.2);
    EXPECT_EQ(shield(), master.GetMaxHp());
    master._hp = 1;
    // The barrier stands for ten seconds: at 9.8 the health is still 1, at 10.2 it is full.
    Run(9.8);
    EXPECT_EQ(master.GetHp(), 1);
    Run(0.4);
    EXPECT_EQ(master.GetHp(), master.GetMaxHp());

    // This makes 12.2 seconds since the first barrier, past the 12 given to its step, so the next
    // one is up.
    Run(2);
    ASSERT_GT(shield(), 0) << "the second one";
    master._hp = 1;
    // Takes the whole shield away. The 11 seconds that follow go beyond the ten of the barrier,
    // and no healing comes.
    master._ccEntity->Absorb(shield());
    Run(11);
    EXPECT_EQ(master.GetHp(), 1);
    // The sample is taken off the master's node before the trial is left.
    sample->Destroy();
    Leave();
}

class MasterPresetsTest : public PlayerTest {
protected:
    MasterPresetsTest() {
        // Picks the trial directly, as no window is open in these tests; PutOnPresets depends on
        // this choice.
        GameSession::_sellectedMasterDungeonTitleSpec = SpecDataManager::GetTitleSpecDataByWeaponAndLevel(int(Bow), 1);
    }

    // Saves while the trial's presets may still be on, then starts again from that save.
    void KillTheGame() {
        Player::Save();
        Run(1);
        Restart();
    }

    HeroStatSystem stats;
};

TEST_F(MasterPresetsTest, ArmourThatWasWornInATrialIsOnlyHeldByThePlayersOwnPresets) {
    constexpr int kHelmet = 13;
    const auto helmet = std::make_shared<EquipmentItem>(kHelmet, 1, 0);
    Player::GetEquipmentInventory().Add(helmet);
    Player::TryEquipItemToPreset(*helmet, 2, 1);
    for (const bool killed : {false, true}) {
        MasterTrial::PutOnPresets();
        // The trial's preset wears the helmet too, so for a while two presets hold it. Afterwards
        // preset 1 must be the sole holder, whether the presets were restored or the game
        // restarted.
        ASSERT_EQ(Player::Helmet()->uid, helmet->uid);
        if (killed) KillTheGame();
        else MasterTrial::RestorePresets();
        EXPECT_EQ(Player::GetUIDEquippedPreset(helmet->uid), std::vector{Player::GetPreset(1)}) << killed;
    }
}

TEST_F(MasterPresetsTest, AGameKilledInMidFightStartsWithThePlayersOwnPresets) {
    const auto selected = [] {
        return std::vector{Player::GetSelectedPresetId(), Player::GetSelectedPetPresetId(),
                           Player::GetSelectedMonsterCardPresetId()};
    };
    // None of the three is 5, the number that the trial selects for all of them, so each has to be
    // brought back from the save.
    Player::SetPreset(2);
    Player::SetPetPreset(3);
    Player::SetMonsterCardPreset(2);
    MasterTrial::PutOnPresets();
    ASSERT_EQ(selected(), std::vector({5, 5, 5}));
    KillTheGame();
    EXPECT_EQ(selected(), std::vector({2, 3, 2}));
}

}  // namespace
