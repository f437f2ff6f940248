/*
 * Checks the widgets that show money: the price box, the buying button, its repeating form and the
 * counter of a balance. The tests set the player's gold or gems, which notifies the widgets that
 * listen, and then read text, colour and state. Spending is watched through OnEventSubCurrency,
 * where a handler counts how often the button asks for payment.
 */
#include "PlayerTest.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/CurrencyUIElement.h"

using CurrencyWidgets = PlayerTest;
using State = CommonButton::State;

TEST_F(CurrencyWidgets, ABoxShowsWhatIsOwnedOfAPriceInRedWhileItIsTooLittle) {
    auto* box = ShowXml("<use template='ui/CurrencyBox' currencyType='GEM' showPlayerDataAmountSuffix='true'/>")
                    ->Get<CurrencyBox>();
    // Against a price of 1200, owning 1199 is red and owning exactly 1200 is already white.
    for (const auto& [owned, text, colour] :
         {std::tuple{1199u, "1,199/1,200", "red"}, {1200u, "1,200/1,200", "white"}, {0u, "0/1,200", "red"}}) {
        Player::SetCurrency(CurrencyType::GEM, owned);
        box->UpdateBox(1200);
        EXPECT_EQ(box->currencyValue->text, text);
        EXPECT_EQ(box->currencyValue->color, Theme::Colour(colour));
    }
    EXPECT_EQ(box->icon->sprite.Name(), "currency_gem");
}

TEST_F(CurrencyWidgets, OnlyADependentBoxFollowsTheBalanceAndCatchesUpWhenItIsShown) {
    ShowXml(R"(<row><use template="ui/CurrencyBox" name="balance" playerDataDependency="true"/>
                    <use template="ui/CurrencyBox" name="price"/></row>)");
    Node& balance = Find("balance");
    Find("price").Get<CurrencyBox>()->UpdateBox(7);
    Player::SetGold(2500);
    EXPECT_EQ(TextOf("balance"), "2,500");
    EXPECT_EQ(TextOf("price"), "7");

    // A hidden box is not looked at, but when it is shown again it has to display 30 and not the
    // 2,500 from before.
    balance.SetActive(false);
    Player::SetGold(30);
    balance.SetActive(true);
    EXPECT_EQ(TextOf("balance"), "30");
}

TEST_F(CurrencyWidgets, AButtonGreysItselfOutWithItsPriceInRedAndDropsPressesThatComeTooFast) {
    auto* button = ShowXml("<use template='ui/CurrencyButton' name='buy' minDelay='0.5'/>")->Get<CurrencyButton>();
    Player::SetGold(100);
    // With 100 gold, the button decides by itself only when None is asked. A state that is asked
    // for wins, but the price keeps its own colour: 101 stays red on a Positive button, and 100
    // stays white on a Disabled one.
    for (const auto& [cost, asked, shown, style, colour] :
         {std::tuple{101u, State::None, State::Disabled, "unaffordable", "red"},
          {101u, State::Positive, State::Positive, "good", "red"},
          {100u, State::Disabled, State::Disabled, "unaffordable", "white"},
          {100u, State::None, State::Enabled, "primary", "white"}}) {
        button->UpdateButton(cost, asked);
        EXPECT_EQ(button->ButtonState(), shown);
        EXPECT_EQ(button->commonButton->style, style);
        EXPECT_EQ(button->currencyBox->currencyValue->color, Theme::Colour(colour));
    }

    int spends = 0;
    button->OnEventSubCurrency += [&](CurrencyButton&) { spends++; };
    // The second tap comes about 0.3 seconds after the first, within the delay of 0.5, and is
    // dropped. The third comes at about 0.6 and counts, so a dropped tap does not start the wait
    // anew.
    Play("tap buy\nrun 0.3\ntap buy");
    EXPECT_EQ(spends, 1);
    Play("run 0.3\ntap buy");
    EXPECT_EQ(spends, 2);
}

TEST_F(CurrencyWidgets, ATapOnARepeatingButtonSpendsOnce) {
    int spends = 0;
    Show("ui/CurrencyRepeatButton")->Get<CurrencyButton>()->OnEventSubCurrency += [&](CurrencyButton&) { spends++; };
    // The extra second would reveal a button that goes on repeating after it was let go.
    Play("tap CurrencyRepeatButton\nrun 1");
    EXPECT_EQ(spends, 1);
}

TEST_F(CurrencyWidgets, ACounterWaitsForTheGameAndCountsToTheLastDigitWhileTimeStandsStill) {
    Player::SetGold(4'000'000'000);
    // The counter is built before the game is ready. It has to show the whole balance as soon as
    // the event arrives, without counting up.
    ActionArcadeSystem::Initialized = false;
    Node* counter = Show("ui/CurrencyCounter");
    ActionArcadeSystem::Initialized = true;
    ActionArcadeSystem::OnGameInitialized();
    EXPECT_EQ(TextOf("amount"), "4,000,000,000");

    TimeScale::Set(0);
    Player::SetGold(6'000'000'000);
    // A change of another currency must not disturb the count of the gold.
    Player::SetCurrency(CurrencyType::GEM, 5);
    // A quarter of the way from 4 to 6 billion is 4.5 billion, which fits an even count over 0.3
    // seconds. Game time is stopped, so real time has to drive it.
    Frame(0.075);
    EXPECT_EQ(TextOf("amount"), "4,500,000,000");
    // This is more than a signed 64-bit number holds and has more digits than a double keeps, so
    // rounding on the way would show in the last digits.
    Player::SetGold(9'999'999'999'999'999'999u);
    Run(0.3);
    EXPECT_EQ(TextOf("amount"), "9,999,999,999,999,999,999");
    Player::SetGold(0);
    Run(0.3);
    EXPECT_EQ(TextOf("amount"), "0");

    // The counter is destroyed with a change still to be counted, and the next change must not
    // reach it.
    Player::SetGold(1);
    counter->Destroy();
    Frame();
    Player::SetGold(2);
}
