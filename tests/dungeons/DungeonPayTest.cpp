/*
 * Checks what winning a dungeon pays, without playing a battle. The tests call the pay functions
 * directly, then read the player's currencies, bag, post, clear records and analytics reports.
 * Options that shape a payment are set before it. Levels are passed counting from 0 while the
 * clear records hold how many are passed, so a win on level 29 reads back as 30.
 */
#include "PlayerTest.h"
#include "core/GameEventManager.h"
#include "data/RewardShowing.h"
#include "data/player/AnalyticsRecords.h"
#include "data/player/GamePlayData.h"
#include "dungeons/model/DungeonEntry.h"
#include "dungeons/model/MasterTrial.h"

namespace {

using testing::AllOf;
using testing::Each;
using testing::ElementsAre;
using testing::Pair;
using testing::SizeIs;
using enum CurrencyType;
using namespace Dungeons;

using DungeonPay = PlayerTest;

TEST_F(DungeonPay, EachPaysByItsLevelAndCountsTheClear) {
    struct Row {
        void (*pay)();
        CurrencyType currency;
        uint64_t amount, pieces;
    };
    // The two equipment rows stand on either side of a step: level 14 pays two pieces and no dice,
    // level 15 two pieces and 1 die.
    const Row rows[] = {
        {[] { PayGold(0, 500); }, GOLD, 500, 0},
        {[] { PayGold(29, 10'200); }, GOLD, 10'200, 0},
        {[] { PayGems(0); }, GEM, 30, 0},
        {[] { PayGems(14); }, GEM, 150, 0},
        {[] { PayEquipment(14); }, TRANSCENDENCE_DICE, 0, 2},
        {[] { PayEquipment(15); }, TRANSCENDENCE_DICE, 1, 2},
        {[] { PayScrolls(0); }, EQUIPMENT_STONE, 5, 0},
        {[] { PayScrolls(9); }, EQUIPMENT_STONE, 50, 0},
    };
    // Taken before the rows run, because PayScrolls(9) replaces the draw of this floor.
    const std::string draw = ToJson(GetFloor(9));
    for (int number = 0; const Row& row : rows) {
        SCOPED_TRACE(number++);
        // The rows share one player, so a gain is measured as a difference from what earlier rows
        // left.
        const uint64_t had = Player::GetCurrency(row.currency), pieces = Player::GetEqGetCnt();
        row.pay();
        EXPECT_EQ(Player::GetCurrency(row.currency) - had, row.amount);
        EXPECT_EQ(Player::GetEqGetCnt() - pieces, row.pieces);
    }
    EXPECT_NE(ToJson(GetFloor(9)), draw) << "a floor that is won is drawn anew";
    // The second payment of each kind has the higher level: 29, 14 and 15 leave 30, 15 and 16.
    EXPECT_THAT((std::array{Player::GetClearDiff(0), Player::GetClearDiff(1), Player::GetClearDiff(2)}),
                ElementsAre(30, 15, 16));
    const GamePlayData& play = Player::GetGamePlayData();
    EXPECT_THAT((std::array{play.repeatAbleGoldDungeonClearCount, play.repeatAbleJewelDungeonClearCount,
                            play.repeatAbleEquipmentDungeonClearCount, play.repeatAbleScrollDungeonClearCount}),
                Each(2));

    EXPECT_THAT(TakeReports("HARD_CURRENCY_EARNED"),
                ElementsAre("30,main,gem,jewel_dungeon_reward", "150,main,gem,jewel_dungeon_reward"));
    EXPECT_THAT(TakeReports("EQUIPMENT_EARNED"),
                AllOf(SizeIs(4), Each(testing::StartsWith("main,equipment_dungeon,"))));
    // The daily record adds up by kind: both scroll payments share one entry of 55.
    EXPECT_THAT(play._dailyCurrencyAppevent._listDailyCurrency,
                ElementsAre(CurrencyAppeventStore{1, "main", "dice", "equipment_dungeon", "-"},
                            CurrencyAppeventStore{5 + 50, "dungeon_clear", "equipment_scroll", "Relics", "-"}));
}

TEST_F(DungeonPay, TheEquipmentDungeonShowsItsPiecesBeforeTheDice) {
    // At 100 every piece comes out as grade A, so the expected grades do not depend on luck.
    TestTables::SetOption("DUNGEON_EQ_GRADE_A_PER_16", 100);
    std::vector<std::pair<eItemType, int>> shown;
    for (const RewardData& reward : PayEquipment(15).rewards) shown.emplace_back(reward.itemType, reward.grade);
    constexpr int kGradeA = 3;
    EXPECT_THAT(shown, ElementsAre(Pair(eItemType::Eq, kGradeA), Pair(eItemType::Eq, kGradeA),
                                   Pair(eItemType::TranscendenceDice, 0)));
}

TEST_F(DungeonPay, TheEquipmentDungeonPostsWhatTheBagRefusesAndOnlyTheRestCountsForThePass) {
    TestTables::SetOption("DUNGEON_EQ_REWARD_CNT_1", 3);
    TestTables::SetOption("BIWEEKLY_EVENT_UNLOCK_STAGE", 1);
    Record().biweeklyEventDataset.InitializeData();
    Record().biweeklyEventDataset.curEventThemeType = eBiweeklyThemeType::Stone;
    // With room for 1 the bag takes one piece and two are posted; with 0 all three are posted. The
    // rewards shown stay at 3, while the pass reports follow what the bag took.
    for (const size_t room : {1, 0}) {
        Player::GetEquipmentInventory().itemList.resize(EquipmentInventory::Capacity - room, Player::Weapon1());
        const size_t posts = Record().localPostList.size();
        EXPECT_THAT(PayEquipment(0).rewards, SizeIs(3));
        EXPECT_THAT(Record().localPostList, SizeIs(posts + 3 - room));
        EXPECT_THAT(TakeReports("BIWEEKLY_PASS_POINT_EARNED"), SizeIs(room));
    }
}

TEST_F(DungeonPay, AMasterPaysBeforeItTellsAndOnlyTheFirstTitleHasALesson) {
    int lessons = 0;
    GameEventManager::RegisterEventHandler(GameEventManager::TriggerEvent::FirstGetTitle,
                                           GameEventManager::Instance.Get(), [&](auto&) { lessons++; });
    for (const int level : {1, 2}) {
        // PayTitle books the level and the title at once and returns the telling as a callable.
        // Before tell() the count is level - 1: 0 at the first title, then the 1 left over from
        // it.
        const auto tell = MasterTrial::PayTitle(*SpecDataManager::GetTitleSpecDataByWeaponAndLevel(2, level));
        EXPECT_EQ(Player::GetMasterDungeonDataSet().GetDungeonDataByWeaponClass(2).clearedLevel, level);
        EXPECT_THAT(Player::GetTitleDataSet().TitleDatas(), SizeIs(level));
        EXPECT_EQ(lessons, level - 1);
        tell();
        Run(3.6);
        EXPECT_EQ(lessons, 1);
    }
}

}  // namespace
