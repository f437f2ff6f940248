/*
 * Works out what stages, dungeons, rebirths and level-ups pay. The formulas share a pattern: a
 * base from the stage or difficulty is multiplied by 1 plus the sum of the percent bonuses, and
 * flat bonuses are added afterwards, untouched by the factor. Stage gold is built up from the gold
 * of one monster. Most functions only calculate and leave paying to the caller, but
 * `GetLevelUpReward` adds its gems itself.
 */
#include "rules/RewardFormulas.h"

#include <algorithm>
#include <numeric>

#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "data/spec/SpecDataManager.h"
#include "data/spec/WaveSpecs.h"
#include "engine/base/Random.h"
#include "rules/Bonus.h"
#include "rules/HeroOnField.h"
#include "rules/Mastery.h"
#include "rules/Relic.h"
#include "rules/Rewards.h"
#include "rules/SkillFormulas.h"
#include "rules/SkinSkill.h"

namespace {

Bonus RegionStoneBonus(uint64_t stage) {
    // The `monster_id` of the stage's wave reward serves as the region. Regions 1 to 3 use the
    // first card set and 4 to 7 the second; a stage without a row gives 0 and no bonus.
    const auto boss = SpecDataManager::GetWaveReward(Truncate<int32_t>(double(stage)));
    const int32_t region = boss ? boss->monster_id : 0;
    if (region < 1 || region > 7) return {};
    return Bonus::CardSet(region <= 3 ? eMonsterCardSetBuff::region_1_2_3_return_stone_get_up
                                      : eMonsterCardSetBuff::region_4_5_6_return_stone_get_up);
}

Bonus SkinSkillPointBonus() {
    constexpr SkinSkill kSkinSkills[] = {SkinSkill::GreatswordSkillStones, SkinSkill::BowSkillStones,
                                         SkinSkill::DaggerSkillStones, SkinSkill::StaffSkillStones};
    // The array follows the weapon classes counted from 1. A class of 0 wraps round to the largest
    // `size_t`, so the range test below turns it away as well.
    const size_t held = size_t(HeroOnField::CurrentWeaponClass()) - 1;
    return held < std::size(kSkinSkills) ? Bonus::Of(kSkinSkills[held]) : Bonus{};
}

}  // namespace

float Utils::GetWaveGoldFactor() {
    // Bonuses are added, not multiplied together: shares of 0.2 and 0.1 give 1.3, not 1.32. The
    // cached stat is in percent, so 25 adds 0.25.
    return 1 + Bonus::Of(Relic::WaveGold).Share() + Bonus::Of(Relic::GoldPerRelic).Share() * float(GetRelicCnt()) +
           Bonus::Of(Relic::GoldPerWeaponLevel).Share() * float(GetEqWeaponLevel(-1)) +
           Bonus::Of(Mastery::WaveGold).Share() + Bonus::Cached().stage_gold_add_per * 0.01f;
}

uint64_t Utils::GetWaveGold(uint64_t stage) {
    const float factor = GetWaveGoldFactor();
    // The whole-number division raises the gold only every fifth stage: stages 10 to 14 all count
    // as 102.
    const float gold = factor * float(stage / 5 + 100) * KZ::PlayerData::GoldFigure;
    const auto whole = Truncate<uint64_t>(gold);
    // Only reports the odd value; it is returned all the same. `AddGold` refuses sums above this
    // same limit.
    if (gold < 0 || whole > GoldCheckMaxValue)
        QuarixAnalyticsManagerWrapper::LogStageGoldErrorInfo(stage, factor, KZ::PlayerData::GoldFigure, gold, whole);
    return whole;
}

// Caps the gold before multiplying, so the product cannot overflow. `count` must not be 0, since
// it divides.
static uint64_t Times(uint64_t count, uint64_t gold) { return std::min(gold, UINT64_MAX / count) * count; }

uint64_t Utils::GetBossGold(uint64_t stage) {
    // A boss pays as much as ten monsters of its stage.
    constexpr uint64_t kMonsters = 10;
    return Times(kMonsters, GetWaveGold(stage));
}

uint64_t Utils::GetStageGold(int32_t monsters, uint64_t stage) { return Times(uint64_t(monsters), GetWaveGold(stage)); }

int32_t Utils::GetMonsterExp() { return SpecDataManager::GetOptionValue("MONSTER_EXP"); }
int32_t Utils::GetBossExp() { return SpecDataManager::GetOptionValue("BOSS_EXP"); }

