/*
 * Tests the questions the game asks of its spec tables: rows by id, key, group, level, season or
 * date, and what comes back when no row fits. The tests work on sample tables, bend single rows
 * with TestTables::Change where they need to, and mostly compare ids. Some answers also depend on
 * the player's record or the clock, and some lookups write to the record, so the order of calls
 * within a test matters.
 */
#include <gmock/gmock.h>

#include "PlayerTest.h"
#include "core/PlayerPrefEx.h"
#include "core/Timer.h"
#include "core/UserConfiguration.h"
#include "engine/canvas/Widgets.h"

using testing::ElementsAre;
using Tables = SpecDataManager;

template <class Row>
static std::vector<int> Ids(const Rows<Row>& rows) {
    std::vector<int> ids;
    for (const Row* row : rows) ids.push_back(row->id);
    return ids;
}

// -1 stands for no row, whether the argument is an empty pointer or an empty optional.
static int IdOf(const auto& row) { return row ? int(row->id) : -1; }

class SpecLookups : public PlayerTest {
protected:
    static void Speak(int language) {
        PlayerPrefEx::setInt("lang", language);
        UserConfiguration::Instance()->UpdateLangugageInfo();
    }
};

TEST_F(SpecLookups, AMissingOptionIsReportedAtEveryRead) {
    Tables::GetOptionValue("NO_SUCH");
    Tables::GetOptionValue("NO_SUCH");
    Tables::GetOptionValue("FAST_BOSS_KILL_THR");
    EXPECT_THAT(TakeReports("SPEC_OPTION_NULL"), ElementsAre("NO_SUCH", "NO_SUCH"));
}

TEST_F(SpecLookups, ATextFallsBackToEnglishAndThenToItsKey) {
    // The key "all" has two rows, and the earlier one must win: German reads "de", not "later".
    // The language numbers 6 and 40 share cn_s, and French has no column and so gets English.
    Tables::SetLanguageData(
        ReadTable<LocalizedTextSpecData>("key,en,kr,de,es,pt,ru,cn_s,cn_t,jp,vn\n"
                                         "all,en,kr,de,es,pt,ru,cn_s,cn_t,jp,vn\n"
                                         "all,later,,later,,,,,,,\n"
                                         "english,Hello,,,,,,,,,\n"
                                         "empty,,,,,,,,,,\n"));
    constexpr int kFrench = 14;
    for (const auto& [language, column] : {std::pair(10, "en"),
                                           {23, "kr"},
                                           {15, "de"},
                                           {34, "es"},
                                           {28, "pt"},
                                           {30, "ru"},
                                           {6, "cn_s"},
                                           {40, "cn_s"},
                                           {41, "cn_t"},
                                           {22, "jp"},
                                           {39, "vn"},
                                           {kFrench, "en"}}) {
        Speak(language);
        EXPECT_EQ(Tables::GetLocalizedText("all"), column);
        EXPECT_EQ(Tables::GetLocalizedText("english"), "Hello");
        EXPECT_EQ(Tables::GetLocalizedText("empty"), "empty");
        EXPECT_EQ(Tables::GetLocalizedText("unknown"), "unknown");
    }
}

TEST_F(SpecLookups, ManagedTextsShowTheirLatestGetterAndForgetDestroyedWidgets) {
    Text* reused = Make<Text>();
    Text* gone = Make<Text>();
    Tables::ManageText(reused, [] { return "first"; });
    Tables::ManageText(reused, [] { return "second"; });
    // Would throw if the update still called it after its widget is destroyed.
    Tables::ManageText(gone, []() -> std::string { throw std::logic_error("its widget is gone"); });
    gone->node->Destroy();
    Frame();
    Tables::UpdateManagedTexts();
    EXPECT_EQ(reused->text, "second");
}

TEST_F(SpecLookups, GroupsKeepTheTablesOrderAndCardsOfHigherStarsAreFoundOnlyByKey) {
    // The last row, id 270, joins group 1 and must come last in it.
    TestTables::Change([](GameSpec& spec) { spec.spec_equipment.back().group = 1; });
    EXPECT_THAT(Ids(Tables::GetEquipmentGroup(1)), ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 270));
    EXPECT_TRUE(Tables::GetEquipmentGroup(99).empty());
    EXPECT_THAT(Ids(Tables::GetEquipmentSpecDatas(1, 5, 2)), ElementsAre(35, 45, 55));
    // A third argument of -1 sets no condition, which widens the answer from 3 rows to 12.
    EXPECT_EQ(Tables::GetEquipmentSpecDatas(1, 5, -1).size(), 12u);
    EXPECT_EQ(Tables::GetMonsterCardsOfGrade(3).size(), 10u);
    EXPECT_EQ(IdOf(Tables::GetMonsterCardSpecData("2_3_2")), 26);
    EXPECT_EQ(IdOf(Tables::GetMonsterCardSpecData(2, 3, 4)), -1);
    EXPECT_EQ(Tables::GetMonsterCardSynergySpecData(17)->val_1, "area_2");
    EXPECT_THAT(Ids(Tables::GemSpecialPackageList()), ElementsAre(40));
}

