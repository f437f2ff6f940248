/*
 * Works out what the growth boost adds and switches its factors on or off. The percentages come
 * from the spec options and differ once the hero is at the level cap. CheckGrowUpPackageTime must
 * run again when the time or the level changes, since GoldFigure and ExpFigure keep the values it
 * last set.
 */
#include "shop/model/GrowUp.h"

#include <cmath>

#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Bonus.h"
#include "rules/PaidStatSystem.h"
#include "rules/RewardFormulas.h"

namespace {

// Turns a percentage into a factor: 50 gives 1.5.
float GrowUpFigure(std::string_view of) { return float(Utils::GrowUpPercent(of)) / 100 + 1; }

}  // namespace

int32_t Utils::GrowUpPercent(std::string_view of) {
    const bool atCap = PlayerDataManager::GetLevel() == KZ::PlayerData::MaxHeroLevel();
    return SpecDataManager::GetOptionValue(Format("GROW_UP_PACK_{0}_INCREASE_{1}", of, atCap ? "MAX" : "NORMAL"));
}

int32_t Utils::GrowUpGoldGain() {
    constexpr float kOwn = PaidStatSystem::kGrowUpGold / 100;
    // While the boost runs, its own bonus is already in the wave factor. It is taken out below, so
    // the answer is the same before and during the boost.
    const bool running = Bonus::Cached().stage_gold_add_per >= PaidStatSystem::kGrowUpGold &&
                         PlayerDataManager::GetGamePlayData().GrowUpPackageEnabled();
    const float without = GetWaveGoldFactor() - (running ? kOwn : 0);
    // With a factor of 1.5, 1 without the boost and 0.5 of its own: 1.5 * (1 + 0.5) / 1 - 1 =
    // 1.25, so 125 percent.
    return int32_t(std::lround((GrowUpFigure("GOLD") * (without + kOwn) / without - 1) * 100));
}

void GamePlayData::CheckGrowUpPackageTime() {
    growUpPackageRuns = Utils::DateOf(growUpPackageStr) > Timer::Time();
    KZ::PlayerData::GoldFigure = growUpPackageRuns ? GrowUpFigure("GOLD") : 1;
    KZ::PlayerData::ExpFigure = growUpPackageRuns ? GrowUpFigure("EXP") : 1;
    // Comes last, so that listeners find the new factors.
    PaidStatSystem::OnUpdatePaidStats();
}
