// The season event. The board of the tests' tables has the start (50 coins) on 1, "forward 2" on 5 and "back 2" on 9.
#include <gtest/gtest.h>

#include "core/Lists.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/NotificationSystem.h"
#include "data/spec/SpecDataManager.h"
#include "engine/io/Web.h"
#include "events/model/DiceBoard.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonExchange.h"
#include "events/model/SeasonShop.h"
#include "events/season/PopupSeasonEvent.h"
#include "events/season/SeasonArt.h"
#include "ui/FrameTest.h"
#include "ui/frame/GameUIManager.h"

namespace {

// Event() is the event in the player's record itself, not a copy, so the tests set up a case by
// writing to it and read the outcome from the same place that the windows use.
class Festival : public FrameTest {
protected:
    static DynamicSeasonEventData& Event() { return Record().DynamicSeasonEvent; }
    static uint64_t Gems() { return Player::GetCurrency(CurrencyType::GEM); }
    static bool Lit(const std::string& path) { return GameHost::GetNotification(path)->Value(); }
    static bool IsRewardShown() { return PopupManager::IsOpened(PopupType::PopupReward); }
    // Replaces the tile in the rows of each event that has it, keeping the event's id. The event
    // then reads its spec data again, so that the move sees the new tile.
    static void SetTile(int tile, const char* kind, int count) {
        TestTables::Change([=](GameSpec& spec) {
            for (auto& row : spec.spec_season_event_board)
                if (row.id == tile) row = {tile, row.event_id, kind, 0, count};
        });
        Event().UpdateDynamicSpecData();
    }
    void OpenTab(const std::string& tab) {
        Open(PopupType::SeasonEvent);
        Tap(tab);
        Settle();
    }
    void CloseReward() {
        // A failed ASSERT leaves only this helper, and the calling test goes on after it.
        ASSERT_TRUE(IsRewardShown());
        PopupManager::Close(PopupType::PopupReward);
        Settle();
    }
};

// Whoever dresses the next festival fills in no cell in vain.
TEST_F(Festival, EachPictureOfItsRowHasAPlace) {
    using enum SeasonAutomationType;
    std::set<SeasonAutomationType> placed{dice_spine,   dice_1_image,      dice_2_image,
                                          dice_3_image, dice_4_image,      dice_5_image,
                                          dice_6_image, pass_coinbank_box, particle_move_image};  // by code
    // Opens both windows and gathers the slots of their pictures and gauges on top of those that
    // code uses.
    for (const PopupType window : {PopupType::SeasonEvent, PopupType::SeasonEventAlert}) {
        Open(window);
        for (const SeasonImage* image : root.GetBelow<SeasonImage>()) placed.insert(image->art);
        for (const SeasonGauge* gauge : root.GetBelow<SeasonGauge>()) placed.insert(gauge->art);
    }
    // A slot found nowhere fails under its own name. Those that start with grace_period_package
    // are exempt.
    for (const auto& [name, value] : NamesOf(SeasonAutomationType()).entries)
        EXPECT_TRUE(name.starts_with("grace_period_package") || placed.contains(SeasonAutomationType(value))) << name;
}

TEST_F(Festival, AMoveFollowsTheArrowsAndPaysItsLastTileAndEachLap) {
    // Together with the arrows on 5 and 9 these two make a chain across the start, which the last
    // case walks.
    SetTile(2, "BACK", 4);
    SetTile(14, "FORWARD", 3);
    const struct {
        const char* what;
        uint32_t from;
        int dice1, dice2;
        // Signed steps, one entry for each leg: first the sum of the dice, then what each arrow
        // adds.
        std::vector<int> legs;
        uint32_t to, coins, gems, diceBack;
        size_t lines;
    } cases[] = {
        {"a new record stands on the start", 0, 1, 2, {3}, 4, 30, 0, 0, 1},
        {"the last tile is no lap", 10, 3, 3, {6}, 16, 0, 150, 1, 1},
        {"past the start", 15, 2, 3, {5}, 4, 80, 0, 0, 2},
        {"onto the start", 13, 1, 3, {4}, 1, 50, 0, 0, 1},
        {"a double counts once", 3, 1, 1, {2, 2}, 7, 0, 0, 1, 1},
        {"two laps show as one, and going back is none", 15, 1, 2, {3, -4, 3}, 1, 100, 0, 0, 1},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.what);
        Event().boardIdx = test.from;
        // Coins and dice start from zero in each case, while gems are compared by their
        // difference. What is left in eventDice is therefore the die that a double gives back.
        Event().eventCoin = Event().eventDice = 0;
        const uint64_t gems = Gems();
        const BoardMove move = DiceBoard::Move(test.dice1, test.dice2);
        EXPECT_EQ(move.legs, test.legs);
        EXPECT_EQ(
            std::tuple(Event().boardIdx, Event().eventCoin, Gems() - gems, Event().eventDice, move.rewards.size()),
            std::tuple(test.to, test.coins, test.gems, test.diceBack, test.lines));
    }
}