TEST_F(SpecLookups, PositionsOutsideATableAnswerNothingButVipLevelsTheNearestRow) {
    for (const int id : {-3, 0, 16}) EXPECT_EQ(IdOf(Tables::GetSkinSpecData(id)), -1);
    // Levels are pulled into the table, 0 to row 1 and 99 to row 5, while a skin's id outside its
    // table finds nothing.
    for (const auto& [level, row] : {std::pair(0, 1), {1, 1}, {2, 2}, {99, 5}})
        EXPECT_EQ(IdOf(Tables::GetVipSpecData(level)), row);
}

TEST_F(SpecLookups, CloversUnlockLevelsByExperienceAndEachGameSpeedOnce) {
    EXPECT_EQ(Tables::GetExpToCloverSpecData(1, 10)->lv, 2);
    EXPECT_EQ(Tables::GetCloverNeedExp(1, 10)->lv, 3);
    EXPECT_EQ(Tables::GetCloverNeedExp(1, 20), nullptr);

    // The first call sets up the starting list. Later calls say whether a speed was added, which
    // the first LevelUp(4) does not bring about and the second does.
    Tables::LoadGameSpeedList();
    Record().clover.LevelUp(4);
    EXPECT_FALSE(Tables::LoadGameSpeedList());
    Record().clover.LevelUp(4);
    EXPECT_TRUE(Tables::LoadGameSpeedList());
    EXPECT_THAT(Tables::gameSpeedList, ElementsAre(1.5f, 2.f));
}

TEST_F(SpecLookups, TimePacksLeaveOutWhatIsNotLiveOrNamedAndThePetPackUntilThereArePetsAndAPurchase) {
    // Pack 11 is no longer live here and the last two arguments name 12 and 13, which leaves 14
    // and 15.
    TestTables::Change([](GameSpec& spec) { spec.spec_shop[4].live = 0; });
    EXPECT_THAT(Ids(Tables::GetShopTimeProductSpecData("timePack", 20, 24, 12, 13)), ElementsAre(14, 15));
    // A purchase alone does not bring pack 33; the stage at which pets come must be reached as
    // well.
    Record().shopProduct._petPackBuy = 1;
    EXPECT_THAT(Ids(Tables::GetShopTimeProductSpecData("timePack", 20, 24, 12, 13)), ElementsAre(14, 15));
    Player::SetStageCheat(1000);
    EXPECT_THAT(Ids(Tables::GetShopTimeProductSpecData("timePack", 20, 24, 12, 13)), ElementsAre(14, 15, 33));
}

TEST_F(SpecLookups, ATimePackWaitsUntilItsKeysAndDiceAreOfUse) {
    TestTables::Change([](GameSpec& spec) {
        // Pack 14 now holds card keys and pack 15 dice. They are shown once monster cards are
        // opened and once an item has the highest grade.
        spec.spec_shop[7].item_1 = "cardPoint3";
        spec.spec_shop[8].item_2 = "dice_transcendence";
    });
    const auto packs = [] { return Ids(Tables::GetShopTimeProductSpecData("timePack", 20, 24, 11, 12)); };
    EXPECT_THAT(packs(), ElementsAre(13));
    Player::GetOption().monsterCardOpened = true;
    EXPECT_THAT(packs(), ElementsAre(13, 14));
    Player::GetEquipmentInventory().itemList.front()->grade = EquipmentItem::MAX_GRADE;
    EXPECT_THAT(packs(), ElementsAre(13, 14, 15));
}

TEST_F(SpecLookups, ASeasonBeyondTheTableRepeatsTheNewest) {
    // Row 1 moves to season 5, the newest. Season 9 lies beyond it and repeats it, but season 3, a
    // gap within the table, is empty.
    TestTables::Change([](GameSpec& spec) { spec.spec_season_pass[0].sorting = 5; });
    EXPECT_THAT(Ids(Tables::GetSeasonPassSpecDatas(9)), ElementsAre(1));
    EXPECT_THAT(Ids(Tables::GetSeasonPassSpecDatas(1)), ElementsAre(2, 3, 4, 5));
    EXPECT_TRUE(Tables::GetSeasonPassSpecDatas(3).empty());
    EXPECT_THAT(Ids(Tables::GetStagePassSpecDatas()), ElementsAre(6, 7, 8, 9, 10));
}

