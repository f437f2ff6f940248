#include "BonusTable.h"
#include "PlayerTest.h"
#include "TestTables.h"
#include "cards/model/CardSpecs.h"
#include "rules/MonsterFormulas.h"
#include "rules/RewardFormulas.h"
#include "stage/loop/Ladder.h"
#include "stage/loop/WaveDungeon.h"

class StageLadder : public PlayerTest {
protected:
    BonusTable bonuses;
};

TEST_F(StageLadder, ADefeatCostsStagesOnlyAboveTheLimit) {
    struct Case {
        int limit;
        uint64_t stage;
        bool knowsRebirth;
        uint64_t after;
    };
    for (const auto [limit, stage, knowsRebirth, after] :
         {Case{40, 40, true, 40}, Case{40, 41, false, 40}, Case{40, 41, true, 38}, Case{40, 50, false, 47},
          Case{0, 2, true, 1}, Case{0, 3, false, 1}}) {
        TestTables::SetOption("NOT_STAGE_DOWN_LIMIT", limit);
        EXPECT_EQ(Ladder::StageAfterDefeat(stage, knowsRebirth), after) << stage;
    }
}

TEST_F(StageLadder, LuckSkipsAStageOnlyBelowTheBest) {
    const auto doubled = [](uint64_t stage) {
        int count = 0;
        for (int i = 0; i < 1000; i++) count += Ladder::Advance(stage, 10) == 2;
        return count;
    };
    EXPECT_EQ(doubled(9), 0);
    bonuses.relics[Relic::StageSkip] = 30.9f;
    EXPECT_NEAR(doubled(9), 307, 45);
    bonuses.mastery[Mastery::StageSkip] = 70;
    EXPECT_EQ(doubled(9), 1000);
    EXPECT_EQ(doubled(10), 0);
    EXPECT_EQ(Ladder::Advance(49, 50), 2u) << "past a guardian, too";
}

TEST_F(StageLadder, TheCardSetPaysAShareOfTheSkippedStagesOnly) {
    EXPECT_EQ(Ladder::SkippedStageGold(20, 5), 0u);
    bonuses.cardSets[eMonsterCardSetBuff::jumped_stage_gold_get_up] = {50, 0};
    EXPECT_EQ(Ladder::SkippedStageGold(20, 1), 0u);
    EXPECT_EQ(Ladder::SkippedStageGold(20, 2), 12 * Utils::GetWaveGold(21) / 2);
}

TEST_F(StageLadder, GimmicksLieBesideTheCentreAndSeldomOnEachOther) {
    int crowded = 0;
    for (int i = 0; i < 200; i++) {
        const auto places = ScatterGimmicks({10, 1}, 2);
        for (const Vec3 place : places) {
            EXPECT_NEAR(std::abs(place.x - 10), 6.75, 1.75);
            EXPECT_NEAR(place.y, 1, 5);
        }
        crowded += Distance(places.at(0), places.at(1)) < 3;
    }
    EXPECT_EQ(crowded, 0);
}
