// What holds for every pass alike.
#include <gmock/gmock.h>

#include "PlayerTest.h"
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

struct PassUnderTest {
    const char* name;
    std::vector<PassStep> (*steps)();
    void (*reachAll)();
    void (*buy)();
    void (*claim)(const PassCell&);

    friend void PrintTo(const PassUnderTest& pass, std::ostream* out) { *out << pass.name; }
};

const PassUnderTest kPasses[] = {
    {"season", SeasonPassRules::Steps,
     [] { Player::GetSeasonPassInfo().AddCnt(1000, int(eSeasonQuestType::Rush), 1, 0); }, Utils::BuySeasonPass,
     [](const PassCell& cell) { SeasonPassRules::Claim({cell}); }},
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
     [](const PassCell& cell) { BiweeklyPass::Get().Claim(cell); }},
    {"festival", [] { return SeasonEventPass().Steps(); },
     [] { Player::GetDynamicSeasonEventData().PassData.AddPoint(1000, 1, false, ""); },
     [] { Utils::ProductBuy("season_event_pass", "order"); },
     [](const PassCell& cell) { SeasonEventPass().Claim(cell); }},
};

class EveryPass : public PlayerTest, public testing::WithParamInterface<PassUnderTest> {
protected:
    EveryPass() {
        TestTables::SetOption("BIWEEKLY_EVENT_UNLOCK_STAGE", 1);
        TestTables::Change([](GameSpec& spec) {
            for (auto& row : spec.spec_season_pass) row.free_reward = "gem", row.free_reward_cnt = 1;
            for (auto& row : spec.spec_biweekly_event_pass) row.free_reward_type = "gem", row.free_reward_count = 1;
            for (auto& row : spec.spec_season_event_pass) row.free_reward_type = "gem", row.free_reward_count = 1;
        });
        Player::SetStageCheat(1000);
        Record().biweeklyEventDataset.InitializeData();
        Record().DynamicSeasonEvent.UpdateDynamicSpecData();
        SeasonPassRules::SeasonEndCheck();
    }
};

}  // namespace

// Each claim is made with the cells of a window that has not looked again since all steps were reached.
TEST_P(EveryPass, PaysACellOnceAndThePaidTrackOnlyToWhoBoughtIt) {
    const PassUnderTest& pass = GetParam();
    pass.reachAll();
    const std::vector<PassStep> shown = pass.steps();
    ASSERT_GE(shown.size(), 3u);
    const auto gemsFor = [&](PassCell PassStep::*track) {
        const uint64_t before = Player::GetCurrency(CurrencyType::GEM);
        for (const PassStep& step : shown) {
            PassCell cell = step.*track;
            cell.state = PassCellState::Claimable;
            pass.claim(cell);
        }
        return Player::GetCurrency(CurrencyType::GEM) - before;
    };
    uint64_t paidGems = 0;
    for (const PassStep& step : shown) paidGems += uint64_t(step.paid.reward->cnt);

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
    pass.claim(pass.steps().front().free);
    EXPECT_EQ(NextGoal(pass.steps()), 1u);
    pass.buy();
    EXPECT_EQ(NextGoal(pass.steps()), 0u);
}

INSTANTIATE_TEST_SUITE_P(, EveryPass, testing::ValuesIn(kPasses), [](const auto& pass) { return pass.param.name; });
