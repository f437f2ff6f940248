#include <gmock/gmock.h>

#include "PlayerTest.h"
#include "core/Timer.h"

using testing::SizeIs;

class EventRecordsTest : public PlayerTest {
protected:
    EventRecordsTest() {
        TestTables::SetOption("BIWEEKLY_EVENT_UNLOCK_STAGE", 1);
        Record().localPostList.clear();
        biweekly.InitializeData();
    }
    BiweeklyEventDataSet& biweekly = Record().biweeklyEventDataset;
    DynamicSeasonEventData& season = Record().DynamicSeasonEvent;
};

TEST_F(EventRecordsTest, TheBiweeklyRecordFollowsTheScheduleAndMailsLeftTickets) {
    EXPECT_EQ(std::pair(biweekly._id, biweekly.curEventThemeType), std::pair(2, eBiweeklyThemeType::Firefly));
    EXPECT_THAT(biweekly._gameBillBoard->_boardList, SizeIs(35));
    EXPECT_THAT(biweekly._dailyReward->_rewardCellList, SizeIs(14));
    biweekly.AddCurrency(3, "", "");
    for (const auto& [day, id, tickets, posts] : {std::tuple(11, 2, 3, 0), {12, -1, 0, 1}, {19, 3, 0, 1}}) {
        Timer::Start(DateTime(2026, 1, day));
        EXPECT_EQ(biweekly.CheckNowOpenedEvent(), id != -1);
        EXPECT_EQ(std::pair(biweekly._id, biweekly._obscuredCurrency), std::pair(id, tickets));
        EXPECT_THAT(Record().localPostList, SizeIs(posts));
    }
    EXPECT_EQ(biweekly._gameBillBoard->_grandType, "monstercard");
}

TEST_F(EventRecordsTest, PartsThatTheRecordLacksAreMadeAnewWithinTheEvent) {
    biweekly.AddCurrency(3, "", "");
    biweekly._gameBillBoard.reset();
    biweekly._dailyReward.reset();
    biweekly._eventPass.reset();
    biweekly._eventShop.reset();
    biweekly.InitializeData();
    EXPECT_THAT(biweekly._gameBillBoard->_boardList, SizeIs(35));
    EXPECT_THAT(biweekly._dailyReward->_rewardCellList, SizeIs(14));
    EXPECT_EQ(biweekly._eventPass->_step, 1);
    EXPECT_TRUE(biweekly._eventShop->CheckShopDueDateValid());
    EXPECT_EQ(biweekly._obscuredCurrency, 3);
}

TEST_F(EventRecordsTest, TheSeasonRecordLastsThroughItsGracePeriodAndStartsAnewWithTheNext) {
    season.AddEventCoin(40, "");
    const struct {
        DateTime now;
        int id;
        bool inGrace;
        uint32_t coins;
    } days[] = {{{2026, 1, 31}, 2, false, 40},
                {{2026, 2, 7}, 2, true, 40},
                {{2026, 2, 8}, 0, false, 0},
                {{2026, 3, 1}, 3, false, 0}};
    for (const auto& [now, id, inGrace, coins] : days) {
        Timer::Start(now);
        season.UpdateDynamicSpecData();
        EXPECT_EQ(std::tuple(season.id, season.IsPeriodTime(), season.eventCoin), std::tuple(id, inGrace, coins));
    }
    ASSERT_THAT(season.quests, SizeIs(1));
    EXPECT_EQ(season.quests[0].id, 3);
    EXPECT_THAT(season.PassData.rewardList(), SizeIs(3));
}

TEST_F(EventRecordsTest, PassPointsCarryOverTheStepsIntoAChestThatTakesSoMuchADay) {
    TestTables::SetOption("BIWEEKLY_EVENT_PASS_CHEST_NEED_POINT", 100);
    TestTables::SetOption("BIWEEKLY_EVENT_PASS_CHEST_DAILY_MAX_COUNT", 3);
    const auto state = [](const auto& pass) {
        return std::tuple(pass._step, pass._obscuredPoint, pass._obscuredChestPoint);
    };
    for (const auto& [points, expected] :
         {std::pair(130, std::tuple(2, 30, 0)), {100, {3, 0, 30}}, {500, {3, 0, 530}}, {1, {3, 0, 530}}}) {
        biweekly._eventPass->AddPoint(points, 1, eBiweeklyEventPassPointRewardType::None, false);
        season.PassData.AddPoint(points, 1, false, "");
        EXPECT_EQ(state(*biweekly._eventPass), expected);
        EXPECT_EQ(state(season.PassData), expected);
    }
}
