/*
 * Tests the debug menu in three ways: by tapping through its console, by debug lines in a script,
 * and by pressing entries in code. The first tests check single entries and the tools around them,
 * reading the result from Player, the record or the screen. DebugSwitches holds questions about
 * the effects of switches, and its test asks them with the switch off, where the answer must be
 * no, and on, where it must be yes. Switches are put back afterwards, because the whole table runs
 * on one game.
 */
#include <gmock/gmock.h>
#include <sys/stat.h>

#include <set>

#include "StageTest.h"
#include "battle/field/ScreenEffects.h"
#include "battle/units/HeroEntity.h"
#include "core/Timer.h"
#include "core/UserConfiguration.h"
#include "debug/DebugOptions.h"
#include "debug/SmallTools.h"
#include "engine/io/Storage.h"
#include "engine/script/Inspection.h"
#include "progression/model/QuestSystem.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/HeroStatSystem.h"
#include "rules/MonsterFormulas.h"
#include "skills/caster/SkillEntity.h"
#include "stage/hud/CvsInGame.h"
#include "stage/scenery/BackgroundSpawner.h"

namespace {

TEST(DebugTables, HoldEveryEntryOnce) {
    std::set<std::string> names, categories;
    for (const DebugEntry& entry : DebugOptions::Entries()) {
        EXPECT_TRUE(names.insert(entry.name).second) << entry.name;
        if (!entry.category.empty()) categories.insert(entry.category);
    }
    for (const DebugField& field : DebugOptions::Fields()) EXPECT_TRUE(categories.contains(field.category));
}

class DebugMenuTest : public StageTest {
protected:
    DebugMenuTest() {
        // The menu must be on offer before the game boots, for the tests then look for its button
        // on the screen.
        DebugOptions::Offer();
        BootAt(1);
    }

