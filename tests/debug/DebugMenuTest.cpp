#include <gmock/gmock.h>

#include <set>

#include "StageTest.h"
#include "core/Timer.h"
#include "core/UserConfiguration.h"
#include "debug/DebugOptions.h"
#include "debug/SmallTools.h"
#include "engine/io/Storage.h"
#include "engine/script/Inspection.h"
#include "rules/HeroStatSystem.h"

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
    for (const char* line : {"debug Nothing", "debug nothing 1", "debug addValue many", "debug CurStat luck"})
        EXPECT_ANY_THROW(Play(line)) << line;
    EXPECT_EQ(DebugOptions::Current.addValue, 50);
}

TEST_F(DebugMenuTest, StagesMoveWithinTheirBounds) {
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
    Play("debug WantAddSkillLevel -99\ndebug AddAllSkillLevel");
    EXPECT_EQ(skill.level, 1);
    EXPECT_EQ(std::ranges::count(skill.runes, false, &Rune::locked), 2);
    Play("debug WantAddSkillLevel 2147483647\ndebug AddAllSkillLevel");
    EXPECT_TRUE(skill.IsMaxLevel());
}

TEST_F(DebugMenuTest, AStatIsSetAddedToAndGivenBack) {
    const auto speed = [] { return HeroStatSystem::Instance->CachedValue.attack_speed; };
    const float own = speed();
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
    Record().vipInfo.AddPoint(1'000'000, "", "", false);
    const auto total = vip._accumulatedPoint;
    Play("debug AddVipLevelUp");
    EXPECT_EQ(vip._accumulatedPoint, total);
}

TEST_F(DebugMenuTest, ASeasonsEndMovesInTheSchedulesZone) {
    const DateTime now = Timer::Time();
    const SeasonEventSpecData* row = SpecDataManager::GetCurSeasonEventSpecData();
    Play("debug resetSeasonEventPeriod");
    ASSERT_EQ(now.Text("HH:mm"), "12:00");
    EXPECT_EQ(row->end_date, "2026-01-05 03:50");
    EXPECT_EQ(row->grace_period_date, "2026-01-05 03:01");
}

TEST_F(DebugMenuTest, TheDumpMakesItsFolder) {
    Play("debug UserDataSave");
    const std::string name = "userData_1_5_12_0_" + std::to_string(Timer::Time().Second()) + ".json";
    EXPECT_EQ(Files::Read(Files::DataFolder() + "/UserData/" + name), ToJson(Record()));
}

TEST_F(DebugMenuTest, TheMeterCountsTheHerosHitsWhileItRuns) {
    UserConfiguration& config = *UserConfiguration::Instance();
    Play("debug StartDps");
    config.AddDamage(4000);
    EXPECT_EQ(config._curDps, 0);
    Clock::Sleep(4.5);
    config.AddDamage(8000);
    EXPECT_EQ(config._curDpsString, "3,000");
    EXPECT_EQ(config._dpsTimeString, "00:04");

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
    EXPECT_EQ(shown->Get<CurveToJson>()->curve.size(), 101u);
    EXPECT_FLOAT_EQ(shown->Get<CurveToJson>()->v.at(25), 0.5);
    EXPECT_FALSE(shown->Find("shy")->ActiveSelf());
    Sample& sample = *shown->Get<Sample>();
    sample.Use(0);
    EXPECT_EQ(sample.items[0]->Count(), sample.items[0]->Max() - 1);
}

}  // namespace
