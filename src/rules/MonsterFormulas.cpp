/*
 * Turns a stage type and a difficulty into the hp and attack of a monster, through StrengthOf.
 * Waves read their spec row, and GetWaveSpecData computes one where the table has none. The scroll
 * dungeon turns its floor into a stage and uses the wave curves directly, while the other dungeons
 * look their level up in fixed tables. A difficulty outside such a table gives zeros, except that
 * the gold dungeon goes on by a formula.
 */
#include "rules/MonsterFormulas.h"

#include <algorithm>
#include <limits>
#include <span>

#include "core/Truncate.h"
#include "core/UserConfiguration.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "data/spec/WaveSpecs.h"
#include "engine/world/Puppet.h"

namespace {

// A straight piece of a curve, up to and including a difficulty.
struct Stretch {
    // Inclusive. A curve lists its stretches in rising order and ends with kEndless, because
    // OnCurve uses the first match without checking that there is one.
    uint64_t upTo;
    int64_t slope, offset;
};
constexpr uint64_t kEndless = std::numeric_limits<uint64_t>::max();

// Stage 100 falls in the stretch up to 150: 350 * 100 + 950 = 35,950 hp.
constexpr Stretch kWaveHp[] = {
    {3, 0, 280},
    {19, 20, 240},
    {40, 40, 240},
    {79, 300, 4'950},
    {150, 350, 950},
    {270, 400, -6'550},
    {470, 500, -33'550},
    {790, 700, -127'550},
    {1'280, 1'000, -364'550},
    {2'000, 1'500, -1'004'550},
    {3'020, 5'000, -8'004'550},
    {4'121, 15'000, -38'204'550},
    {5'999, 50'000, -182'474'550},
    {8'999, 150'000, -782'474'550},
    {19'999, 500'000, -3'932'474'550},
    {kEndless, 5'000'000, -38'242'665'240},
};
// Its slope is for every ten stages.
constexpr Stretch kWaveAttack[] = {
    {40, 0, 5}, {5'999, 15, 140}, {7'999, 17, 132}, {9'999, 18, 128}, {kEndless, 20, 120}};
// Floor 9 counts as stage 360 and floor 10 as stage 600.
constexpr Stretch kFloorToStage[] = {{9, 40, 0}, {19, 60, 0}, {29, 90, 0}, {69, 120, 0}, {kEndless, 200, 0}};

// From this stage on the options say how the waves go on.
constexpr uint64_t kOveredStage = 39'999;
// The hp at kOveredStage itself; each further stage adds the product of the two hp options.
constexpr int64_t kOveredHp = 79'441'766'282'300;

struct Strength {
    // The zeros matter: the gold dungeon's rows give only hp, so its monsters have no attack.
    int64_t hp = 0, attack = 0;
};

// The dungeons by level. The master dungeon has the first fifteen of the equipment dungeon.
constexpr size_t kMasterLevels = 15;
// The position is the level, counted from 1. A row put among the first fifteen also shifts the
// levels of the master dungeon.
constexpr Strength kEquipmentDungeon[] = {
    {205'000, 950},
    {800'000, 1'500},
    {4'000'000, 3'000},
    {10'500'000, 6'000},
    {24'000'000, 9'000},
    {66'750'000, 12'000},
    {133'500'000, 15'000},
    {267'000'000, 20'000},
    {665'000'000, 50'000},
    {950'000'000, 71'000},
    {1'266'000'000, 95'000},
    {1'688'000'000, 127'000},
    {2'250'000'000, 169'000},
    {3'000'000'000, 225'000},
    {4'000'000'000, 300'000},
    {12'000'000'000, 303'000},
    {17'000'000'000, 306'000},
    {29'000'000'000, 309'000},
    {42'000'000'000, 312'000},
    {54'000'000'000, 315'000},
    {120'000'000'000, 318'000},
    {180'000'000'000, 321'000},
    {240'000'000'000, 324'000},
    {310'000'000'000, 327'000},
    {370'000'000'000, 330'000},
    {430'000'000'000, 333'000},
    {810'000'000'000, 336'000},
    {1'200'000'000'000, 339'000},
    {1'600'000'000'000, 342'000},
    {1'900'000'000'000, 345'000},
};
constexpr Strength kStoneDungeon[] = {
    {30'000, 20},      {72'500, 40},       {350'000, 100},     {900'000, 120},     {2'125'000, 140},
    {4'250'000, 150},  {8'500'000, 160},   {17'000'000, 170},  {42'000'000, 180},  {60'000'000, 190},
    {80'000'000, 200}, {106'000'000, 210}, {141'000'000, 220}, {188'000'000, 230}, {250'000'000, 240},
};
constexpr Strength kGoldDungeon[] = {
    {20'000},      {80'000},      {180'000},     {540'000},       {1'620'000},
    {6'480'000},   {32'400'000},  {107'000'000}, {266'000'000},   {380'000'000},
    {506'000'000}, {675'000'000}, {900'000'000}, {1'200'000'000}, {1'600'000'000},
};

constexpr MonsterColorData kRegionMonsters[][4] = {
    {{1, 1}, {4, 1}, {8, 1}, {6, 1}},  {{2, 2}, {5, 3}, {8, 2}, {10, 1}}, {{1, 3}, {3, 2}, {7, 3}, {9, 2}},
    {{4, 2}, {5, 1}, {6, 1}, {8, 1}},  {{1, 2}, {2, 3}, {3, 2}, {10, 2}}, {{4, 3}, {5, 2}, {6, 3}, {9, 2}},
    {{2, 3}, {7, 2}, {8, 1}, {10, 3}},
};

// The division by `step` drops the remainder, so with a step of 10 the value changes only every
// ten stages: attack at stages 50 to 59 is 15 * 5 + 140 = 215.
int64_t OnCurve(std::span<const Stretch> curve, uint64_t difficulty, uint64_t step = 1) {
    const Stretch& stretch = *std::ranges::find_if(curve, [&](const Stretch& s) { return difficulty <= s.upTo; });
    return stretch.slope * int64_t(difficulty / step) + stretch.offset;
}

Strength AtLevel(std::span<const Strength> table, uint64_t level) {
    return level >= 1 && level <= table.size() ? table[level - 1] : Strength{};
}

Strength WaveStrength(uint64_t stage, bool isBoss) {
    if (UserConfiguration::MonsterTestMode())
        return {UserConfiguration::Instance()->monsterHp, UserConfiguration::Instance()->monsterDamage};
    // The stage must be at least 1: below that there is no row, and value() throws.
    const WaveSpecData row = SpecDataManager::GetWaveSpecData(int64_t(stage)).value();
    if (!isBoss) return {row.hp, row.atk};
    // The attack option counts in tenths, so 15 means 1.5 times; the hp option is a whole factor.
    const float attackWeight = float(SpecDataManager::GetOptionValue("middle_boss_atk_weight")) * 0.1f;
    return {row.hp * SpecDataManager::GetOptionValue("middle_boss_hp_weight"),
            Truncate<int64_t>(attackWeight * float(row.atk))};
}

// Passing false keeps to the plain curves however high the stage is. A boss on floor 5 stands at
// stage 200, with 73,450 hp on the curve: GetScrollDungeonHp makes it 514,150 and the 7 here
// 3,599,050. Its damage goes from 440 to 528 for a boss, then to 792.
Strength ScrollDungeonStrength(uint64_t floor, bool isBoss) {
    const auto stage = uint64_t(OnCurve(kFloorToStage, floor));
    if (!isBoss) return {Utils::GetWaveMonsterHp(stage, false), Utils::GetWaveMonsterDamage(stage, false)};
    return {Utils::GetScrollDungeonHp(stage) * 7, Truncate<int64_t>(float(Utils::GetWaveBossDamage(stage)) * 1.5f)};
}

Strength GoldDungeonStrength(uint64_t level) {
    if (level <= std::size(kGoldDungeon)) return AtLevel(kGoldDungeon, level);
    // Meets the table's end: level 15 would give its 1,600,000,000 too, and level 16 gives
    // 2,200,000,000. Level 0 does not come here but gets zeros from AtLevel.
    return {600'000'000 * int64_t(level) - 7'400'000'000};
}

Strength StrengthOf(eStageType stageType, uint64_t difficulty, bool isBoss) {
    switch (stageType) {
        case eStageType::Wave:
            return WaveStrength(difficulty, isBoss);
        case eStageType::Relics:
            return ScrollDungeonStrength(difficulty, isBoss);
        case eStageType::Gold:
            return GoldDungeonStrength(difficulty);
        case eStageType::Eq:
            return AtLevel(kEquipmentDungeon, difficulty);
        case eStageType::Stone:
            return AtLevel(kStoneDungeon, difficulty);
        case eStageType::Master:
            return AtLevel({kEquipmentDungeon, kMasterLevels}, difficulty);
        default:
            return {};
    }
}

}  // namespace

int64_t Utils::GetMonsterHp(eStageType stageType, uint64_t diffValue, bool isBoss) {
    return StrengthOf(stageType, diffValue, isBoss).hp;
}

int64_t Utils::GetMonsterAtkDamage(eStageType stageType, uint64_t diffValue, bool isBoss) {
    return StrengthOf(stageType, diffValue, isBoss).attack;
}

int64_t Utils::GetWaveMonsterHp(uint64_t diffValue, bool isWave) {
    // Callers that pass false stay on the curve beyond kOveredStage as well. The check also keeps
    // the unsigned subtraction below from wrapping.
    if (!isWave || diffValue < kOveredStage) return OnCurve(kWaveHp, diffValue);
    return kOveredHp + int64_t(diffValue - kOveredStage) *
                           SpecDataManager::GetOptionValue("OVERED_STAGE_HP_MULT_WEIGHT_1") *
                           SpecDataManager::GetOptionValue("OVERED_STAGE_HP_MULT_WEIGHT_2");
}

int64_t Utils::GetWaveMonsterDamage(uint64_t diffValue, bool isWave) {
    if (!isWave || diffValue < kOveredStage) return OnCurve(kWaveAttack, diffValue, 10);
    // With an option value of 20 this joins the curve: stage 39,999 gives 3,995 * 20 + 200 =
    // 80,100 either way.
    return int64_t(diffValue / 10 - 4) * SpecDataManager::GetOptionValue("OVERED_STAGE_DMG_MULT_WEIGHT") + 200;
}

// On the flat start of the curves bosses are no stronger than the others.
int64_t Utils::GetWaveBossDamage(uint64_t diffValue) {
    const int64_t normal = GetWaveMonsterDamage(diffValue, false);
    // Multiplying first keeps the fifth exact until the final cut: 215 becomes 258.
    return diffValue <= kWaveAttack[0].upTo ? normal : normal * 6 / 5;
}

int64_t Utils::GetScrollDungeonHp(uint64_t diffValue) {
    const int64_t normal = GetWaveMonsterHp(diffValue, false);
    return diffValue <= kWaveHp[0].upTo ? normal : normal * 7;
}

// Ten monsters up to stage 9, then one more for every ten stages: 15 at stage 57, 29 at stage 199.
int32_t Utils::GetWaveMonsterCnt(uint64_t stage) { return stage < 200 ? int32_t(stage) / 10 + 10 : 30; }

std::vector<MonsterColorData> Utils::GetMonsterColorData(int32_t idx) {
    // Region 1 is row 0; a number without a region gives an empty list.
    if (idx < 1 || idx > int32_t(std::size(kRegionMonsters))) return {};
    return {std::begin(kRegionMonsters[idx - 1]), std::end(kRegionMonsters[idx - 1])};
}

void Utils::SetMonsterSkin(const std::string& skinName, Puppet& puppet) { puppet.SetSkins({skinName}); }

std::optional<WaveSpecData> SpecDataManager::GetWaveSpecData(int64_t wave) {
    // Checked before the casts below, which would turn a negative wave into a huge stage.
    if (wave < 1) return std::nullopt;
    if (const auto* row = RowAt(Spec().spec_wave, wave)) return *row;
    return WaveSpecData{wave, wave, Utils::GetWaveMonsterHp(uint64_t(wave), true),
                        Utils::GetWaveMonsterDamage(uint64_t(wave), true)};
}
