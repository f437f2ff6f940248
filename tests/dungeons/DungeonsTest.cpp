/*
 * Plays the dungeons in a running game, from StartDungeon through the fight and back to the ladder
 * of waves, and checks tokens, clears, pay and alerts on the way. Most tests enter through Enter,
 * decide the run by killing or waiting, and come home through AwaitLadder, which must happen
 * before the next entry, since a run in progress refuses another. The second fixture empties the
 * field and places single bosses beside the hero to time their skills.
 */
#include "StageTest.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/HeroEntity.h"
#include "core/NumberText.h"
#include "data/Announce.h"
#include "dungeons/bossskills/BossSkillEntity.h"
#include "dungeons/screens/PopupDungeon.h"
#include "dungeons/screens/StartDungeon.h"
#include "engine/canvas/Widgets.h"
#include "rules/MonsterFormulas.h"
#include "rules/RewardFormulas.h"
#include "ui/stack/PopupManager.h"

namespace {

using enum eDungeon;
// A sweep pays for a level that is already cleared without a fight.
constexpr auto kSweep = eDungeonEnterType::ImmediateClear;

class DungeonsTest : public StageTest {
protected:
    DungeonsTest() {
        Saved().obscuredlevel = 30;
        BootAt(2);
        // Keeps the key of the latest alert, so a refusal can be recognised by what the player is
        // told.
        Announce::OnAlert.Add(&Game(), [this](std::string_view key, bool, float) { alert = key; });
    }

    // A reference, so that tests can also set the count.
    static int& Tokens(eDungeon dungeon) { return Dungeons::GetToken(dungeon)->count; }

    // A failed ASSERT leaves this helper but not the test that called it.
    void Enter(eDungeon dungeon, int level = 0) {
        StartDungeon({dungeon, level});
        AwaitNextStage();
        ASSERT_EQ(Game()._stageType, Dungeons::GetStageType(dungeon));
    }

    // The limit of 70 seconds leaves room for a run that ends by its own clock, such as the
    // guardian's minute. The popups are closed so that a reward window does not lie over the next
    // step.
    void AwaitLadder() {
        RunUntil([] { return Game()._isPlaying && Game()._stageType == eStageType::Wave; }, 70);
        PopupManager::CloseAll();
    }

    // The stone is the last entry of the hero's own team list.
    void KillStone() {
        Run(0.1);
        Kill(*ZTEntity::ins->_myTeamList.back());
    }

