/*
 * Computes prices from a level or a count, with integer divisions that add a jump every few
 * levels. Where bonuses apply, they change a factor that starts at 1, and the product is cut to a
 * whole number.
 */
#include "rules/CostFormulas.h"

#include <algorithm>

#include "cards/model/CardSpecs.h"
#include "data/Stat.h"
#include "rules/Bonus.h"
#include "rules/Mastery.h"
#include "rules/Relic.h"

int32_t Utils::GetWeaponNeedExp(int32_t level, eWeaponClass weaponClass) {
    // The first four levels, by weapon class.
    static constexpr int32_t kEarly[4][4] = {
        {70, 170, 250, 1000}, {30, 70, 200, 1000}, {20, 60, 150, 1000}, {20, 60, 150, 1000}};
    // Classes outside the table, and levels outside 1 to 4, cost 1000 per level: level 5 takes
    // 5000.
    const int row = int(weaponClass) - 1;
    return row >= 0 && row < 4 && level >= 1 && level <= 4 ? kEarly[row][level - 1] : level * 1000;
}

uint64_t Utils::GetEquipmentLevelUpCost(int32_t level) {
    // Level 49 costs 245 + 90 = 335, level 50 already 1000 + 200 = 1200.
    return uint64_t(level < 50 ? level * 5 + level / 5 * 10 : level * 20 + level / 10 * 40);
}

uint64_t Utils::GetSkillLevelUpCost(int32_t level) {
    const float factor = 1 - Bonus::Of(Relic::SkillLevelCost).Share() - Bonus::Cached().skill_level_price_per * 0.01f -
                         Bonus::CardSet(eMonsterCardSetBuff::skill_levelup_cost_down).Share();
    const int32_t base = level * 3 + level / 5 * 30 + level / 11 * 60;
    // The discounts add up, so the floor of 0.1 keeps at least a tenth of the base and the factor
    // above zero.
    const auto cost = Truncate<uint64_t>(std::max(factor, 0.1f) * float(base));
    // The multiplier sets in at 12, for level 121.
    return level < 121 ? cost : cost * uint64_t(level / 10);
}

// In double precision: the levels of the training run into millions.
uint64_t Utils::GetNeedUpgradeGold(uint64_t level) {
    // Share() would round in float first, hence the division by hand.
    const double factor =
        1 - Bonus::Of(Relic::TrainingCost).value * 0.01 - Bonus::Of(Mastery::TrainingCost).value * 0.01;
    return Truncate<uint64_t>(factor * (double(level) * 50 + 50));
}

uint64_t Utils::GetNeedEnhanceGold(int32_t level) {
    return Truncate<uint64_t>((1 - Bonus::Of(Relic::EnhanceGoldCost).Share()) * float(level) * 1000);
}

uint64_t Utils::GetNeedEnhanceScroll(int32_t level) {
    return Truncate<uint64_t>((1 + Bonus::Of(Relic::EnhanceScrollCost).Share()) * float(level));
}

// The price falls back three times, on purpose, and climbs again from there.
int32_t Utils::GetNeedRelicCreateCnt(int32_t haveCnt) {
    const int32_t step = haveCnt + (haveCnt < 5 ? 1 : haveCnt < 12 ? -1 : haveCnt < 22 ? -4 : -11);
    // With 4 held the step is 5 and the price 13; with 5 held the step is 4 and the price 11.
    return 7 + step * (step + 1) / 5;
}