TEST_F(Festival, ArrowsThatPointAtEachOtherLetTheTokenGo) {
    // The throw goes from 1 to 5, whose arrow leads to 7, which now leads back to 5. The move has
    // to end without a reward instead of following the two for good.
    SetTile(7, "BACK", 2);
    EXPECT_TRUE(DiceBoard::Move(1, 3).rewards.empty());
}

TEST_F(Festival, AThrowIsInTheRecordBeforeItsWalkAndIsShownOnceHoweverTheWalkEnds) {
    // Two dice from tile 1 reach 3 to 13, so each throw lands on one of these tiles without a lap
    // or an arrow and pays 7 gems, whatever is rolled.
    for (int tile = 2; tile <= DiceBoard::BOARD_TILE_MAX_COUNT; tile++) SetTile(tile, "GEM", 7);
    // The walk ends by itself, by closing the window, or by the event being over. The last must
    // stay last, since no event is on after it.
    const std::function<void()> endings[] = {
        [this] { RunUntil(IsRewardShown); },
        [] { PopupManager::TopPopupClose(); },
        [] { Timer::Start(DateTime(2026, 2, 20)); },
    };
    for (const auto& end : endings) {
        Event().boardIdx = 1;
        Event().eventDice = 5;
        Open(PopupType::SeasonEvent);
        const uint64_t gems = Gems();
        Tap("buttonThrow");
        // The gems are in the record and the die is off the counter as soon as the button is
        // pressed, before the token has walked.
        EXPECT_EQ(std::pair(Gems(), TextOf("textDice")), std::pair(gems + 7, std::string("4")));
        Run(0.5);
        EXPECT_TRUE(Visible("btnLock"));
        EXPECT_FALSE(IsRewardShown());
        end();
        Settle();
        CloseReward();
        // Long enough for a second reward window to show up, if the walk still had one to open.
        Run(8);
        EXPECT_FALSE(IsRewardShown() || Visible("btnLock"));
        EXPECT_EQ(Gems(), gems + 7);
    }
}

TEST_F(Festival, AThrowOutlastsAKillInTheSameFrame) {
    Event().eventDice = 1;
    // The test runs no frame and calls no save between the throw and the restart. Die, tile and
    // coins must all be found again: 1 + 3 is tile 4, which pays 30.
    ASSERT_TRUE(DiceBoard::SpendDie());
    DiceBoard::Move(1, 2);
    Restart();
    EXPECT_EQ(std::tuple(Event().eventDice, Event().boardIdx, Event().eventCoin), std::tuple(0, 4, 30));
}

TEST_F(Festival, ARefusedThrowSaysWhyAndTakesNothing) {
    Open(PopupType::SeasonEvent);
    Tap("buttonThrow");
    EXPECT_EQ(NewToast(), "board_not_enough_dice");
    // Now there is a die, so the refusal can only come from the missing connection. It must leave
    // both the die and the tile as they were.
    Event().eventDice = 1;
    Web::SetReachable(Reachability::None);
    Tap("buttonThrow");
    EXPECT_EQ(NewToast(), "exit_save_desc2");
    EXPECT_EQ(std::pair(Event().eventDice, Event().boardIdx), std::pair(1u, 1u));
}

