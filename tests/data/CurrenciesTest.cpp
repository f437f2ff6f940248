/*
 * Checks the balances of the currencies and what follows from a change: notices to listeners, the
 * request to save, reports, messages to the server and season points. The tests change a balance
 * through Player and then read the results, often with TakeReports, which is asked for one report
 * name at a time. The fixture PlayerTest serves for the record alone, and WindowTest is used where
 * a window has to be on screen. A refused spend runs through many of the tests, because it must
 * leave balance, notices and save request as they were.
 */
#include <gmock/gmock.h>

#include "TestServer.h"
#include "WindowTest.h"
#include "net/protocol/NetworkManager.h"
#include "ui/frame/GameUIManager.h"

using enum CurrencyType;
using Currencies = PlayerTest;
using CurrenciesOnScreen = WindowTest;
using Reports = std::vector<std::string>;

// The list leaves out 3, which belongs to no currency; a later test uses that gap.
static constexpr CurrencyType kAll[] = {GOLD,         GEM,          REINFORCE_STONE, EQUIPMENT_STONE,   SKILL_STONE,
                                        CARD_POINT_1, CARD_POINT_2, CARD_POINT_3,    TRANSCENDENCE_DICE};

TEST_F(Currencies, EachHasABalanceAndTotalsOfItsOwn) {
    std::vector<CurrencyType> announced;
    // A new player owns 1000 gold, which would spoil the sums below.
    Player::SetGold(0);
    Player::OnUpdateCurrency.Add(Player::Instance.Get(), [&](CurrencyType type) { announced.push_back(type); });
    for (const CurrencyType type : kAll) {
        announced.clear();
        // Amounts depend on the type so that mixed-up balances show. For gems, with the value 1,
        // 101 are added, 102 are refused, 2 are spent and 99 remain.
        EXPECT_TRUE(Player::AddCurrency(type, 100 + uint64_t(type)));
        EXPECT_FALSE(Player::SubCurrency(type, 101 + uint64_t(type)));
        EXPECT_TRUE(Player::SubCurrency(type, 2 * uint64_t(type)));
        // Two notices, one for the gain and one for the paid spend; the refused one is silent.
        EXPECT_EQ(announced, std::vector(2, type));
    }
    // A second loop, because a later currency could overwrite the balance of an earlier one.
    for (const CurrencyType type : kAll) EXPECT_EQ(Player::GetCurrency(type), 100 - uint64_t(type));
    const GamePlayData& play = Player::GetGamePlayData();
    EXPECT_EQ((std::vector{play.accumulativeGem, play.accumulativeCardPoint1, play.accumulativeCardPoint2,
                           play.accumulativeCardPoint3, play.accumulativeTranscendenceDice}),
              (std::vector<uint64_t>{101, 106, 107, 108, 109}));
    EXPECT_EQ((std::vector{play.accumulativeUsedGem, play.accumulativeUsedCardPoint1, play.accumulativeUsedCardPoint2,
                           play.accumulativeUsedCardPoint3, play.accumulativeUsedTranscendenceDice}),
              (std::vector<uint64_t>{2, 12, 14, 16, 18}));
}

TEST_F(Currencies, AnUndefinedTypeChangesNothing) {
    const auto none = CurrencyType(3);
    // Even a price of 0 is refused for an undefined type, though any balance would cover it.
    EXPECT_FALSE(Player::SetCurrency(none, 1) || Player::AddCurrency(none, 1) || Player::SubCurrency(none, 0));
    EXPECT_THROW(Player::GetCurrency(none), std::invalid_argument);
}

TEST_F(Currencies, BalancesStopAtTheLargestNumberAndAbsurdGoldIsRefused) {
    constexpr uint64_t kMost = 10'000'000'000'000'000'000u;
    // The limit holds for a single gain: one piece more is refused and reported with its amount
    // and origin, while the limit itself is accepted.
    EXPECT_FALSE(Player::AddGold(kMost + 1, "stage", "boss"));
    EXPECT_EQ(TakeReports("gold_error_info"), Reports{"10000000000000000001,stage,boss"});
    EXPECT_EQ(Player::GetCurrency(GOLD), 1000u);
    // Twice 10^19 is more than 64 bits hold, about 1.8 * 10^19, so the balance has to stop at the
    // top instead of wrapping round to a small number.
    EXPECT_TRUE(Player::AddGold(kMost) && Player::AddGold(kMost));
    EXPECT_EQ(Player::GetCurrency(GOLD), UINT64_MAX);
}

TEST_F(Currencies, AddingAndSpendingAskForASaveButSettingDoesNot) {
    int goldNotices = 0;
    Player::OnUpdateGold.Add(Player::Instance.Get(), [&] { goldNotices++; });
    Player::SetGold(5);
    Player::SubCurrency(GOLD, 6);
    EXPECT_FALSE(Player::saveCalled);
    Player::SubCurrency(GOLD, 5);
    // The exchange clears the flag, so that the next check depends on AddSkillStone alone.
    EXPECT_TRUE(std::exchange(Player::saveCalled, false));
    Player::AddSkillStone(1);
    EXPECT_TRUE(Player::saveCalled);
    // Setting 5 and spending 5 each give a notice; the refused 6 and the skill stone give none.
    EXPECT_EQ(goldNotices, 2);
}