    void OpenConsole() {
        Play("until debugButton 5\ntap debugButton\ntype entryCode " + UserConfiguration::Instance()->debugEntryCode);
        Run(0.1);
    }
};

TEST_F(DebugMenuTest, TheConsoleWantsItsCodeOnceAndLeavesByTheBackKey) {
    Play("until debugButton 5\ntap debugButton\ntype entryCode wrong");
    EXPECT_FALSE(Visible("consolePanel"));
    Play("back\nrun 0.1");
    OpenConsole();
    EXPECT_TRUE(Visible("consolePanel"));

    Play("back\nrun 0.1\ntap debugButton");
    EXPECT_TRUE(Visible("consolePanel"));
}

TEST_F(DebugMenuTest, AFoundEntryReadsTheFieldAboveIt) {
    OpenConsole();
    // The filter takes no notice of case. 7x is no number and is refused, so the value stays 7 and
    // the enhance stage later rises by that much.
    Play("type filter scrolldungeonup\nrun 0.1\ntype fieldValue 7\ntype fieldValue 7x\ntap entryButton");
    EXPECT_FALSE(Visible("entryButton", 2));
    EXPECT_EQ(DebugOptions::Current.DungeonValue, 7);
    const int32_t floor = Player::GetEnhanceStage();
    Tap("entryButton");
    EXPECT_EQ(Player::GetEnhanceStage(), floor + 7);

    Play("type filter AddStat\nrun 0.1\ntap previous");
    EXPECT_EQ(DebugOptions::Current.CurStat, DebugStats().back());
}

TEST_F(DebugMenuTest, EveryCategoryCanBeReadAndReached) {
    OpenConsole();
    for (int category = 1; Visible("categoryButton", category); category++) {
        Tap("categoryButton", category);
        Frame();
        for (const std::string& flaw : InspectScreen())  // code names look like the keys of texts
            if (flaw.starts_with("consolePanel")) EXPECT_THAT(flaw, testing::HasSubstr("bare key"));
    }
}

TEST_F(DebugMenuTest, TheScriptRefusesWhatItDoesNotKnow) {
    // An unknown entry, an unknown field, a word for a number and an unknown stat; none of them
    // may be let through.
    for (const char* line : {"debug Nothing", "debug nothing 1", "debug addValue many", "debug CurStat luck"})
        EXPECT_ANY_THROW(Play(line)) << line;
    EXPECT_EQ(DebugOptions::Current.addValue, 50);
}

TEST_F(DebugMenuTest, StagesMoveWithinTheirBounds) {
    // The steps of 100 and 1000 are refused where they would end at stage 1: 102 goes to 2, but
    // 101 and 1001 stay. The single step does reach 1. The best stage rises with the stage and
    // does not fall with it.
    const struct {
        uint64_t from;
        const char* entry;
        uint64_t stage, best;
    } kCases[] = {
        {5, "StageUp1000", 1005, 1005},  {1, "StageDown1", 1, 1},       {2, "StageDown1", 1, 2},
        {101, "StageDown100", 101, 101}, {102, "StageDown100", 2, 102}, {1001, "StageDown1000", 1001, 1001},
    };
    for (const auto& [from, entry, stage, best] : kCases) {
        Player::SetStageCheat(from);
        DebugOptions::Press(entry);
        EXPECT_EQ(std::pair(Player::GetStage(), Player::GetBestStage()), std::pair(stage, best)) << entry << from;
    }
}

TEST_F(DebugMenuTest, SkillLevelsUnlockRunesAndStayInRange) {
    Skill& skill = Record().skillDataSet.GetSkill(1);
    skill.level = 1;
    Play("debug AddAllSkillLevel");
    EXPECT_EQ(skill.level, 11);
    // 11 - 99 would be far below 1, so the level stops at 1. The runes opened on the way up to 11
    // stay open.
    Play("debug WantAddSkillLevel -99\ndebug AddAllSkillLevel");
    EXPECT_EQ(skill.level, 1);
    EXPECT_EQ(std::ranges::count(skill.runes, false, &Rune::locked), 2);
    // The largest int32_t: a plain 32-bit sum with the level would overflow, so the limit cannot
    // wait until after it.
    Play("debug WantAddSkillLevel 2147483647\ndebug AddAllSkillLevel");
    EXPECT_TRUE(skill.IsMaxLevel());
}

TEST_F(DebugMenuTest, AStatIsSetAddedToAndGivenBack) {
    const auto speed = [] { return HeroStatSystem::Instance->CachedValue.attack_speed; };
    const float own = speed();
    // SetStat comes twice to show that it replaces the value; adding would give 250.
    Play("debug CurStat attack_speed\ndebug CurChangeValue 125\ndebug SetStat\ndebug SetStat");
    EXPECT_FLOAT_EQ(speed(), 125);
    Play("debug AddStat\nrun 0.1");
    EXPECT_EQ(TextOf("_valueText", 2), "2.5");
    EXPECT_TRUE(Visible("_rowTemplate", 68));
    EXPECT_FALSE(Visible("_rowTemplate", 69));
    Play("debug StatCheatOff\ndebug ResetStatChange");
    EXPECT_FLOAT_EQ(speed(), own);
    EXPECT_FALSE(Visible("_rowTemplate"));
}

TEST_F(DebugMenuTest, AVipLevelIsAddedAndNothingIsTakenAtTheTop) {
    const VipInfo& vip = Record().vipInfo;
    Play("debug StageUp1000\ndebug AddVipLevelUp");
    EXPECT_EQ(std::pair(vip._obscuredVip, vip._obscuredPoint), std::pair(1, 0));
    // A million points lead to the top level, where one more level up must not raise the total.
    Record().vipInfo.AddPoint(1'000'000, "", "", false);
    const auto total = vip._accumulatedPoint;
    Play("debug AddVipLevelUp");
    EXPECT_EQ(vip._accumulatedPoint, total);
}

TEST_F(DebugMenuTest, ASeasonsEndMovesInTheSchedulesZone) {
    const DateTime now = Timer::Time();
    const SeasonEventSpecData* row = SpecDataManager::GetCurSeasonEventSpecData();
    // The press changes the row that was looked up before it. The schedule's dates are 9 hours
    // behind the game's clock: 12:00 becomes 03:00, and the end is set 50 minutes after that, the
    // grace period's end 1 minute after.
    Play("debug resetSeasonEventPeriod");
    ASSERT_EQ(now.Text("HH:mm"), "12:00");
    EXPECT_EQ(row->end_date, "2026-01-05 03:50");
    EXPECT_EQ(row->grace_period_date, "2026-01-05 03:01");
}

TEST_F(DebugMenuTest, TheDumpMakesItsFolder) {
    Play("debug UserDataSave");
    // Month, day, hour and minute are those of the test clock, without leading zeros; only the
    // seconds are asked for.
    const std::string name = "userData_1_5_12_0_" + std::to_string(Timer::Time().Second()) + ".json";
    EXPECT_EQ(Files::Read(Files::DataFolder() + "/UserData/" + name), ToJson(Record()));
}

TEST_F(DebugMenuTest, TheMeterCountsTheHerosHitsWhileItRuns) {
    UserConfiguration& config = *UserConfiguration::Instance();
    Play("debug StartDps");
    // At the first hit no time has passed, and the rate stays 0. Later on whole seconds count:
    // after 4.5 seconds, 12,000 damage over 4 makes 3,000.
    config.AddDamage(4000);
    EXPECT_EQ(config._curDps, 0);
    Clock::Sleep(4.5);
    config.AddDamage(8000);
    EXPECT_EQ(config._curDpsString, "3,000");
    EXPECT_EQ(config._dpsTimeString, "00:00:04");

    Play("debug StartDps");
    Kill(AwaitMonster());
    EXPECT_GT(config._allDamage, 0);
    Play("debug EndDps");
    const int64_t total = config._allDamage;
    Kill(AwaitMonster());
    EXPECT_EQ(config._allDamage, total);
}

TEST_F(DebugMenuTest, SmallToolsWorkFromATemplate) {
    Node* shown = ShowXml(R"(
        <node is="CurveToJson Sample" keys="GOLD_DUNGEON">
          <curve time="0" value="0"/><curve time="1" value="2"/>
          <node name="itemViews" is="PeriodicItemView"><text name="remainedTime"/></node>
          <node name="shy" is="TestActive"/>
        </node>)");
    // The curve is sampled in steps of 0.01 from 0 to 1, ends included, hence 101 values. Number
    // 25 is at time 0.25, where the line from 0 to 2 gives 0.5.
    EXPECT_EQ(shown->Get<CurveToJson>()->curve.size(), 101u);
    EXPECT_FLOAT_EQ(shown->Get<CurveToJson>()->v.at(25), 0.5);
    EXPECT_FALSE(shown->Find("shy")->ActiveSelf());
    Sample& sample = *shown->Get<Sample>();
    sample.Use(0);
    EXPECT_EQ(sample.items[0]->Count(), sample.items[0]->Max() - 1);

    const std::string pipe = Files::DataFolder() + "/pipe";  // reading it waits for the command
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    // The echo cannot end before the pipe is opened for reading, so ExecuteCommand must return
    // without waiting for the shell, or the Read below would not be reached.
    CmdExecutor::ExecuteCommand("echo done >'" + pipe + "'");
    EXPECT_EQ(Files::Read(pipe), "done\n");
}

// ---- The switches

class DebugSwitches : public DebugMenuTest {
protected:
    static UserConfiguration& Config() { return *UserConfiguration::Instance(); }