TEST_F(Festival, TheOpenWindowFollowsEachEventIntoItsGracePeriodAndOnToTheNext) {
    // The board's rows lie in blocks of 16 for each event, so this is the second tile of the third
    // block. Seeing 777 proves that the window has changed to that event's board.
    TestTables::Change([](GameSpec& spec) { spec.spec_season_event_board[2 * 16 + 1].reward_count = 777; });
    Event().UpdateDynamicSpecData();
    Open(PopupType::SeasonEvent);
    // The window is opened once, before the loop, and has to follow each date by itself. In the
    // grace period it stays open but covered.
    const struct {
        DateTime now;
        bool covered;
        const char* secondTile;
    } days[] = {{{2026, 1, 31}, false, "50"},
                {{2026, 2, 1}, true, "50"},
                {{2026, 3, 1}, false, "777"},
                {{2026, 4, 1}, true, "777"}};
    for (const auto& [now, covered, secondTile] : days) {
        // A die in hand is a reason for the red dot, so its going dark in the grace period is due
        // to the date.
        Event().AddEventDice(1, "");
        Timer::Start(now);
        Run(0.1);
        EXPECT_EQ(Visible("goDimmed"), covered);
        EXPECT_EQ(Lit("SEASON_EVENT"), !covered);
        EXPECT_EQ(TextOf("textAmount"), secondTile);
    }
    // The second grace period is over and no event follows, so the window closes by itself.
    Timer::Start(DateTime(2026, 4, 8));
    Run(0.1);
    EXPECT_FALSE(PopupManager::IsAnyOpened() || Event().IsValid());
}

TEST_F(Festival, TheEventChangesAlsoBehindAClosedWindowAndInAClosedGame) {
    // The dice last through the grace period and are gone with the event. The next event lights
    // the dot though it has no dice yet.
    const struct {
        DateTime now;
        int id;
        uint32_t dice;
        bool lit;
    } days[] = {{{2026, 2, 1}, 2, 3, false}, {{2026, 2, 20}, 0, 0, false}, {{2026, 3, 1}, 3, 0, true}};
    Event().AddEventDice(3, "");
    SeasonEventSystem::CheckNoti();
    const DateTime first = Timer::Time();
    for (const auto& [now, id, dice, lit] : days) {
        Timer::Start(now);
        SeasonEventSystem::FollowSchedule();
        EXPECT_EQ(std::tuple(Event().id, Event().eventDice, Lit("SEASON_EVENT")), std::tuple(id, dice, lit));
    }

    // The second half goes back to the first date and lets the event change while the game is
    // closed. The paid pass and the reward already taken belong to the old event and must not
    // carry over.
    Timer::Start(first);
    Event().UpdateDynamicSpecData();
    Event().AddEventDice(3, "");
    Event().PassData.ConvertToPayedUser();
    Event().PassData.SetRewardToCellList(true, 1);
    Player::Save();
    Restart((DateTime(2026, 3, 2) - first).TotalSeconds());
    EXPECT_EQ(std::tuple(Event().id, Event().eventDice, Event().PassData.IsPayedUser()), std::tuple(3, 0, false));
    EXPECT_TRUE(SeasonEventSystem::IsPassNoti());
}

TEST_F(Festival, APermanentLevelCountsAsTrainingForThePass) {
    TestTables::Change([](GameSpec& spec) {
        // The row belongs to event 2, the one that runs at the tests' date, and the event reads it
        // only with the update below.
        spec.spec_season_event_pass_quest.push_back({9, 2, "reinforce_count", 10, "", 0, 5});
    });
    Event().UpdateDynamicSpecData();
    Player::SetCurrency(CurrencyType::REINFORCE_STONE, 1000);
    for (int level = 0; level < 3; level++) Player::TryRebirthLevelUpReinforceData("hp", CurrencyType::REINFORCE_STONE);
    EXPECT_EQ(Event().PassData._reinforceCount, 3);
}

