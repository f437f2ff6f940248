// Some stat sources scale by what others give, so the order in which they are computed must not show.
#include "StageTest.h"
#include "rules/HeroStatSystem.h"

using SettledStat = StageTest;

TEST_F(SettledStat, AFactorCountsAtOnceAndAlreadyAtTheBoot) {
    TestTables::Change([](GameSpec& spec) {
        spec.spec_equipment[0].stat_key_1 = "relic_attack_damage_per_multiplier";  // the first sword
    });
    Saved().relicsDataSet.CreateRandomRelic();  // a tenth more attack
    Boot();
    HeroStatSystem& stats = *HeroStatSystem::Instance.Get();
    const auto expectSettled = [&] {
        const Stat cached = stats.CachedValue;
        stats.UpdateSystem();
        stats.UpdateCachedValue(true);
        EXPECT_EQ(stats.CachedValue, cached);
    };
    EXPECT_GT(stats.CachedValue.relic_attack_damage_per_multiplier, 1);
    expectSettled();

    stats.DebugStat.relic_attack_damage_per_multiplier = 3;
    stats.UpdateCachedValue(true);
    EXPECT_FLOAT_EQ(stats.relicStatSystem.value.attack_damage_per,
                    0.1f * stats.CachedValue.relic_attack_damage_per_multiplier);
    expectSettled();
}
