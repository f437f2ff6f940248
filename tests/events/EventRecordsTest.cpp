/*
 * Follows the stored state of the biweekly and the seasonal event across the calendar, without any
 * window. Each test sets the clock, lets the records follow the schedule, and compares ids,
 * points, currencies and mail. The order matters: after a change of date the records still
 * describe the old event until the schedule is checked. Both passes are put through the same
 * gains, since they count steps and chest points alike.
 */
#include <gmock/gmock.h>

#include "PlayerTest.h"
#include "core/Timer.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/DiceBoard.h"
#include "events/model/PassPoints.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonExchange.h"
#include "shop/model/ProductBuy.h"

using testing::SizeIs;

class EventRecordsTest : public PlayerTest {
protected:
    EventRecordsTest() {
        TestTables::SetOption("BIWEEKLY_EVENT_UNLOCK_STAGE", 1);
        // Mail from setting up the player is thrown away, so that the tests can count posts from
        // zero.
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
    // Each row is a day of January with the id, tickets and posts expected. The three tickets
    // leave the record when the event ends on the 12th. The single post on the 19th shows that
    // they are not mailed again.
    for (const auto& [day, id, tickets, posts] : {std::tuple(11, 2, 3, 0), {12, -1, 0, 1}, {19, 3, 0, 1}}) {
        Timer::Start(DateTime(2026, 1, day));
        EXPECT_EQ(biweekly.CheckNowOpenedEvent(), id != -1);
        EXPECT_EQ(std::pair(biweekly._id, biweekly._obscuredCurrency), std::pair(id, tickets));
        EXPECT_THAT(Record().localPostList, SizeIs(posts));
    }
    EXPECT_EQ(biweekly._gameBillBoard->_grandType, "monstercard");
}

TEST_F(EventRecordsTest, AfterAWrongDateEitherTheTicketsAreThereOrTheGemsForThem) {
    const DateTime today = Timer::Time();
    biweekly.AddCurrency(3, "", "");
    for (const bool claimed : {false, true}) {
        Timer::Start(DateTime(2026, 1, 12));
        biweekly.CheckNowOpenedEvent();
        ASSERT_THAT(Record().localPostList, SizeIs(1));
        // Emptying the list stands for a player who has taken the compensation out of the mailbox.
        if (claimed) Record().localPostList.clear();
        Timer::Start(today);
        biweekly.CheckNowOpenedEvent();
        // Back on the right date, an unclaimed mail is withdrawn and its 3 tickets return, which
        // also sets up the second round. A claimed one leaves 0 tickets, or the player would have
        // both.
        EXPECT_EQ(biweekly._obscuredCurrency, claimed ? 0 : 3);
        EXPECT_THAT(Record().localPostList, SizeIs(0));
    }
}

TEST_F(EventRecordsTest, PartsThatTheRecordLacksAreMadeAnewWithinTheEvent) {
    biweekly.AddCurrency(3, "", "");
    biweekly._gameBillBoard.reset();
    biweekly._dailyReward.reset();
    biweekly._eventPass.reset();
    biweekly._eventShop.reset();
    // The id and the tickets are still in the record, so only the four lost parts are rebuilt and
    // the 3 tickets stay.
    biweekly.InitializeData();
    EXPECT_THAT(biweekly._gameBillBoard->_boardList, SizeIs(35));
    EXPECT_THAT(biweekly._dailyReward->_rewardCellList, SizeIs(14));
    EXPECT_EQ(biweekly._eventPass->_step, 1);
    EXPECT_TRUE(biweekly._eventShop->CheckShopDueDateValid());
    EXPECT_EQ(biweekly._obscuredCurrency, 3);
}

// The coins can still be used on 7 February, in the grace period, and are gone on the 8th. Between
// festivals the id is 0, and the next one brings its own quests and rewards.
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
    EXPECT_THAT(season.PassData._rewardList, SizeIs(3));
}

TEST_F(EventRecordsTest, TheDaysAllowanceOfTheChestLimitsDeedsButNotWhatWasBoughtOrWon) {
    const auto state = [](const auto& pass) {
        return std::tuple(pass._step, pass._obscuredPoint, pass._obscuredChestPoint);
    };
    // Each row starts from the result of the one before. The second 100 points complete step 2
    // with the 30 already there, and the 30 left over go to the chest. The deed worth 500 is taken
    // whole and uses up the allowance, so the next deed adds nothing while a point from elsewhere
    // still counts.
    const struct {
        int32_t points;
        bool isDeed;
        std::tuple<int32_t, int32_t, int32_t> expected;
    } gains[] = {{130, true, {2, 30, 0}},  // the points carry over the steps into the chest
                 {100, true, {3, 0, 30}},
                 {500, true, {3, 0, 530}},
                 {1, true, {3, 0, 530}},
                 {1, false, {3, 0, 531}}};
    for (const auto& [points, isDeed, expected] : gains) {
        using Source = eBiweeklyEventPassPointRewardType;
        biweekly._eventPass->AddPoint(points, 1, isDeed ? Source::PetUpgrade : Source::None, false);
        season.PassData.AddPoint(points, 1, false, isDeed ? "returning_count" : "");
        EXPECT_EQ(state(*biweekly._eventPass), expected);
        EXPECT_EQ(state(season.PassData), expected);
    }
    // Buying a pass brings 200 points, which the used-up allowance does not hold back: 531 + 200 =
    // 731.
    for (const char* pass : {"biweekly_event_pass", "season_event_pass"}) Utils::ProductBuy(pass, "order");
    EXPECT_EQ(biweekly._eventPass->_obscuredChestPoint, 731);
    EXPECT_EQ(season.PassData._obscuredChestPoint, 731);
}