TEST_F(Festival, TheAnnouncementComesOnceAndNotAfterTheEnd) {
    // CheckAlert only reports that an announcement is due. Opening the window is the listener's
    // part, which the test takes over here.
    SeasonEventSystem::OnAlertDue.Add(game, [] { PopupManager::Open(PopupType::SeasonEventAlert); });
    // Closes all windows first, so an alert found open afterwards was brought by this very check.
    const auto announced = [this] {
        PopupManager::CloseAll();
        Event().CheckAlert();
        Settle();
        return PopupManager::IsOpened(PopupType::SeasonEventAlert);
    };
    Event().IsShowAlert = false;
    TestTables::SetOption("EVENT_SPRING_UNLOCK_STAGE", 50);
    // An announcement held back by the unlock stage must not count as made: the next check
    // succeeds without the flag being cleared again.
    EXPECT_FALSE(announced());
    TestTables::SetOption("EVENT_SPRING_UNLOCK_STAGE", 0);
    EXPECT_TRUE(announced());
    Tap("SeasonEventAlert/close");
    EXPECT_FALSE(PopupManager::IsAnyOpened() || announced());

    Event().IsShowAlert = false;
    EXPECT_TRUE(announced());
    Tap("buttonOpen");
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::SeasonEvent));

    Event().IsShowAlert = false;
    EXPECT_TRUE(announced());
    // The announcement is due again while its window is still open. When the event ends, the open
    // window has to go and the due one must not come.
    Event().IsShowAlert = false;
    Timer::Start(DateTime(2026, 2, 1));
    Frame();
    EXPECT_FALSE(PopupManager::IsAnyOpened() || announced());
}

TEST_F(Festival, ClaimingEverythingTakesBothTracksAndAsManyOpeningsAsTheDayHasLeft) {
    SeasonEventPassData& pass = Event().PassData;
    // 350 points end up in the chest, where an opening takes 100. One opening is already used
    // today and two are left, so 150 points remain although they would pay for a third.
    pass.AddPoint(200 + 350, 1, false, "");
    pass._chestRewardCount = 1;
    pass.ConvertToPayedUser();
    const uint64_t gems = Gems();
    OpenTab("tabPass");
    EXPECT_TRUE(Lit("SEASON_EVENT/EVENT_PASS"));
    Tap("buttonAllClaim");
    EXPECT_EQ(std::tuple(Event().eventDice, Gems() - gems, pass._obscuredChestPoint),
              std::tuple(3 * 2 + 2 * 10, 300, 150));
    // The points left in the chest do not keep the pass's dot lit, because the day has no opening
    // left. The dice just won light the game's dot instead.
    EXPECT_FALSE(Lit("SEASON_EVENT/EVENT_PASS"));
    EXPECT_TRUE(Lit("SEASON_EVENT/EVENT_GAME"));

    // A new day, met with the window open, clears the count of openings and keeps the points.
    Timer::Start(Timer::Time().AddDays(1));
    Run(1.1);
    EXPECT_EQ(std::pair(pass._chestRewardCount, pass._obscuredChestPoint), std::pair(0, 150));
}

TEST_F(Festival, ACurrencyIsSoldWhileTheCoinsAndItsLimitLast) {
    const uint64_t gems = Gems();
    // One coin short of the price of 50.
    Event().eventCoin = 49;
    OpenTab("tabExchange");
    Play("tap pageCurrency\ntap currencyCell/buttonBuy");
    EXPECT_EQ(NewToast(), "exchange_not_enough_scoin");

    Event().eventCoin = 300;
    for (int bought = 0; bought < 5; bought++) {
        Tap("currencyCell/buttonBuy");
        CloseReward();
    }
    // 300 - 5 * 50 leaves 50 coins, enough for a sixth purchase, so it is the limit that refuses.
    Tap("currencyCell/buttonBuy");
    EXPECT_EQ(NewToast(), "season_event_summer_nobuy");
    EXPECT_EQ(std::tuple(TextOf("textUserEventCoin"), Gems() - gems), std::tuple("50", 500));
}

