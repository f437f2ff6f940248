/*
 * Checks mechanisms that several windows share: countdown labels, paid actions, the reset
 * question, pop-in panels with tabs, merged rewards and weighted draws. Each test builds the
 * little interface it needs from XML, sets the player's gems where a price is involved, and
 * advances time by hand with Run, Frame or Settle. Callbacks count into local variables captured
 * by reference, so these must outlive the widgets' use of them.
 */
#include "core/Timer.h"
#include "core/UserConfiguration.h"
#include "data/player/RewardData.h"
#include "rules/Chance.h"
#include "rules/Price.h"
#include "ui/FrameTest.h"
#include "ui/widgets/PaidAction.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/Ticker.h"
#include "ui/windows/PopupAsk.h"

using SharedMechanisms = FrameTest;

TEST_F(SharedMechanisms, ACountdownRestsWhileHiddenAndAnnouncesEachEndOnce) {
    Text* label = ShowXml(R"(<text name="left"/>)")->Get<Text>();
    // The half second keeps the expected texts away from a rounding edge: 65.5 reads as 00:01:05,
    // and after two seconds 63.5 reads as 00:01:03.
    DateTime end = Timer::Time().AddSeconds(65.5);
    int ends = 0;
    const auto until = [&] { return end; };
    ShowCountdown(label, until, Utils::GetClockText, [&] { ends++; });
    EXPECT_EQ(label->text, "00:01:05");
    Run(2);
    EXPECT_EQ(label->text, "00:01:03");

    label->node->SetActive(false);
    // 2 + 70 seconds is past the end at 65.5, but a hidden label announces nothing. The end is
    // reported once when it is shown again.
    Run(70);
    EXPECT_EQ(ends, 0);
    label->node->SetActive(true);
    Run(3);
    EXPECT_EQ(label->text, "00:00:00");
    EXPECT_EQ(ends, 1);

    // The countdown asks for its end through a closure over this variable, so a new value revives
    // it without another ShowCountdown and earns a second announcement.
    end = Timer::Time().AddSeconds(1.5);
    Run(5);
    EXPECT_EQ(ends, 2);
}

TEST_F(SharedMechanisms, KoreanHasItsOwnWordsForTheTimeLeft) {
    UseLanguage(Languages::kKorean);
    // Two units at most are shown and fractions are cut off, so 59.9 gives 59 seconds. A full hour
    // keeps its zero minutes, and 90,000 seconds are 86,400 + 3,600, one day and one hour.
    const std::pair<double, const char*> cases[] = {
        {0, "0초"}, {59.9, "59초"}, {3599, "59분 59초"}, {3600, "1시간 0분"}, {90'000, "1일 1시간"}};
    for (const auto& [seconds, text] : cases) EXPECT_EQ(Utils::GetLeftTimeString(TimeSpan::Seconds(seconds)), text);
}

TEST_F(SharedMechanisms, ACountdownMayBeStartedAgainByItsOwnEnd) {
    Text* label = ShowXml(R"(<text name="left"/>)")->Get<Text>();
    int refreshes = 0;
    // A named std::function is needed because the closure passes itself on as the callback of the
    // countdown it starts.
    std::function<void()> refresh = [&] {
        refreshes++;
        ShowCountdown(label, DateTime::Earliest, Utils::GetClockText, refresh);
    };
    refresh();
    // The end already lies in the past, so the first start calls back at once and makes it 2. The
    // nested start must not announce again, or the calls would recurse without end.
    EXPECT_EQ(refreshes, 2);
}

TEST_F(SharedMechanisms, AHeldButtonBuysWhatThePlayerCanPayAndRefreshesOnce) {
    Player::SetCurrency(CurrencyType::GEM, 35);
    int levels = 0, refreshes = 0;
    const auto levelUp = [&] { return Pay({CurrencyType::GEM, 10, "test", "level"}, [&] { levels++; }); };
    // Five presses fall into one frame. With 35 gems at 10 each, three succeed and 5 gems remain,
    // and the refreshes are gathered into a single one by the next frame.
    for (int press = 0; press < 5; press++) PaidAction(game, "sfx_click", levelUp, [&] { refreshes++; });
    Frame();

    EXPECT_EQ(levels, 3);
    EXPECT_EQ(refreshes, 1);
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM), 5u);
    Run(0.3);
    EXPECT_EQ(Toast(), "alert_4");
}

