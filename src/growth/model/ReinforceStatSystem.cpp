/*
 * Turns the stored training into three hero stats, attack, health and recovery, each raised by its
 * own bonus share. Each stage notice sets the dungeon flag and rebuilds the stats from zero, so
 * they switch off on entering the master dungeon and return after it.
 */
#include "growth/model/ReinforceStatSystem.h"

#include "data/StageType.h"
#include "data/player/PlayerDataManager.h"
#include "growth/model/TrainingRecords.h"
#include "rules/Bonus.h"

namespace {

// Without a bonus the levels count exactly, also where a float could not hold them.
int64_t WithBonus(const ReinforceData& training) {
    const float bonus = training.BonusShare();
    // A value of 200 with a share of 0.5 gives 1.5 * 200 = 300.
    return bonus == 0 ? int64_t(training.Value()) : Truncate<int64_t>((1 + bonus) * float(training.Value()));
}

}  // namespace

ReinforceStatSystem::ReinforceStatSystem() {
    OnStageType.Add(this, [this](eStageType type) {
        // The flag comes first, because the update reads it.
        inMasterDungeon = type == eStageType::Master;
        UpdateValue();
    });
}

void ReinforceStatSystem::UpdateValue() {
    value = Stat::zero;
    if (!inMasterDungeon) {
        const ReinforceDataSet& training = PlayerDataManager::GetReinforceDataSet();
        value.attack_damage = WithBonus(training.attack_damage);
        value.hp = WithBonus(training.hp);
        value.hp_recover_rate = float(WithBonus(training.hp_recover_rate));
    }
    // The base class runs last, once `value` is complete.
    StatSystem::UpdateValue();
}
