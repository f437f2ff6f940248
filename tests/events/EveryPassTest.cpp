// What holds for every pass alike.
#include "PlayerTest.h"
#include "core/Timer.h"
#include "events/model/BiweeklyPass.h"
#include "events/model/SeasonEventPass.h"
#include "events/model/SeasonRecords.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/SeasonPassRules.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/StagePassRules.h"

namespace {

using Player = PlayerDataManager;

// Puts a pass behind plain function pointers, so that the same tests drive each pass through its
// own rules. The lambdas in the table below must stay without captures, or they no longer convert
// to these pointers.
struct PassUnderTest {
    const char* name;
    std::vector<PassStep> (*steps)();
    void (*reachAll)();
    void (*buy)();
    void (*claim)(const PassCell&);
    int32_t& (*level)() = nullptr;  // in the record; null: it lasts for good

    // GoogleTest finds this by argument lookup and prints the pass's name in its messages instead
    // of the bytes of the pointers.
    friend void PrintTo(const PassUnderTest& pass, std::ostream* out) { *out << pass.name; }
};

// The stage pass has an empty reachAll and no level: its steps must already be reached through the
// stage that the fixture sets.
const PassUnderTest kPasses[] = {
    {"season", SeasonPassRules::Steps,
     [] { Player::GetSeasonPassInfo().AddCnt(1000, int(eSeasonQuestType::Rush), 1, 0); }, Utils::BuySeasonPass,
     [](const PassCell& cell) { SeasonPassRules::Claim({cell}); },
     []() -> int32_t& { return Player::GetSeasonPassInfo()._obscuredStep; }},
    {"stage", StagePassRules::Steps, [] {},
     [] {
         const ShopSpecData product{.key_name = "stage_pass_premium"};
         Utils::ProductBuy(&product, "order");
     },
     [](const PassCell& cell) { StagePassRules::Claim({cell}); }},
    {"biweekly", [] { return BiweeklyPass::Get().Steps(); },
     [] {
         Player::GetBiweeklyEventDataSet()._eventPass->AddPoint(1000, 1, eBiweeklyEventPassPointRewardType::None,
                                                                false);
     },
     [] { Utils::ProductBuy("biweekly_event_pass", "order"); },
     [](const PassCell& cell) { BiweeklyPass::Get().Claim(cell); },
     []() -> int32_t& { return Player::GetBiweeklyEventDataSet()._eventPass->_step; }},
    {"festival", [] { return SeasonEventPass().Steps(); },
     [] { Player::GetDynamicSeasonEventData().PassData.AddPoint(1000, 1, false, ""); },
     [] { Utils::ProductBuy("season_event_pass", "order"); },
     [](const PassCell& cell) { SeasonEventPass().Claim(cell); },
     []() -> int32_t& { return Player::GetDynamicSeasonEventData().PassData._step; }},
};

class EveryPass : public PlayerTest, public testing::WithParamInterface<PassUnderTest> {
protected:
    EveryPass() {
        TestTables::SetOption("BIWEEKLY_EVENT_UNLOCK_STAGE", 1);
        TestTables::Change([](GameSpec& spec) {
            // One gem for each free cell makes the gems gained equal to the number of steps
            // claimed.
            for (auto& row : spec.spec_season_pass) row.free_reward = "gem", row.free_reward_cnt = 1;
            for (auto& row : spec.spec_biweekly_event_pass) row.free_reward_type = "gem", row.free_reward_count = 1;
            for (auto& row : spec.spec_season_event_pass) row.free_reward_type = "gem", row.free_reward_count = 1;
        });
        Player::SetStageCheat(1000);
        FollowDate();
    }
    // Makes the three dated records look at the clock again. Starting the Timer alone is not
    // relied on for that, so each change of date in these tests is followed by this call.
    static void FollowDate() {
        Record().biweeklyEventDataset.InitializeData();
        Record().DynamicSeasonEvent.UpdateDynamicSpecData();
        SeasonPassRules::SeasonEndCheck();
    }
    // Saves before the clock moves, so that the progress is written under the old date and the
    // restart takes place under the new one.
    void StartOn(DateTime date) {
        Player::Save();
        Timer::Start(date);
        Restart();
        FollowDate();
    }
    // Lists the free and the paid cell of each step in turn, so that two whole passes compare with
    // one ==.
    static std::vector<PassCellState> States() {
        std::vector<PassCellState> states;
        for (const PassStep& step : GetParam().steps())
            for (const PassCell& cell : {step.free, step.paid}) states.push_back(cell.state);
        return states;
    }
};

// The wrong dates lie on both sides of today, from 1970 to 2028. One of them is picked by its
// index further down, so a date inserted before it changes that test.
const DateTime kToday{2026, 1, 9}, kWrongDates[] = {{1970, 1, 1},  {2025, 11, 5}, {2025, 12, 20}, {2026, 1, 20},
                                                    {2026, 2, 15}, {2026, 3, 5},  {2028, 1, 1}};

}  // namespace