// The wave plays no part: the base is 10 everywhere. Each part is cut to a whole number by itself,
// so a factor of 1.25 gives 12.
uint64_t Utils::GetSkillPoint(uint64_t) {
    const float factor = 1 + Bonus::Of(Relic::SkillStonesPercent).Share() +
                         Bonus::CardSet(eMonsterCardSetBuff::skill_stone_get_up).Share() +
                         SkinSkillPointBonus().Share();
    return Truncate<uint64_t>(Bonus::Of(Relic::SkillStones).value) +
           Truncate<uint64_t>(Bonus::Cached().skill_point_add_cnt) + Truncate<uint64_t>(factor * 10);
}

uint64_t Utils::GetRebirthStone(uint64_t stageCount) {
    // From stage 540 the base grows more slowly, and the constant keeps it from dropping there:
    // 539 gives 53 * 5 + 25 = 290, and 540 gives 54 * 3 + 136 = 298.
    const uint64_t base = stageCount < 540 ? stageCount / 10 * 5 + 25 : stageCount / 10 * 3 + 136;
    const float factor = 1 + Bonus::Of(Relic::RebirthStonesPercent).Share() +
                         Bonus::Cached().rebirth_add_stone_per * 0.01f + RegionStoneBonus(stageCount).Share();
    return Truncate<uint64_t>(Bonus::Of(Relic::RebirthStones).value) + Truncate<uint64_t>(factor * float(base));
}

std::vector<RewardData> Utils::GetLevelUpReward(int32_t level) {
    RewardData gems, masteryPoint;
    gems.itemType = eItemType::Jewel;
    // 25 gems for each level up to a cap: level 3 gives 75, and level 4 and above give 100.
    gems.cnt = std::min(level * 25, 100);
    masteryPoint.itemType = eItemType::MasteryPoint;
    masteryPoint.cnt = -1;
    PlayerDataManager::AddGem(uint64_t(gems.cnt), "popup_shop", "level_pack");
    return {gems, masteryPoint};
}

int32_t Utils::GetRelicCnt() { return PlayerDataManager::GetRelicsDataSet().GetRelicCnt(); }

uint64_t Utils::GetDungeonGold(uint64_t addGold) {
    return Truncate<uint64_t>((1 + Bonus::Of(Relic::DungeonGold).Share()) * float(addGold) *
                              KZ::PlayerData::GoldFigure);
}

int32_t Utils::GetGoldDungeonReward(int32_t diff) {
    // Option names count from 1, so difficulty 0 reads GOLD_DUNGEON_REWARD_1.
    const int32_t factor = SpecDataManager::GetOptionValue(Format("GOLD_DUNGEON_REWARD_{0}", diff + 1));
    return factor != 0 ? factor : 1;  // 0: the option is missing
}

int32_t Utils::GetStoneDungeonReward(int32_t diff) {
    static constexpr int32_t kGems[GEM_DUNGEON_SIZE] = {30,  40,  50,  60,  70,  80,  90, 100,
                                                        110, 120, 130, 135, 140, 145, 150};
    // A difficulty outside the table pays nothing from it, but the relic's gems are still added.
    return (diff >= 0 && diff < GEM_DUNGEON_SIZE ? kGems[diff] : 0) + Bonus::Of(Relic::DungeonGems).Whole();
}

uint64_t Utils::GetEnhanceScroll(int32_t diff) {
    // The base is 5 at difficulty 0 and 20 at difficulty 3.
    return Truncate<uint64_t>(Bonus::Of(Relic::Scrolls).value) +
           Truncate<uint64_t>((1 + Bonus::Of(Relic::ScrollsPercent).Share()) * float(diff * 5 + 5));
}

int32_t Utils::GetRandomProbIndex(std::span<const float> probArr) {
    // An empty list gives -1 and a single entry 0, both without a draw.
    if (probArr.size() <= 1) return int32_t(probArr.size()) - 1;
    // The total and the running sums are added up alike, so no rounding leaves the draw above the last of them.
    const double draw = Random::Real(0, std::accumulate(probArr.begin(), probArr.end(), 0.0));
    int32_t index = 0;
    // Walks on until the running sum reaches the draw. With weights 1, 2 and 7 a draw of 2.5
    // passes 1 and stops at 3, which is index 1. The weights need not add up to 1, and the size
    // test keeps the index within the list.
    for (double sum = probArr[0]; sum < draw && size_t(index) + 1 < probArr.size();) sum += probArr[size_t(++index)];
    return index;
}

// Grades start at 1, so a draw that gives less is raised to it.
int32_t Utils::GetRandomEquipmentGrade(eItemType type) { return std::max(RandomEquipmentGrade(type), 1); }

int32_t Utils::GetRandomPetGrade(eItemType type) { return std::max(RandomPetGrade(type), 1); }