    std::string alert;
};

// Three entries use up the three tokens of each dungeon: two wins and a loss, which is not
// refunded. The clear is booked in the moment of the win, while the reward window follows within
// 0.9 seconds.
TEST_F(DungeonsTest, EachIsWonTwiceAndLostAndTheStagesGoOn) {
    for (const eDungeon dungeon : {Gold, eDungeon::Stone, Equipment, Scroll}) {
        SCOPED_TRACE(NameOf(dungeon));
        for (const int level : {0, 1}) {
            Enter(dungeon, level);
            WinStage();
            EXPECT_TRUE(Dungeons::IsCleared(dungeon, level)) << "at once";
            EXPECT_FALSE(PopupManager::IsOpened(PopupType::PopupReward)) << "this comes later";
            Run(0.9);
            EXPECT_TRUE(PopupManager::IsOpened(PopupType::PopupReward));
            AwaitLadder();
        }
        Enter(dungeon, 2);
        Kill(Hero());
        RunUntil([] { return Game().IsFadedOut(); });
        Frame();
        EXPECT_EQ(TextOf("StageSign/subject"), StageName(Dungeons::GetStageType(dungeon))) << "what was lost";
        // Level 2 is shown as 3, since the player counts from 1.
        EXPECT_EQ(TextOf("StageSign/lost"), "3");
        EXPECT_EQ(TextOf("StageSign/number"), StageTitle(eStageType::Wave, 0));
        AwaitLadder();
        EXPECT_EQ(Record().gamePlayData.dungeonInfos.at(size_t(dungeon)).lastEnteredDiff, 2);
        EXPECT_FALSE(Dungeons::IsCleared(dungeon, 2));
        EXPECT_EQ(Tokens(dungeon), 0);
    }
}

TEST_F(DungeonsTest, TheBackKeyLeadsFromAPanelToTheDungeonsAndOnlyThenOut) {
    PopupManager::Open(PopupType::Dungeon);
    auto& window = dynamic_cast<PopupDungeon&>(*PopupManager::GetPopup(PopupType::Dungeon));
    const std::pair<eDungeon, const char*> panels[] = {{Gold, "levelPanel"}, {Scroll, "scrollPanel"}};
    for (const auto& [dungeon, panel] : panels) {
        window.OnClickDungeon(dungeon);
        EXPECT_TRUE(Visible(panel));
        // The first close takes away the panel alone; the window itself goes with the next one.
        PopupManager::TopPopupClose();
        EXPECT_FALSE(Visible(panel));
        EXPECT_TRUE(window.IsOpened());
    }
    PopupManager::TopPopupClose();
    EXPECT_FALSE(window.IsOpened());
}

TEST_F(DungeonsTest, WhoLeavesTheGameDuringARunIsToldThatItIsLost) {
    const auto question = [this] {
        PopupManager::Open(PopupType::Exit);
        // One frame passes before the text is read, so that the popup has filled it in.
        Frame();
        const std::string text = TextOf("Exit/description");
        PopupManager::CloseAll();
        return text;
    };
    EXPECT_EQ(question(), "ui_exit_desc");
    Enter(Gold);
    EXPECT_EQ(question(), "ui_exit_desc_dungeon");
}

TEST_F(DungeonsTest, ARunBeginsWithNothingOfTheOneBefore) {
    const auto lose = [this] {
        Kill(Hero());
        AwaitLadder();
    };
    for (int run = 0; run < 2; run++) {
        Enter(Equipment);
        // Two runs of 40 seconds make 80, more than the guardian's minute, so a clock carried over
        // would end the second run early.
        Run(40);
        EXPECT_EQ(Game()._stageType, eStageType::Eq) << "a minute each time";
        lose();
        EXPECT_FALSE(Visible("EqDungeon/bossTimer"));
    }

    // The first floor uses up its 20 seconds and is won too late. Were that time or its points
    // kept, the next run would end at the first kill or fail to pass.
    TestTables::SetOption("SCROLL_DUNGEON_MAXTIME", 20);
    Enter(Scroll);
    Run(20);
    WinStage();  // too late to pass the floor
    AwaitLadder();
    Enter(Scroll);
    Kill(AwaitMonster());
    Run(0.1);
    EXPECT_TRUE(Game()._isPlaying) << "the points begin at 0";
    WinStage();
    EXPECT_TRUE(Dungeons::IsCleared(Scroll, 0)) << "so does the time";
    AwaitLadder();

    Enter(eDungeon::Stone);
    Kill(AwaitMonster());
    lose();
    Enter(eDungeon::Stone);
    // One kill was made in the run before. If it still counted, these 99 would make a hundred and
    // end the run.
    for (int killed = 0; killed < 99; killed++) Kill(AwaitMonster());
    EXPECT_TRUE(Game()._isPlaying) << "a hundred monsters each time";
}

// The first run ends with monsters still on the field. One kill must bring 505 in the second run
// too; a runner that kept its earlier state could count twice.
TEST_F(DungeonsTest, ARunnerCountsOnceAlsoAfterItHasStoodThroughAnEarlierRun) {
    for (int run = 0; run < 2; run++) {
        Enter(Gold);
        Kill(AwaitMonster());
        EXPECT_EQ(Game()._goldStageCount, 5 + 500);
        Run(2);
        EXPECT_EQ(Monsters().size(), 10u);
        AwaitLadder();
    }
}

TEST_F(DungeonsTest, TheVaultPaysWhatWasGatheredAndNoMoreThanItHolds) {
    const int held = Utils::GetGoldDungeonReward(0);
    // Nothing caught pays nothing, one runner pays 505. As a runner brings more than 500, held /
    // 500 of them fill the vault, and the pay stops at held.
    for (const auto& [caught, paid] : {std::pair(0, 0), {1, 505}, {held / 500, held}}) {
        Tokens(Gold) = 1;
        Enter(Gold);
        // The hero must not catch runners of its own, or the sum would not match the kills made
        // here.
        Disarm();
        const uint64_t before = Player::GetCurrency(CurrencyType::GOLD);
        for (int i = 0; i < caught; i++) Kill(AwaitMonster());
        // The run is not won here: it ends by its clock and pays all the same.
        AwaitLadder();
        EXPECT_EQ(Player::GetCurrency(CurrencyType::GOLD) - before, uint64_t(paid)) << caught;
    }
}

TEST_F(DungeonsTest, AFallenStoneCannotBeWon) {
    Enter(eDungeon::Stone);
    for (int killed = 0; killed < 99; killed++) Kill(AwaitMonster());
    // The hundredth monster is awaited before the stone falls, so its death comes after the loss
    // and must not turn it into a win.
    Entity& last = AwaitMonster();
    KillStone();
    Kill(last);
    AwaitLadder();
    EXPECT_FALSE(Dungeons::IsCleared(eDungeon::Stone, 0));
}

TEST_F(DungeonsTest, TheGuardianHasAMinute) {
    Enter(Equipment);
    Run(60.5);
    EXPECT_TRUE(Game()._isPlaying);
    Run(1);
    EXPECT_EQ(alert, "local_24");
    AwaitLadder();
    EXPECT_FALSE(Dungeons::IsCleared(Equipment, 0));
}

TEST_F(DungeonsTest, AFloorThatIsLeftPaysNothingAndALateOneIsPaidButNotPassed) {
    const auto paid = [] { return Player::GetRepeatableScrollDungeonCount(); };
    Enter(Scroll);
    Play("run 1\ntap RelicsDungeon/buttonExit\nrun 1\ntap buttonLeave");
    AwaitLadder();
    EXPECT_EQ(paid(), 0);

    Enter(Scroll);
    // By now the floor's time is over. The win still counts as paid but does not mark the floor as
    // passed.
    Run(150);
    EXPECT_GE(Find("RelicsDungeon/sldBossTimer").Get<Slider>()->Value(), 1) << "the bar fills";
    WinStage();
    AwaitLadder();
    EXPECT_EQ(paid(), 1);
    EXPECT_FALSE(Dungeons::IsCleared(Scroll, 0));
}

TEST_F(DungeonsTest, WhatIsRefusedCostsNothing) {
    const auto refusal = [this](const DungeonEntry& entry) {
        StartDungeon(entry);
        EXPECT_EQ(Tokens(entry.dungeon), 3);
        // The alert is cleared as it is returned, so an old key cannot pass for the next refusal.
        return std::exchange(alert, "");
    };
    // Level 1 is closed until level 0 is cleared, and a sweep needs its level cleared. The last
    // case is refused because another run is under way.
    EXPECT_EQ(refusal({Gold, 1}), "local_16");
    EXPECT_EQ(refusal({Gold, 0, kSweep}), "ui_alert_failed_to_sweep");
    EXPECT_EQ(refusal({Scroll, 0, kSweep}), "ui_alert_failed_to_sweep");
    Enter(eDungeon::Stone);
    EXPECT_EQ(refusal({Gold, 0}), "dungeon_alert_busy");
}

TEST_F(DungeonsTest, TheWindowSweepsForTokensAndThenOnceForAnAdvertisement) {
    const auto sweeps = [] { return Player::GetRepeatableJewelDungeonCount(); };
    AddToHero({.jewel_dungeon_skip = 1});
    // Levels 0 and 1 count as cleared. The window opens on a level that is not, hence no sweep
    // button until another is tapped.
    Player::SetClearDiff(int(eDungeon::Stone), 2);
    Tokens(eDungeon::Stone) = 1;
    Play("open Dungeon\nrun 1\ntap cells 2\nrun 1");
    EXPECT_FALSE(Visible("buttonSweep"));
    Play("tap levels 2\ntap buttonSweep");
    EXPECT_EQ(sweeps(), 1);
    EXPECT_EQ(Game()._diff, 1);

    PopupManager::CloseAll();
    // The only token is spent, so this request shows an advertisement. The count stays at 1 until
    // it is closed, and a further request is refused.
    StartDungeon({eDungeon::Stone, 0, kSweep});
    EXPECT_EQ(sweeps(), 1);
    Play("until closeAd 10\ntap closeAd\nrun 1");
    EXPECT_EQ(sweeps(), 2);
    StartDungeon({eDungeon::Stone, 0, kSweep});
    EXPECT_EQ(alert, "ui_alert_not_enough_dungeon_token");

    Player::SetClearDiff(int(eDungeon::Gold), 2);
    const uint64_t gold = Player::GetCurrency(CurrencyType::GOLD);
    StartDungeon({eDungeon::Gold, 1, kSweep});
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GOLD) - gold, uint64_t(Utils::GetGoldDungeonReward(1)));
}

