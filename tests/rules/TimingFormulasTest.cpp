/*
 * Checks what depends on time or progress: the charges of a rush and its advertisement, the saved
 * times after a wrong device date, and the start stage, waiting times and offers. The Rush fixture
 * moves the clock, calls UpdateRushCool and reads the display that the event brings; the other
 * tests write saved times as text and call SavedTimes::LimitAll or a formula. The player's record
 * and the clock are shared by all steps of a test, so their order counts.
 */
#include "core/Timer.h"
#include "data/NotificationSystem.h"
#include "data/spec/SpecDataManager.h"
#include "engine/io/Web.h"
#include "engine/scene/Resources.h"
#include "rules/Online.h"
#include "rules/RulesTest.h"
#include "rules/RushFormulas.h"
#include "rules/SavedTimes.h"
#include "rules/TimingFormulas.h"
#include "stage/host/ActionArcadeSystem.h"

using namespace Utils;
using TimingFormulas = RulesTest;

// Starts with no charge and a waiting period that begins now, and keeps the latest display the
// update sent. As long as no update has sent one, the texts in it are empty, which a test can use
// to see that nothing happened.
class Rush : public RulesTest {
protected:
    Rush() {
        OnUpdateRush.Add(&root, [this](const RushDisplay& display) { shown = display; });
        Record().rushCnt = 0;
        Record().rushCoolStartTime = Timer::TimeString();
    }
    // Time passes first and the update comes after, once, however long the wait was. Several
    // periods therefore have to be settled in a single call.
    void TickAfter(double seconds) {
        Clock::Sleep(seconds);
        UpdateRushCool();
    }
    RushDisplay shown;
};