    // Like the other questions here, this one is asked twice, first with its switch off, so it
    // sets up its scene anew. 40 units lie between the two, and both must stay exactly where they
    // were put.
    bool NobodyWalks() {
        Entity& monster = AwaitMonster();
        monster.node->position = {20, 0};
        Hero().node->position = {-20, 0};
        Run(0.5);
        return monster.GetPosition() == Vec3(20, 0) && Hero().GetPosition() == Vec3(-20, 0);
    }

    bool TheHeroStrikesNobody() {
        // Standing on the monster puts it within reach, so a hero who may strike would do so
        // within the 120 frames.
        Hero().node->position = AwaitMonster().GetPosition();
        Run(1);  // a swing that has begun is ended
        bool strikes = false;
        for (int frame = 0; frame < 120; frame++, Frame()) strikes |= Hero()._state == eState::Attack;
        return !strikes;
    }

    bool TheHeroKillsAndIsNotHurt() {
        HitInfo blow{._entity = &AwaitMonster(), ._damage = 1000};
        const int64_t before = Hero().GetHp();
        Hero().BeHit(blow);
        return Hero().GetHp() == before && Hero().GetHitInfo(true, false)->_damage == 9'999'999'999;
    }

    bool NothingCools() {
        SkillEntity& caster = *SkillEntity::OfHero();
        caster.CoolTimeFillMax(eSkillType::Skill_2);
        CvsInGame::ins->_swapCoolTime = 5;
        Frame();
        return caster.GetCoolTime(eSkillType::Skill_2).remaining <= 0 && CvsInGame::ins->_swapCoolTime <= 0;
    }