// The three shares add up to 100.
TEST_F(DungeonsTest, TheOddsAreThoseOfTheDraw) { EXPECT_EQ(Dungeons::GetGradeOdds(0), (std::array{80, 15, 5})); }

// ---- The bosses' skills

class BossSkillsTest : public DungeonsTest {
protected:
    // Clears the field, so that the boss placed later is the one monster there.
    BossSkillsTest() {
        Game().StopDungeon();
        ZTEntity::ins->EnemyAllKill();
    }

    // It stands still and never swings, so that only its skills hurt.
    BossSkillEntity& Place(const std::string& name) {
        Hero().node->position = {};
        Hero()._updateLock = true;
        // The hero stands at the origin and the boss close by, the same for each boss, so the
        // skills start from equal distances.
        boss = Utils::CreateMonster(name, 1'000'000'000, 100'000, {2.3, -0.4});
        boss->_stats.move_speed = 0;
        boss->atkColl->node->SetActive(false);
        return *boss->node->Get<BossSkillEntity>();
    }

    Entity* boss = nullptr;
};

TEST_F(BossSkillsTest, EachSkillOfEachBossWarnsThenHurtsAndLetsTheBossGoOn) {
    // Numbers 1 to 10 are Boss1 to Boss10, and 11 to 17 are BossEq1 to BossEq7.
    for (int i = 1; i <= 17; i++) {
        const std::string name = i <= 10 ? Format("Boss{0}", i) : Format("BossEq{0}", i - 10);
        BossSkillEntity& skills = Place(name);
        for (BossSkillData& skill : skills.bossSkillList) {
            SCOPED_TRACE(name + " " + std::string(NameOf(skill.bossSkillType)));
            // Every skill is put off for 100 seconds, then the one under test is made ready, so
            // whatever hurts comes from it. The order matters, as this loop also covers that
            // skill.
            for (BossSkillData& other : skills.bossSkillList) other.coolTime = 100;
            skill.coolTime = 0;
            Hero().node->position = {};
            const int64_t before = Hero().GetHp();
            Run(0.9);
            // Summoning does no harm by itself, so the monsters are counted instead: the boss and
            // those it called.
            if (skill.bossSkillType == eBossSkill::Summon) {
                EXPECT_EQ(std::ssize(Monsters()), 1 + skill.summonCnt);
                continue;
            }
            // Within 0.9 seconds only the warning may have come. More health than before is
            // accepted, as the hero may recover.
            EXPECT_GE(Hero().GetHp(), before);
            Run(5);
            EXPECT_LT(Hero().GetHp(), before);
            EXPECT_FALSE(boss->_updateLock);
        }
        ZTEntity::ins->EnemyAllKill();
        Run(3);
    }
}