TEST_F(Currencies, ASpendTellsItsCallerAndIsReportedOnceButGoldNever) {
    std::vector<bool> answers;
    for (const CurrencyType type : {GOLD, GEM, CARD_POINT_2}) {
        Player::SetCurrency(type, 99);
        // 100 is one more than the balance and 99 is all of it, so each currency answers first no
        // and then yes.
        for (const uint64_t price : {100, 99})
            Player::UseCurrency(
                type, price, [&](bool paid) { answers.push_back(paid); }, "Shop", "pack");
    }
    EXPECT_EQ(answers, (std::vector{false, true, false, true, false, true}));
    // The first field is the amount lacking, 100 - 99 = 1, and the last is the price.
    EXPECT_EQ(TakeReports("CURRENCY_LACK"),
              (Reports{"1,Shop,gem,pack,-,100", "1,Shop,card_point,pack,key_premium,100"}));
    // Gems count as hard currency and card points as soft, but currency_spent holds both. Gold
    // answered its caller above and appears in none of these lists.
    EXPECT_EQ(TakeReports("HARD_CURRENCY_SPENT"), Reports{"99,Shop,gem,pack"});
    EXPECT_EQ(TakeReports("SOFT_CURRENCY_SPENT"), Reports{"99,Shop,card_point,pack,key_premium"});
    EXPECT_EQ(TakeReports("currency_spent"), (Reports{"gem,Shop,99", "premium_key,Shop,99"}));
}

TEST_F(Currencies, GainsAreReportedUnlessTheyAreCheatedOrHaveNoSource) {
    Player::AddGem(1, "cheat", "");
    // The source "none" keeps a gain out of the reports just as "cheat" does. Equipment stones are
    // not reported even with a real source.
    Player::AddSkillStone(2, "none", "");
    Player::AddEquipmentStone(3, "Post", "");
    Player::AddGem(4, "Post", "");
    Player::AddSkillStone(5, "Post", "");
    EXPECT_EQ(TakeReports("currency_earned"), (Reports{"gem,4,Post", "skill_stone,5,Post"}));
    EXPECT_EQ(Player::GetGamePlayData()._dailyCurrencyAppevent._listDailyCurrency.size(), 2u);
    // Unreported gains are still credited: 1 + 4 gems and 2 + 5 skill stones.
    EXPECT_EQ(Player::GetCurrency(GEM) + Player::GetCurrency(SKILL_STONE), 12u);
}

TEST_F(CurrenciesOnScreen, SpentGemsBringSeasonPointsAtOnceAndOnlyTheirGaugeWaitsForTheRewardWindow) {
    Add("ui/GameFrame");
    GameUIManager::UpdateSeasonPassPoint();
    Player::SetStageCheat(50);
    Player::SetCurrency(GEM, 120);
    Player::SubCurrency(GEM, 120);
    // 120 spent gems bring 6 points, 20 gems for each, and they are there before a frame has run.
    EXPECT_EQ(Player::GetSeasonPassInfo()._obscuredCnt, 6);
    GameUIManager::ShowReward(eRewardPopupType::Shop, "", "", {RewardData(eItemType::Gold, 1)});
    Run(3);
    // Three seconds pass with the reward window open, so the gauge is held back by the window and
    // not by a short delay.
    EXPECT_FALSE(Visible("seasonPassPointUI"));
    PopupManager::GetPopup(PopupType::PopupReward)->Close();
    Run(1);
    EXPECT_TRUE(Visible("seasonPassPointUI"));
}

TEST_F(Currencies, TheServerHearsOfEachChangeOfGemsWithTheBalanceBefore) {
    TestServer server;
    Make<NetworkManager>();
    server.SignIn();
    Player::AddGem(100, "cheat", "menu");
    Run(0.1);
    // "jewel" is the balance before the change, here 0. Cheated gems stay out of the reports but
    // are sent to the server.
    EXPECT_THAT(server.LastBody(), testing::HasSubstr(R"("jewel":0,"spend":0,"gain":100)"));
    Player::SubCurrency(GEM, 30, "Shop", "pack");
    // Only 70 gems are left, so 71 are refused and the last message must still be the one about
    // the 30.
    Player::SubCurrency(GEM, 71);
    Run(0.1);
    EXPECT_THAT(server.LastBody(),
                testing::HasSubstr(R"("jewel":100,"spend":30,"gain":0,"desc":"category: Shop / where: pack")"));
}

TEST_F(Currencies, TrainingIsPaidOrRefused) {
    ReinforceDataSet& training = Player::GetReinforceDataSet();
    // Both prices are read before anything is bought, since the purse should cover exactly one
    // level and one rebirth level. The second pass of the loop then finds it empty.
    const uint64_t gold = training.hp.GetLevelUpCost(GOLD), stones = training.hp.GetRebirthLevelUpCost(REINFORCE_STONE);
    Player::SetGold(gold);
    Player::SetCurrency(REINFORCE_STONE, stones);
    for (const bool affordable : {true, false}) {
        EXPECT_EQ(Player::CanLevelUpReinforceData("hp"), affordable);
        EXPECT_EQ(Player::TryLevelUpReinforceData("hp", GOLD), affordable);
        EXPECT_EQ(Player::TryRebirthLevelUpReinforceData("hp", REINFORCE_STONE), affordable);
    }
    EXPECT_EQ(training.hp.Level() + training.hp.RebirthLevel(), 2u);
    EXPECT_EQ(training.accUsedStone, stones);
    // For a name that is no training the question is answered with false, whereas the attempt to
    // buy throws.
    EXPECT_FALSE(Player::CanLevelUpReinforceData("defense"));
    EXPECT_THROW(Player::TryLevelUpReinforceData("defense", GOLD), std::invalid_argument);
}