// A period is 300 s. The second tick comes at 650 s, which pays two charges; the 50 s left over
// are dropped, so the countdown shows 05:00 and not 04:10. A whole day stops at the limit of 5,
// where no countdown is shown.
TEST_F(Rush, RefillsWholePeriodsAndDropsTheRest) {
    TickAfter(299);
    EXPECT_EQ(shown.countText, "0/5");
    EXPECT_EQ(shown.coolText, "00:01");
    const Color empty = shown.countColor;
    TickAfter(351);
    EXPECT_EQ(shown.countText, "2/5");
    EXPECT_EQ(shown.coolText, "05:00");
    EXPECT_NE(shown.countColor, empty);
    TickAfter(86'400);
    EXPECT_EQ(Record().rushCnt, 5);
    EXPECT_EQ(shown.coolText, "");
}

// Before the game is initialized, and while no start time is saved, an update neither adds charges
// nor sends a display, though 1000 s would be enough for three.
TEST_F(Rush, WaitsForTheGameAndForItsFirstStart) {
    ActionArcadeSystem::Initialized = false;
    TickAfter(1000);
    ActionArcadeSystem::Initialized = true;
    Record().rushCoolStartTime = "";
    TickAfter(1000);
    EXPECT_EQ(Record().rushCnt, 0);
    EXPECT_EQ(shown.countText, "");
}

// As after a game that was played once with the date set a year ahead.
TEST_F(TimingFormulas, NoSavedTimeLiesFurtherAheadThanItsInterval) {
    const auto option = SpecDataManager::GetOptionValue;
    const auto quest = Record().petQuestDataSet.petQuests.emplace_back(std::make_shared<PetQuest>());
    const auto offer = std::make_shared<SpecialPackageHistory>();
    Player::GetGamePlayData().AddSpecialPackageHistory(offer);
    ShopProduct& shop = Record().shopProduct;
    // The pet quests' last reset may lie no later than the midnight that began today, which is the
    // next one less a day; its limit is therefore zero or negative.
    const double untilMidnight = Timer::GetRemained(Timer::Time().Date().AddDays(1));
    const std::pair<std::string*, double> cases[] = {
        {&Record().rushCoolStartTime, 0},
        {&Record().rushAdTime, 0},
        {&offer->invokedDateTimeStr, 0},
        {&Record().returnTime, option("RETURN_WAIT_TIME")},
        {&shop._randPackEndTime, option("SHOP_PACK_TIMER")},
        {&quest->startTimeString, 0},
        {&quest->lastAccleratedTimeString, option("PET_QUEST_ACCELERATE_INTERVAL")},
        {&Record().petQuestDataSet.lastResetDateString, untilMidnight - 86'400},
        {&Record().DynamicSeasonEvent.PassData._chestDueDate, untilMidnight},
    };
    for (int index = 0; const auto& [time, interval] : cases) {
        // Far beyond the limit, exactly on it, and a second before it: only the first may be
        // changed. With a limit of 0 the last is a second in the past and has to stay there.
        for (const double ahead : {365 * 86'400.0, interval, interval - 1}) {
            *time = Timer::TextAfter(ahead);
            SavedTimes::LimitAll(Record());
            EXPECT_EQ(*time, Timer::TextAfter(std::min(ahead, interval))) << "case " << index;
        }
        index++;
    }

    // A token is not left to LimitAll here: Enroll itself pulls the target back to one interval
    // from now.
    PeriodicItem& token = *Player::GetDungeonToken("GOLD_DUNGEON");
    token.count = 0;
    token.targetTimeStr = Timer::TextAfter(365 * 86'400);
    token.Enroll();
    EXPECT_NEAR(Timer::GetRemained(token.TargetTime()), token.Interval(), 1);
}

TEST_F(TimingFormulas, ACardPackThatWasBoughtInAFalseFutureGoesOnFromToday) {
    GamePlayData& play = Record().gamePlayData;
    const auto daysAhead = [](int days) { return Timer::TextAfter(days * 86'400.0); };
    // Of 30 days, 365 to 395, two were received by day 367, so 395 − 367 = 28 are left. They are
    // counted from the last receipt and moved to start today; cutting the end to 30 days would
    // give two days again.
    play.cardDailyPackDatePurchasedTimeStrings[0] = daysAhead(365);
    play.cardDailyPackDateLastReceivedTimeStrings[0] = daysAhead(367);
    play.cardDailyPackDateExpireTimeStrings[0] = daysAhead(395);
    SavedTimes::LimitAll(Record());
    EXPECT_EQ(play.GetRemainedDays(0), 28);
    EXPECT_EQ(play.cardDailyPackDateExpireTimeStrings[0], daysAhead(28));
}

// Here the clock jumps forward after a purchase, which would make everything bought look long
// expired. The end has to move along with the jump, less the time that was really used.
TEST_F(TimingFormulas, WhatWasBoughtForATimeInAFalsePastGoesOnFromToday) {
    constexpr double kDay = 86'400;
    GamePlayData& play = Record().gamePlayData;
    ShopProduct& shop = Record().shopProduct;
    const DateTime today = Timer::Time();
    // On the device of the first, the clock has no battery; that of the second goes right until it is empty, once.
    for (const DateTime bought : {DateTime(1970, 1, 1), today}) {
        Timer::Start(bought);
        play.SetGrowUpPackageTime(Timer::TextAfter(30 * kDay));
        shop._freeAdsTime = Timer::TimeSecond() + 20 * kDay;
        // For the first purchase one day passes between the two dates, so 29 and 19 days are left.
        // For the second the clock falls back by decades, and none of the bought time may be lost
        // or gained.
        Timer::Start({1970, 1, 2});
        SavedTimes::LimitAll(Record());
        // Written after the limits were applied, as the last moment of the false date, so that the
        // next LimitAll meets a last login decades before today.
        Record().lastLoginTimeStr = Timer::TimeString();
        Timer::Start(today);
        SavedTimes::LimitAll(Record());
        const double used = bought < today ? kDay : 0;
        EXPECT_EQ(play.growUpPackageStr, Timer::TextAfter(30 * kDay - used));
        EXPECT_NEAR(shop._freeAdsTime - Timer::TimeSecond(), 20 * kDay - used, 1);
        EXPECT_TRUE(play.GrowUpPackageEnabled());
    }
}

// A text that is no time counts as a period that begins now, so the charge comes after a full 300
// s. For the advertisement it is no obstacle.
TEST_F(Rush, RecoversFromUnreadableTimes) {
    Record().rushCoolStartTime = Record().rushAdTime = "soon";
    TickAfter(0);
    EXPECT_EQ(shown.coolText, "05:00");
    EXPECT_TRUE(IsRushAd());
    TickAfter(300);
    EXPECT_EQ(Record().rushCnt, 1);
}

// The offer needs three things at once: a stage below the best to rush to, no charge left, and
// more than 3600 s since the last advertisement. At exactly 3600 s it is still held back. The last
// tick ends the first period, and the new charge ends the offer and its red dot.
TEST_F(Rush, OffersAnAdvertisementOnlyWhenItWouldHelp) {
    Resources::Build("ui/Popups", root)->SetActive(true);  // the red dots
    TickAfter(0);
    EXPECT_FALSE(shown.adOffered);  // at the best stage
    Record()._bestStageObscured = 50;
    TickAfter(0);
    EXPECT_TRUE(shown.adOffered);
    EXPECT_TRUE(ActionArcadeSystem::GetNotification("RushAd")->Value());
    Record().rushAdTime = Timer::Time().AddSeconds(-3600).Text();
    TickAfter(0);
    EXPECT_FALSE(shown.adOffered);
    TickAfter(1);
    EXPECT_TRUE(shown.adOffered);
    TickAfter(300);
    EXPECT_FALSE(shown.adOffered);  // there is a charge
    EXPECT_FALSE(ActionArcadeSystem::GetNotification("RushAd")->Value());
}

TEST_F(Rush, TakesEachBonusAsAWholeNumber) {
    BonusTable bonuses(
        {.relics = {{Relic::RushCooldown, 10.9f}, {Relic::RushStages, 1.9f}},
         .mastery = {{Mastery::RushCooldown, 20.9f}, {Mastery::RushTickets, 1.9f}, {Mastery::RushStages, 2.9f}},
         .cached = {.rush_add_stage = 4, .rush_cooltime = 40.9f, .rush_add_cnt = 2}});
    // 300 − 10 − 20 − 40, with each part cut first; cutting only their sum of 72.7 would give 228.
    // The limit of charges is likewise 5 + 1 + 2. A relic of 500 s leaves one second, not zero or
    // less.
    EXPECT_EQ(GetRushCoolTime(), 230);
    EXPECT_EQ(GetRushMaxCnt(), 8);
    EXPECT_EQ(GetRushStageCnt(), 17);
    bonuses.relics[Relic::RushCooldown] = 500;
    EXPECT_EQ(GetRushCoolTime(), 1);
}

TEST_F(TimingFormulas, ARebirthStartsAheadButNotBeyondTheBestStage) {
    Record()._nowBestStageObscured = 400;
    Record()._bestStageObscured = 1000;
    EXPECT_EQ(RebirthStartStage(), 1u);
    const BonusTable bonuses({.relics = {{Relic::RebirthStartStages, 2.9f}, {Relic::RebirthStartPercent, 25}},
                              .mastery = {{Mastery::RebirthStartStages, 1.9f}, {Mastery::RebirthStartPercent, 25}},
                              .cached = {.rebirth_add_stage = 4, .rebirth_start_stage_per = 25.9f}});
    // Stage 1, plus 2 + 1 + 4 stages, plus 25 + 25 + 25 = 75 % of 400, makes 308. The share is
    // taken of the 400 and not of the best stage of 1000, which serves only as the upper end.
    EXPECT_EQ(RebirthStartStage(), 308u);
    Record()._bestStageObscured = 305;
    EXPECT_EQ(RebirthStartStage(), 305u);
}

TEST_F(TimingFormulas, BonusesChangeTheTimes) {
    const BonusTable bonuses(
        {.relics = {{Relic::GemDungeonTokenTime, 10}, {Relic::BossTime, 5}, {Relic::OfflineStageTime, 2}},
         .mastery = {{Mastery::DungeonTokenTime, 1.5f}, {Mastery::OfflineStageTime, 1}},
         .cached = {.mastery_add_point = 3, .offline_add_speed = 4}});
    // Both bonuses are minutes: 10 and 1.5 become 600 and 90 s. The relic shortens the gem dungeon
    // alone, the mastery whatever time is asked for, even that of the rush.
    EXPECT_EQ(GetDungeonTime("JEWEL_DUNGEON_TOKEN_INTERVAL_SEC"), 3600 - 600 - 90);
    EXPECT_EQ(GetDungeonTime("GOLD_DUNGEON_TOKEN_INTERVAL_SEC"), 3600 - 90);
    EXPECT_EQ(GetDungeonTime("RUSH_COOL_TIME"), 300 - 90);
    EXPECT_EQ(GetBossMaxTime(), 35);
    EXPECT_EQ(GetOfflineStageSec(), 53);
    EXPECT_EQ(GetMasteryPoint(), 3);
    EXPECT_EQ(GetDungeonUnLockLevel(2), 15);
    EXPECT_EQ(GetDungeonFreeCnt(3), 3);
    EXPECT_EQ(GetDungeonFreeCnt(4), 0);
}

// The pet offers open after stage 40 and the event at stage 100. The number bought picks the
// package: 1 comes first, 2 after one purchase, and 0 stands for no offer, before the stage or
// once both are bought.
TEST_F(TimingFormulas, OffersOpenWithTheBestStage) {
    const struct {
        uint64_t bestStage;
        int bought, petPackage;
        bool event;
    } cases[] = {{40, 0, 0, false}, {41, 0, 1, false}, {40, 1, 0, false},
                 {41, 1, 2, false}, {99, 2, 0, false}, {100, 0, 1, true}};
    for (const auto& [bestStage, bought, petPackage, event] : cases) {
        Record()._bestStageObscured = bestStage;
        Record().shopProduct._petPackBuy = bought;
        EXPECT_EQ(GetPetPackageState(), petPackage) << bestStage;
        EXPECT_EQ(IsBiweeklyEventStageConditionOpen(), event) << bestStage;
    }
}

TEST_F(TimingFormulas, OnlineActionsNeedANetwork) {
    EXPECT_TRUE(NetWorkCheck(false));
    Web::SetReachable(Reachability::None);
    EXPECT_FALSE(NetWorkCheck(false));
}