    // Without the switch the story would begin.
    static bool TheTutorialIsFinished() {
        if (!UserConfiguration::SkipTutorial()) return false;
        Record().gamePlayData.tutorialFinished = false;
        TutorialManager::Initialize();
        return Record().gamePlayData.tutorialFinished;
    }

    // The device is an hour behind the server.
    static bool TheSeasonEndsByTheDevice() {
        // The end date is put back first: an earlier press has already moved it, and without a
        // running event the lookup below would have no row to give.
        TestTables::Change([](GameSpec& spec) { spec.spec_season_event[1].end_date = "2026/01/31 23:59:59"; });
        Timer::Start(Utils::ConvertFromUnixTimestamp(Clock::Date() + 3600));
        const SeasonEventSpecData& season = *SpecDataManager::GetCurSeasonEventSpecData();
        DebugOptions::Press("resetSeasonEventPeriod");
        // By the server's time the end would be now + 50 minutes - 9 hours, by the device's an
        // hour less. The limit lies midway between the two, so a few seconds of delay do not
        // matter.
        return Utils::DateOf(season.end_date) < Timer::Time().AddSeconds(50 * 60 - 9 * 3600 - 1800);
    }

    // Only the menu's own monsters come, their deaths win nothing, and the hero outlives whatever they do.
    bool TheFieldIsATestingGround() {
        RunUntil([] { return Game()._isPlaying; });
        Run(5);
        const uint64_t stage = Player::GetStage();
        const BackgroundSpawner& scenery = *root.GetBelow<BackgroundSpawner>().at(0);
        // In five seconds the stage's own monsters would have appeared. Leaving early keeps the
        // EXPECT lines below, which hold only in the testing ground, from failing while the switch
        // is off.
        if (!Monsters().empty() || scenery.Current->node->Active()) return false;
        DebugOptions::Press("CreateMonster");
        Run(1.1);
        EXPECT_EQ(Monsters().size(), 5u);
        HitInfo blow{._entity = Monsters().front(), ._damage = Hero().GetMaxHp() * 100};
        Hero().BeHit(blow);
        EXPECT_EQ(Hero().GetHp(), 1);
        DebugOptions::Press("RemoveMonster");
        Run(5);
        return Game()._isPlaying && Player::GetStage() == stage && Monsters().empty();
    }

    template <class Answer>
    static Answer InTestMode(const std::function<Answer()>& ask) {
        // The mode is ended after the answer, so the next promise meets the usual field.
        Config().monsterTestMode = true;
        const Answer answer = ask();
        Config().monsterTestMode = false;
        return answer;
    }