// Each claim is made with the cells of a window that has not looked again since all steps were reached.
TEST_P(EveryPass, PaysACellOnceAndThePaidTrackOnlyToWhoBoughtIt) {
    const PassUnderTest& pass = GetParam();
    pass.reachAll();
    const std::vector<PassStep> shown = pass.steps();
    ASSERT_GE(shown.size(), 3u);
    // The pointer to member chooses the track. Each cell is forced to Claimable, so a refusal has
    // to come from the record and not from the state that the caller hands in.
    const auto gemsFor = [&](PassCell PassStep::*track) {
        const uint64_t before = Player::GetCurrency(CurrencyType::GEM);
        for (const PassStep& step : shown) {
            PassCell cell = step.*track;
            cell.state = PassCellState::Claimable;
            pass.claim(cell);
        }
        return Player::GetCurrency(CurrencyType::GEM) - before;
    };
    // Adds up counts whatever their kind, so the comparison with gems holds only while the paid
    // track of the tests' tables pays nothing but gems.
    uint64_t paidGems = 0;
    for (const PassStep& step : shown) paidGems += uint64_t(step.paid.reward->cnt);

    // The refused round comes first on purpose: it must not mark the cells as taken, because the
    // same cells have to pay in full after the purchase.
    EXPECT_EQ(gemsFor(&PassStep::paid), 0u) << "not bought yet";
    EXPECT_EQ(gemsFor(&PassStep::free), shown.size());
    EXPECT_EQ(gemsFor(&PassStep::free), 0u);
    pass.buy();
    EXPECT_EQ(gemsFor(&PassStep::paid), paidGems);
    EXPECT_EQ(gemsFor(&PassStep::paid), 0u);
}

TEST_P(EveryPass, OpensAtTheFirstStepWithAnythingToClaimOnEitherTrack) {
    const PassUnderTest& pass = GetParam();
    pass.reachAll();
    // With the free cell of step 0 taken and the paid track not bought, the goal moves on to index
    // 1. Buying opens the paid cell of step 0, which brings the goal back to 0.
    pass.claim(pass.steps().front().free);
    EXPECT_EQ(NextGoal(pass.steps()), 1u);
    pass.buy();
    EXPECT_EQ(NextGoal(pass.steps()), 0u);
}

TEST_P(EveryPass, IsAsItWasAfterAnyStartsWithWrongDates) {
    const PassUnderTest& pass = GetParam();
    StartOn(kToday);
    pass.reachAll();
    pass.buy();
    // One claimed cell gives the states something to lose besides the level and the purchase.
    pass.claim(pass.steps().front().paid);
    const auto states = States();
    // First each wrong date is only visited, with a return to today after each. The second loop
    // also plays and buys on the wrong dates and returns once, at the end.
    for (const DateTime wrong : kWrongDates) {
        SCOPED_TRACE(wrong.Text());
        StartOn(wrong);
        StartOn(kToday);
        EXPECT_EQ(States(), states);
    }
    for (const DateTime wrong : kWrongDates) {
        StartOn(wrong);
        pass.reachAll();
        pass.buy();
    }
    StartOn(kToday);
    EXPECT_EQ(States(), states);
}

TEST_P(EveryPass, ComesBackWithALevelThatCostsCanBeSummedFor) {
    const PassUnderTest& pass = GetParam();
    // A pass without a level in the record has nothing to check here and counts as passed.
    if (!pass.level) return;
    // Adding up costs as far as this level could overflow. The record has to come back capped at
    // 10,000 once the date has gone to 5 March and returned.
    pass.level() = INT32_MAX;
    for (const DateTime date : {kWrongDates[5], kToday}) {
        Timer::Start(date);
        FollowDate();
    }
    EXPECT_EQ(pass.level(), 10'000);
}

// The empty first argument leaves out the prefix, and the pass's name becomes the end of the
// test's name. It therefore has to be unique and made of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(, EveryPass, testing::ValuesIn(kPasses), [](const auto& pass) { return pass.param.name; });