TEST_F(Festival, OfTwoPortionsOfACurrencyTheOneThatIsPressedIsSold) {
    TestTables::Change([](GameSpec& spec) {
        // Adds 1000 gems for 500 coins beside the portions already on sale.
        for (const int event : {2, 3}) spec.spec_season_event_exchange.push_back({99, event, "gem", 0, 1000, 5, 500});
    });
    for (const auto& [window, month] : {std::pair(PopupType::SeasonEvent, 1), {PopupType::HeroicFest, 3}}) {
        Timer::Start(DateTime(2026, month, 5));
        SeasonEventSystem::FollowSchedule();
        const uint64_t gems = Gems();
        // Enough for the large portion once, with 50 left over. In the first event the small one
        // would leave 500 coins and bring 100 gems, so a mix-up shows in both numbers.
        Event().eventCoin = 550;
        Open(window);
        Play("tap tabExchange\nrun 0.5\ntap pageCurrency\ntap currencyCell/buttonBuy 4");
        EXPECT_EQ(std::pair(Event().eventCoin, Gems() - gems), std::pair(50u, uint64_t(1000))) << NameOf(window);
        PopupManager::CloseAll();
    }
}

TEST_F(Festival, ACostumeIsSoldOnceAndOnlyItsCellAsksForTheLevel) {
    using SeasonExchange::From;
    // The level is asked for only when buying from the cell: the same offer is refused there and
    // sold from the detail view. The second refusal is for owning it, as the 500 coins left would
    // still pay.
    TestTables::SetOption("UNLOCK_COSTUME_LEVEL", 4);
    const auto& offer = *SpecDataManager::GetSeasonEventExchangeSpecDatas("skin", Event().id).front();
    Event().eventCoin = 1000;
    EXPECT_FALSE(SeasonExchange::BuyCostume(offer, From::Cell));
    EXPECT_TRUE(SeasonExchange::BuyCostume(offer, From::Detail));
    EXPECT_FALSE(SeasonExchange::BuyCostume(offer, From::Detail));
    EXPECT_TRUE(SeasonExchange::IsOwned(offer));
    EXPECT_EQ(Event().eventCoin, 500u);
}

TEST_F(Festival, OnlyTheCostumesOfEventsYetToBeginAreSecret) {
    // At the tests' date only costume 15 belongs to an event that has yet to begin.
    for (const auto& [skin, secret] : {std::pair(1, false), {13, false}, {14, false}, {15, true}})
        EXPECT_EQ(SeasonEventSystem::IsNotOpenedEventSkin(skin), secret) << skin;
}

TEST_F(Festival, APackageForAnAdvertisementIsGivenOnceUntilItsCoolDownEnds) {
    TestTables::Change([](GameSpec& spec) {
        // Turns a package of the running event into one paid by an advertisement, with 600 seconds
        // between two of them.
        ShopSpecData& package = *FindBy(spec.spec_shop, &ShopSpecData::id, 110);
        package.price_type = "ad";
        package.ad_timer = 600;
    });
    Event().UpdateDynamicSpecData();
    Add("ads/AdNetwork");
    OpenTab("tabPackage");
    Play("tap runningObj/buttonBuy\nuntil closeAd 8\ntap closeAd\nrun 0.5");
    CloseReward();
    Tap("runningObj/buttonBuy");
    EXPECT_EQ(NewToast(), "shop_ad_time_wait");
    // The amounts of a single package: the refused second press added nothing.
    EXPECT_EQ(std::tuple(Event().eventDice, Event().eventMileage), std::tuple(20, 100));
    EXPECT_FALSE(Lit("SEASON_EVENT/EVENT_PACKAGE"));

    // The package and its dot come back in the window that is still open.
    Timer::Start(Timer::Time().AddSeconds(600));
    Run(1);
    EXPECT_TRUE(Visible("goAds") && Lit("SEASON_EVENT/EVENT_PACKAGE"));
}

