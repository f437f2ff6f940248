/*
 * Opens the question window and the gem-spending window, taps their buttons by name and checks
 * texts, colours and callbacks. PopupAsk::Get() hands out one shared window that is set up through
 * chained setters before or after it opens, so what one use leaves behind matters to the next.
 * Callbacks append to the fixture's string, whose final content proves which ran and in what
 * order.
 */
#include "WindowTest.h"
#include "ui/widgets/CurrencyBox.h"
#include "ui/windows/PopupAsk.h"
#include "ui/windows/PopupCurruncyConsume.h"

namespace {

class QuestionWindowsTest : public WindowTest {
protected:
    // Compares with the very colour CostColor gives for an unaffordable price, so the theme may
    // change without touching the tests.
    bool Red(std::string_view name) { return Find(name).Get<Text>()->color == CostColor(false); }

    std::string answers;
};

TEST_F(QuestionWindowsTest, AnAnswerMayAskTheNextQuestion) {
    PopupAsk& ask = PopupAsk::Get();
    // SetOnEventOK replaces this handler while it is still running, and the handler reads its copy
    // of the string afterwards. The length forces heap storage, so a closure destroyed too early
    // would show up here.
    const std::string first = "a text that is too long to stand inside the closure; ";
    const auto askAgain = [&, first] {
        ask.SetCotentText("Really?").SetOnEventOK([&] { ask.Close(); }, "Sure").SetOnEventNO(nullptr);
        answers += first;
    };
    ask.SetTitle("Sell").SetCotentText("Sell it?").SetOnEventOK(askAgain, "Yes");
    ask.SetOnEventNO([&] { answers += "no; "; }, "No");
    Open(PopupType::Ask);
    EXPECT_EQ(TextOf("Ask/title"), "Sell");

    Tap("buttonNegative");
    Tap("buttonPositive");
    EXPECT_EQ(TextOf("content"), "Really?");
    EXPECT_FALSE(Visible("buttonNegative"));
    Tap("buttonPositive");
    EXPECT_EQ(answers, "no; " + first);
    EXPECT_FALSE(ask.IsOpened());
}

TEST_F(QuestionWindowsTest, ACostIsRedWhileItCannotBePaidAndGoneAtTheNextOpening) {
    PopupAsk& ask = PopupAsk::Get().SetOnEventOK([&] { answers += "ok"; }, "Buy");
    Open(PopupType::Ask);
    // 1500 pays the price exactly and 1499 is one short, which pins the comparison to "at least".
    for (const uint64_t owned : {1500, 1499}) {
        Player::SetCurrency(CurrencyType::GEM, owned);
        ask.ShowCurrencyRect("You get", CurrencyType::GOLD, "20").ShowCostRect(CurrencyType::GEM, 1500);
        Frame();
        EXPECT_EQ(TextOf("costAmount"), "1,500");
        EXPECT_EQ(Red("costAmount"), owned < 1500);
        EXPECT_EQ(Find("buttonPositive").Get<Button>()->style == "primary", owned >= 1500);
    }
    // The loop ended with 1499 gems, so the button is tapped while the cost is red and must still
    // run its action.
    Tap("buttonPositive");
    EXPECT_EQ(answers, "ok") << "the action says what is missing";

    ask.Close();
    Open(PopupType::Ask);
    EXPECT_FALSE(Visible("costRect") || Visible("currencyRect"));
    EXPECT_EQ(Find("buttonPositive").Get<Button>()->style, "primary");
}

TEST_F(QuestionWindowsTest, TheGemWindowComparesLargeBalancesAndBuysOnlyWhenConfirmed) {
    const struct {
        uint64_t owned;
        const char *shown, *tap;
        // 3,000,000,000 is above 2,147,483,647, so a balance squeezed into a signed 32-bit number
        // would turn negative and look unaffordable.
        bool red;
    } cases[] = {{1499, "1,499/1,500", "cancel", true}, {3'000'000'000, "3,000,000,000/1,500", "confirm", false}};
    for (const auto& each : cases) {
        Player::SetCurrency(CurrencyType::GEM, each.owned);
        auto& window = Open<PopupCurruncyConsume>(PopupType::PopupCurruncyConsume);
        window.Init([&] { answers += each.tap; }, 1500, 20000, Sprite("currency_gold"), "Gold");
        EXPECT_EQ(TextOf("price/amount"), each.shown);
        EXPECT_EQ(Red("price/amount"), each.red);
        EXPECT_EQ(Find("confirm").Get<Button>()->style, each.red ? "unaffordable" : "primary");
        Tap(each.tap);
        EXPECT_FALSE(window.IsOpened());
    }
    EXPECT_EQ(answers, "confirm");
}

}  // namespace
