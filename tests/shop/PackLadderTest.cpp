/*
 * Checks the bar that shows progress over a row of thresholds and the ladders that pay out step by
 * step once their pack is bought. A ladder step needs both the purchase mark and the level or
 * stage it asks for. Claims count steps from 1, whereas the list returned by Steps counts from 0.
 */
#include "WindowTest.h"
#include "shop/model/PackLadder.h"
#include "ui/widgets/StepBar.h"

using PackLadders = WindowTest;

TEST_F(PackLadders, TheBarFillsEachSegmentBetweenItsOwnThresholds) {
    // Each segment measures only its own span: 25 is 15 of the 20 between 10 and 30, so 0.75, and
    // 65 is 35 of 70, so 0.5. Values beyond the last threshold stay on the last segment, full.
    const struct {
        uint64_t value;
        size_t current;
        std::vector<double> filled;
    } cases[] = {
        {0, 0, {0, 0, 0}}, {10, 0, {1, 0, 0}}, {25, 1, {1, 0.75, 0}}, {65, 2, {1, 1, 0.5}}, {999, 2, {1, 1, 1}}};
    Node* node = Show("ui/StepBar");
    for (const auto& [value, current, filled] : cases) {
        EXPECT_EQ(node->Get<StepBar>()->Show(std::vector<uint64_t>{10, 30, 100}, value), current) << value;
        std::vector<double> shown;
        for (const Slider* segment : node->GetBelow<Slider>()) shown.push_back(segment->Value());
        EXPECT_EQ(shown, filled) << value;
        Play("inspect");  // no segment covers the marker
    }
    // Without thresholds there is no segment to point to, and the answer is 0.
    EXPECT_EQ(node->Get<StepBar>()->Show({}, 5), 0u);
}

TEST_F(PackLadders, AStepIsPaidOnceWhenBoughtAndReachedAndTheSecondPackFollowsTheFirst) {
    const PackLadder first(ePackLadder::LevelPack1), second(ePackLadder::LevelPack2);
    const auto steps = first.Steps();
    ASSERT_GE(steps.size(), 3u);
    Player::SetCurrency(CurrencyType::GEM, 0);
    // Exactly the second threshold: steps 1 and 2 are reached and step 3 is not.
    Player::SetLevel(int(steps[1].threshold));
    EXPECT_FALSE(first.ClaimAll());

    Player::GetShopProduct()._levelPackPurchase = 1;
    EXPECT_FALSE(first.Claim(3));
    EXPECT_TRUE(first.Claim(2));
    EXPECT_FALSE(first.Claim(2));
    // Step 2 has been paid, so only the first step is still waiting.
    EXPECT_EQ(first.ReceiveAmount(), steps[0].amount);
    EXPECT_FALSE(second.IsOffered());

    Player::SetLevel(int(steps.back().threshold));
    EXPECT_TRUE(first.ClaimAll());
    EXPECT_FALSE(first.ClaimAll());
    // The gems started at 0, so equality with the total shows that no step was left out or paid
    // twice.
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM), uint64_t(first.Total()));
    EXPECT_FALSE(first.IsOffered());
    EXPECT_TRUE(second.IsOffered());
}

TEST_F(PackLadders, TheKeyTrailWaitsForTheCardsAndFollowsTheBestStage) {
    const PackLadder trail(ePackLadder::CardPack);
    EXPECT_FALSE(trail.IsOffered());
    Player::GetOption().monsterCardOpened = true;
    Player::GetShopProduct()._cardPackPurchased = 1;
    const PackLadder::Step step = trail.Steps().at(0);
    // The cards are open and the pack is bought by now, so only the stage, one short, can cause
    // the refusal.
    Player::SetStageCheat(step.threshold - 1);
    EXPECT_FALSE(trail.Claim(1));

    Player::SetStageCheat(step.threshold);
    const uint64_t before = Player::GetCurrency(CurrencyType::CARD_POINT_3);
    EXPECT_TRUE(trail.Claim(1));
    EXPECT_EQ(Player::GetCurrency(CurrencyType::CARD_POINT_3), before + uint64_t(step.amount));
}