// What the same deeds and the same purchase bring on each of them. The biweekly events leave a gap here.
TEST_F(EventRecordsTest, EachDayOfTheCalendarAllowsWhatItShould) {
    const struct {
        const char* what;
        DateTime now;
        int32_t biweeklyPoints, festivalPoints;
        bool canThrow;
        int32_t gemsLeftInExchange;
    } days[] = {{"both run", {2026, 1, 9}, 20, 10, true, 4},
                {"the last two days of the biweekly event", {2026, 1, 10, 0, 0, 1}, 40, 10, true, 3},
                {"the festival's grace period", {2026, 2, 3}, 0, 0, false, 2},
                {"the next festival", {2026, 3, 1}, 0, 10, true, 4}};
    for (const auto& day : days) {
        SCOPED_TRACE(day.what);
        Timer::Start(day.now);
        biweekly.CheckNowOpenedEvent();
        SeasonEventSystem::FollowSchedule();
        // The points start from zero on each day, so that every row shows that day's gain alone.
        biweekly._eventPass->_obscuredPoint = season.PassData._obscuredPoint = 0;
        // Eleven bosses make two full groups of five, worth 10 points each, or 20 each on the last
        // two days. The eleventh boss starts a new group and adds nothing yet.
        for (int boss = 0; boss < 2 * 5 + 1; boss++)
            Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::WaveBossClear, 1);
        // Likewise 201 kills are two groups of a hundred at 5 points each.
        for (int kill = 0; kill < 2 * 100 + 1; kill++)
            Utils::TryAddSeasonEventPassPoint(SeasonEventPassPointType::enemy_kill_count, 1);
        EXPECT_EQ(biweekly._eventPass->_obscuredPoint, day.biweeklyPoints);
        EXPECT_EQ(season.PassData._obscuredPoint, day.festivalPoints);

        // A die is always at hand, so a refused throw can come only from the calendar.
        season.eventDice = 1;
        EXPECT_EQ(DiceBoard::SpendDie(), day.canThrow);
        season.eventCoin = 50;
        const SeasonExchange::Offer& gems = *SeasonExchange::GetExchangeNotSkinList().front();
        EXPECT_TRUE(SeasonExchange::BuyCurrency(gems));
        EXPECT_EQ(SeasonExchange::PurchasesLeft(gems), day.gemsLeftInExchange);
    }
}

TEST_F(EventRecordsTest, WhatArrivesWhileNoFestivalRunsIsGivenWhenTheNextOneBegins) {
    // Brings the record up to date first, then reads it through Record() afresh, so that it sees
    // what a restart has loaded.
    const auto goods = [] {
        SeasonEventSystem::FollowSchedule();
        const DynamicSeasonEventData& event = Record().DynamicSeasonEvent;
        return std::tuple(event.PassData.IsPayedUser(), event.PassData._step, event.eventDice, event.eventMileage,
                          event.eventCoin);
    };
    const DateTime first = Timer::Time();
    // The three arrivals are the start of the grace period, its last second, and a day on which no
    // festival runs.
    for (const DateTime& arrival : {DateTime(2026, 2, 1), DateTime(2026, 2, 7, 23, 59, 59), DateTime(2026, 2, 20)}) {
        SCOPED_TRACE(arrival.Text());
        Timer::Start(first);
        // An empty record makes each arrival independent of what the previous round left behind.
        Record().DynamicSeasonEvent = {};
        SeasonEventSystem::FollowSchedule();
        Timer::Start(arrival);
        for (const char* product : {"season_event_pass", "season_package"}) Utils::ProductBuy(product, "late");
        Record().DynamicSeasonEvent.KeepForNext(&SeasonEventGoods::coins, 7);
        // Nothing may show yet: goods added to the old festival would vanish with it.
        EXPECT_EQ(goods(), std::tuple(false, 1, 0, 0, 0));
        Player::Save();
        // The restart moves the clock on to 2 March, so what was kept has to survive saving and
        // loading.
        Restart((DateTime(2026, 3, 2) - arrival).TotalSeconds());
        // The pass is paid, and its 200 points raise the step from 1 to 3. The dice, the mileage
        // and the 7 coins are there too. Asking a second time must find the same amounts.
        EXPECT_EQ(goods(), std::tuple(true, 3, 20, 100, 7));
        EXPECT_EQ(goods(), std::tuple(true, 3, 20, 100, 7)) << "given twice";
    }
}