TEST_F(SpecLookups, AStepPastTheSeasonPassPutsThePlayerAtItsEnd) {
    SeasonPassInfo& pass = Record().seasonPassInfo;
    // The lookup also writes to the record: it enters the season, and step 7, past the last row,
    // becomes 5.
    pass._lastSeason = 0;
    EXPECT_EQ(IdOf(Tables::GetSeasonPassSpecData(0)), 1);
    EXPECT_EQ(pass._lastSeason, 1);
    EXPECT_EQ(IdOf(Tables::GetSeasonPassSpecData(7)), 5);
    EXPECT_EQ(pass._obscuredStep, 5);
}

TEST_F(SpecLookups, BeforeTheFirstSeasonThePassHasNoStepsAndIsLeftAlone) {
    TestTables::SetOption("SEASON_START_DATE_YYYYMMDD", 20260201);
    SeasonPassInfo& pass = Record().seasonPassInfo;
    pass._lastSeason = 0;
    pass._obscuredCnt = 40;
    EXPECT_EQ(Tables::GetSeasonPassSpecData(0), nullptr);
    EXPECT_EQ(pass._obscuredCnt, 40);
}

TEST_F(SpecLookups, ASeasonEventLastsThroughItsGracePeriod) {
    const auto eventAt = [](const char* time) {
        Timer::Start(Utils::ConvertStringToDateTime(time));
        return IdOf(Tables::GetCurSeasonEventSpecData());
    };
    EXPECT_EQ(eventAt("2025/12/31 23:59:59"), -1);
    EXPECT_EQ(eventAt("2026/01/01 00:00:00"), 2);
    EXPECT_EQ(eventAt("2026/02/07 23:59:59"), 2);
    EXPECT_EQ(eventAt("2026/02/08 00:00:00"), -1);
    // Without a grace date the event ends with 31 January instead of 7 February.
    TestTables::Change([](GameSpec& spec) { spec.spec_season_event[1].grace_period_date = ""; });
    EXPECT_EQ(eventAt("2026/01/31 23:59:59"), 2);
    EXPECT_EQ(eventAt("2026/02/01 00:00:00"), -1);
}

TEST_F(SpecLookups, AnEventsCostumeStaysHiddenUntilItStarts) {
    EXPECT_THAT(Ids(Tables::GetSkinSpecDatasWithSeasonEvent(1, 3)), ElementsAre(3));
    Timer::Start(DateTime(2026, 3, 1));
    EXPECT_THAT(Ids(Tables::GetSkinSpecDatasWithSeasonEvent(1, 3)), ElementsAre(3, 15));
}

TEST_F(SpecLookups, WavesGoOnByTheFormulas) {
    // Wave 3 stands in the table, so its changed row must win over the formula.
    TestTables::Change([](GameSpec& spec) { spec.spec_wave[2].hp = 1; });
    EXPECT_FALSE(Tables::GetWaveSpecData(0));
    EXPECT_EQ(Tables::GetWaveSpecData(3)->hp, 1);
    EXPECT_TRUE(Tables::GetWaveSpecData(41) == (WaveSpecData{41, 41, 17250, 200}));
    EXPECT_EQ(Tables::GetWaveSpecData(39999)->hp, 79'441'766'282'300);
}

TEST_F(SpecLookups, RegionBossesGoOnEveryThousandStages) {
    // Bosses stand every 50 stages up to 2250, the 45th, and every 1000 after it: 2251 leads to
    // boss 46 at 3250, and 7250 is boss 50, as 45 + (7250 - 2250) / 1000. The monsters come round
    // after seven, so boss 50 has monster 1 again. The last column is -1 where no boss went
    // before.
    constexpr struct {
        int stage, next, wave, monster, previous;
    } kCases[] = {
        {1, 1, 50, 1, -1},       {50, 1, 50, 1, -1},      {51, 2, 100, 2, 1},      {2250, 45, 2250, 3, 44},
        {2251, 46, 3250, 4, 45}, {3250, 46, 3250, 4, 45}, {3251, 47, 4250, 5, 46}, {7250, 50, 7250, 1, 49},
    };
    for (const auto& [stage, next, wave, monster, previous] : kCases) {
        const auto boss = Tables::GetWaveReward(stage).value();
        EXPECT_EQ(std::tuple(boss.id, boss.wave, boss.monster_id), std::tuple(next, wave, monster)) << stage;
        EXPECT_EQ(IdOf(Tables::GetWaveRewardPrev(stage)), previous) << stage;
    }
    const auto boss = Tables::GetWaveReward(3250).value();
    EXPECT_EQ(boss.hp, 1000LL * 1001 * 1000 + 1'177'756'260'516'800);
    EXPECT_EQ(boss.atk, 30 * 321 + 200);

    // With three rows left the formulas no longer go on, and the last row answers for stages
    // beyond it.
    TestTables::Change([](GameSpec& spec) { spec.spec_wave_reward.resize(3); });
    EXPECT_EQ(IdOf(Tables::GetWaveReward(9999)), 3);
    EXPECT_EQ(IdOf(Tables::GetWaveRewardPrev(9999)), 2);
}
