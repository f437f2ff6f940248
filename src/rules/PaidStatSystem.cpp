/*
 * Sets the gold bonus afresh, 0 without the package, before the base class's update.
 */
#include "rules/PaidStatSystem.h"

#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"

void PaidStatSystem::UpdateValue() {
    value.stage_gold_add_per = PlayerDataManager::GetGamePlayData().GrowUpPackageEnabled() ? kGrowUpGold : 0;
    StatSystem::UpdateValue();
}
