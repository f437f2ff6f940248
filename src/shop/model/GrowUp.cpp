#include "shop/model/GrowUp.h"

#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/PaidStatSystem.h"

namespace {

float GrowUpFigure(std::string_view of) { return float(Utils::GrowUpPercent(of)) / 100 + 1; }

}  // namespace

int32_t Utils::GrowUpPercent(std::string_view of) {
    const bool atCap = PlayerDataManager::GetLevel() == KZ::PlayerData::MaxHeroLevel();
    return SpecDataManager::GetOptionValue(Format("GROW_UP_PACK_{0}_INCREASE_{1}", of, atCap ? "MAX" : "NORMAL"));
}

void GamePlayData::CheckGrowUpPackageTime() {
    growUpPackageRuns = Utils::DateOf(growUpPackageStr) > Timer::Time();
    KZ::PlayerData::GoldFigure = growUpPackageRuns ? GrowUpFigure("GOLD") : 1;
    KZ::PlayerData::ExpFigure = growUpPackageRuns ? GrowUpFigure("EXP") : 1;
    PaidStatSystem::OnUpdatePaidStats();
}