TEST_F(BossSkillsTest, ACastPushesBackOnlyWhatWasAboutToFire) {
    std::vector<BossSkillData>& skills = Place("BossEq7").bossSkillList;
    Run(0.2);
    // After 0.1 seconds the cast skill is back near its maximum. The one with 2 left was raised to
    // 4.5 and reads 4.4; the one with 3 left was far enough away and merely ran down to 2.9.
    for (size_t i = 0; const double left : {0, 2, 3}) skills.at(i++).coolTime = left;
    Run(0.1);
    EXPECT_NEAR(skills[0].coolTime, skills[0].coolTimeMax, 0.15);
    EXPECT_NEAR(skills[1].coolTime, 4.4, 0.05);
    EXPECT_NEAR(skills[2].coolTime, 2.9, 0.05);
}

TEST_F(BossSkillsTest, ThePoolsOfAFallenBossDryUp) {
    Place("Boss5").bossSkillList.at(0).coolTime = 0;
    Run(2.7);
    EXPECT_EQ(ZTObjectPool::Live("BossNovaBoom"), 3);
    boss->ForceDeath();
    Run(0.1);
    // Both counts must be 0, as neither can be negative: the three pools and their hit areas go
    // with the boss.
    EXPECT_EQ(ZTObjectPool::Live("BossNovaBoom") + ZTObjectPool::Live("ColliderAttack"), 0);
}

}  // namespace