    // No other monster of this kind lives here.
    int64_t SummonedOfKind2() {
        const auto count = [] {
            return std::ranges::count(Monsters(), "Enemy2", [](const Entity* unit) { return unit->node->name; });
        };
        // Counts the gain, as monsters from an earlier call may still be standing.
        const int64_t before = count();
        DebugOptions::Press("CreateMonster");
        Run(1.1);
        return count() - before;
    }

    bool IsStillAfter(double seconds) {
        // A quake left from an earlier call would spoil the answer, so it has to end first.
        RunUntil([] { return !Utils::earthQuake; });
        DebugOptions::Press("CameraShakeTest");
        Run(seconds);
        return Utils::shake == Vec3();
    }
};

TEST_F(DebugSwitches, EachChangesWhatItPromisesAndNothingWithoutTheMenu) {
    // dontSave is kept if the request still stands after Save. monsterCreateCount needs monsterIdx
    // 2 because only that kind is counted. The camera switches share one question, stillness after
    // 0.3 seconds: a quake of 0.1 is over by then, one delayed by 1 has not begun, and factor 0
    // moves nothing.
    const struct {
        const char *name, *value;
        std::function<bool()> isKept;
    } promises[] = {
        {"dontSave", "true", [] { return Player::saveCalled = true, Player::Save(), Player::saveCalled; }},
        {"_moveBan", "true", [&] { return NobodyWalks(); }},
        {"_heroAttackBan", "true", [&] { return TheHeroStrikesNobody(); }},
        {"heroPowerUp", "true", [&] { return TheHeroKillsAndIsNotHurt(); }},
        {"cooltimeCheat", "true", [&] { return NothingCools(); }},
        {"skipTutorial", "true", TheTutorialIsFinished},
        {"dateSecAdder", "3600", [] { return QuestSystem::Tomorrow().Hour() == 1; }},
        {"UseTimeCheat", "true", TheSeasonEndsByTheDevice},
        {"monsterTestMode", "true", [&] { return TheFieldIsATestingGround(); }},
        {"heroState", "Stun",
         [] {
             return InTestMode<bool>([] {
                 Hero().SetAnimation(eState::Idle, true, -1, true);
                 return Hero()._state == eState::Stun;
             });
         }},
        {"monsterHp", "77",
         [] { return InTestMode<int64_t>([] { return Utils::GetMonsterHp(eStageType::Wave, 5, true); }) == 77; }},
        {"monsterDamage", "78",
         [] {
             return InTestMode<int64_t>([] { return Utils::GetMonsterAtkDamage(eStageType::Wave, 5, false); }) == 78;
         }},
        {"monsterIdx", "2", [&] { return SummonedOfKind2() == 5; }},
        {"monsterCreateCount", "7", [&] { return Config().monsterIdx = 2, SummonedOfKind2() == 7; }},
        {"camDuration", "0.1", [&] { return IsStillAfter(0.3); }},
        {"camDelay", "1", [&] { return IsStillAfter(0.3); }},
        {"camFactor", "0", [&] { return IsStillAfter(0.3); }},
        {"camMinus", "0.5", [&] { return IsStillAfter(0.3); }},
    };
    for (const DebugField& field : DebugOptions::Switches()) {
        SCOPED_TRACE(field.name);
        const auto promise = std::ranges::find(promises, field.name, [](const auto& each) { return each.name; });
        // A switch added to the menu without a row above fails here, so the table cannot fall
        // behind.
        ASSERT_NE(promise, std::end(promises)) << "what does it promise?";
        const std::string before = field.get();
        // Asked first with the switch off: a promise that held anyway would prove nothing.
        EXPECT_FALSE(promise->isKept());
        field.set(promise->value);
        EXPECT_TRUE(promise->isKept());
        field.set(before);
        RunUntil([] { return Game()._isPlaying; });
    }

    Config().heroPowerUp = true;
    EXPECT_TRUE(UserConfiguration::HeroPowerUp());
    // The field stays true, and still the accessor says no once the menu is not offered.
    UserConfiguration::debugMenuOffered = false;
    EXPECT_FALSE(UserConfiguration::HeroPowerUp());
}

}  // namespace