TEST_F(SharedMechanisms, TheQuestionOfAResetStaysOpenUntilItIsPaid) {
    // Returns the outcome of the payment, by which the question stays open at 499 gems and closes
    // at 500.
    const auto reset = [] { return Pay({CurrencyType::GEM, 500, "test", "reset"}); };
    Player::SetCurrency(CurrencyType::GEM, 499);
    PopupAsk::AskFor({"title", "content", 500, "back", {}, 12345, reset});
    Settle();
    EXPECT_EQ(TextOf("costAmount"), "500");
    EXPECT_EQ(TextOf("currencyAmount"), "12,345");

    Tap("buttonPositive");
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::Ask));
    Player::SetCurrency(CurrencyType::GEM, 500);
    Tap("buttonPositive");
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::Ask));
}

TEST_F(SharedMechanisms, APanelClosesOnAPressBesideItAndTabsShowTheirPages) {
    Node* screen = ShowXml(R"(
        <node size="900 500">
          <use template="ui/TabGroup" panels="first|second" anchor="top" width="400">
            <use template="ui/Tab" name="tab" repeat="2"/>
          </use>
          <text name="first" text="1"/>
          <text name="second" text="2"/>
          <use template="ui/PopInPanel" name="detail"><button name="inner" size="100"/></use>
        </node>)");
    PopInPanel& detail = *screen->Find("detail")->Get<PopInPanel>();
    detail.Open();
    Settle();
    Tap("inner");
    EXPECT_TRUE(detail.IsOpen());

    // One press does two things: it closes the panel because it lands beside it, and it still
    // reaches the tab. The index counts from 1, so this is the second tab.
    Tap("tab", 2);
    EXPECT_FALSE(detail.IsOpen());
    EXPECT_FALSE(Visible("first"));
    EXPECT_TRUE(Visible("second"));
}

TEST_F(SharedMechanisms, ClaimingAllMergesLikeRewardsButNoEquipment) {
    using enum eItemType;
    // Jewels add up to 15 in the place of the first one. The two equal pets become one entry with
    // count 2, although each carries -1, while the pet that differs in its last number stays
    // apart. Equal equipment is still listed twice.
    const std::vector<RewardData> prizes = {{Jewel, 10},    {Eq, -1, 7, 3},  {Pet, -1, 2, 4}, {Jewel, 5},
                                            {Eq, -1, 7, 3}, {Pet, -1, 2, 4}, {Pet, -1, 2, 5}};
    std::vector<std::pair<eItemType, int>> shown;
    for (const RewardData& reward : ClaimAll(prizes, [](const RewardData& prize) { return std::vector{prize}; }))
        shown.emplace_back(reward.itemType, reward.cnt);
    EXPECT_EQ(shown, (decltype(shown){{Jewel, 15}, {Eq, -1}, {Pet, 2}, {Eq, -1}, {Pet, -1}}));
}

TEST_F(SharedMechanisms, AWeightedDrawFollowsItsWeightsAndFindsNothingWithoutAny) {
    EXPECT_EQ(Chance::Weighted(std::vector<int>{}, std::identity()), nullptr);
    EXPECT_EQ(Chance::Weighted(std::vector{0, -3}, std::identity()), nullptr);

    std::array<int, 4> drawn{};
    // Called without a projection, the draw returns an index. The weights sum to 4, so index 1
    // should get a quarter of 4,000 draws, about 1,000. The standard deviation is near 27, which
    // makes a margin of 100 generous for chance.
    for (int i = 0; i < 4000; i++) drawn.at(size_t(Chance::Weighted(std::array{0.0, 1.0, 3.0, 0.0})))++;
    EXPECT_EQ(drawn[0] + drawn[3], 0);
    EXPECT_NEAR(drawn[1], 1000, 100);
}