TEST_F(Festival, MileageIsTradedOneTargetAtATimeAndNeverForNothing) {
    TestTables::SetOption("EVENT_MILEAGE_MAX_POINT", 100);
    TestTables::SetOption("EVENT_MILEAGE_REWARD_DICE", 10);
    Event().UpdateDynamicSpecData();
    OpenTab("tabPackage");
    // 250 points pay for two targets of 100 and leave 50. The third press finds too little and
    // opens the explanation instead of trading.
    Event().AddEventMileage(250, "");
    for (int trades = 0; trades < 2; trades++) {
        Tap("mileageUI/buttonReward");
        CloseReward();
    }
    Tap("mileageUI/buttonReward");
    EXPECT_TRUE(Visible("detailPopupRoot"));
    EXPECT_EQ(std::tuple(Event().eventDice, Event().eventMileage, Event().accGetMileageRewardCount),
              std::tuple(20, 50, 2));
    // With a target of 0 any amount would be enough, so the trade has to refuse such a target by
    // itself.
    TestTables::SetOption("EVENT_MILEAGE_MAX_POINT", 0);
    EXPECT_FALSE(SeasonShop::TradeMileage());
}

TEST_F(Festival, AFullGaugeIsTradedAfterTheEndTooForDiceOfTheNextFestival) {
    TestTables::SetOption("EVENT_MILEAGE_MAX_POINT", 100);
    TestTables::SetOption("EVENT_MILEAGE_REWARD_DICE", 10);
    Event().AddEventMileage(100, "");
    Timer::Start(DateTime(2026, 2, 1));
    OpenTab("tabPackage");
    EXPECT_TRUE(Visible("dimmedObj") && !Visible("runningObj"));
    Tap("mileageUI/buttonReward");
    CloseReward();
    // The points are taken at once, but the dice do not appear in the ended event. They are held
    // back until the next one begins and are counted in there.
    EXPECT_EQ(std::pair(Event().eventMileage, Event().eventDice), std::pair(0, 0u));
    Timer::Start(DateTime(2026, 3, 1));
    SeasonEventSystem::FollowSchedule();
    EXPECT_EQ(Event().eventDice, 10u);
}

TEST_F(Festival, ThePointGaugeShowsFromTheFirstStageOnAndWaitsForTheRewardWindow) {
    // The gauge must show although the event's own unlock stage is still far off.
    TestTables::SetOption("EVENT_SPRING_UNLOCK_STAGE", 50);
    GameUIManager::UpdateSeasonEventPassPoint("", 0);
    Event().PassData.AddPoint(1, 1, true, "");
    Run(1.5);
    EXPECT_EQ(TextOf("seasonEventPassPointUI/increasedText"), "+1");

    // Lets the first gauge run out, so that its +1 is not part of the next sum.
    Run(3);
    // Two gains that wait behind the reward window come out as one gauge with their sum once it is
    // closed.
    for (int gains = 0; gains < 2; gains++) Event().PassData.AddPoint(1, 1, true, "");
    GameUIManager::ShowReward(eRewardPopupType::Shop, "", "", {RewardData(eItemType::Gold, 1)});
    Run(3);
    EXPECT_FALSE(Visible("seasonEventPassPointUI")) << "it would cover the picture of the rewards";
    PopupManager::TopPopupClose();
    Run(1.5);
    EXPECT_EQ(TextOf("seasonEventPassPointUI/increasedText"), "+2");
}

TEST_F(Festival, AnOldWindowOpensOnlyForItsEventAndHasItsOwnRedDots) {
    // The old windows are tied to their own event, so at the tests' date Spring stays shut while
    // Summer opens.
    EXPECT_FALSE(Open(PopupType::SeasonSpring).IsOpened());
    EXPECT_TRUE(Open(PopupType::SeasonSummer).IsOpened());
    EXPECT_FALSE(Lit("SUMMER_EVENT/EVENT_GAME"));
    SeasonHub::Opened()->CheatDouble();  // costs nothing, and gives a die back
    Run(10);
    EXPECT_EQ(Event().eventDice, 1u);
    EXPECT_TRUE(Lit("SUMMER_EVENT/EVENT_GAME"));
}

}  // namespace
