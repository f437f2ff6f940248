#include "growth/model/TrainingRecords.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "cards/model/CardSpecs.h"
#include "data/Announce.h"
#include "data/Stat.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/ReinforceStatSystem.h"
#include "rules/Bonus.h"
#include "rules/CostFormulas.h"
#include "rules/Price.h"

namespace {

bool IsGold(CurrencyType currency) {
    if (currency != CurrencyType::GOLD && currency != CurrencyType::REINFORCE_STONE)
        throw std::invalid_argument("UNDEFINED CURRECY TYPE");
    return currency == CurrencyType::GOLD;
}

}  // namespace

float ReinforceData::BonusShare() const {
    const Stat& hero = Bonus::Cached();
    if (key == "attack_damage") return hero.training_damage_per;
    return key == "hp" ? hero.training_hp_per : hero.training_hp_spd_per;
}

uint64_t ReinforceData::GetLevelUpCost(CurrencyType currency) const {
    if (key == "skill_damage") return Utils::GetNeedUpgradeGold(obscuredLevel) * 20;
    return IsGold(currency) ? Utils::GetNeedUpgradeGold(obscuredLevel) : GetStoneLevelUpCost(rebirthLevel, false);
}

uint64_t ReinforceData::GetRebirthLevelUpCost(CurrencyType currency) const {
    return IsGold(currency) ? 100 * obscuredRebirthLevel + 100 : GetStoneLevelUpCost(obscuredRebirthLevel, false);
}

uint64_t ReinforceData::GetStoneLevelUpCost(uint64_t curLevel, bool beforeCostDown) {
    float factor = 1;
    if (!beforeCostDown) {
        factor -= Bonus::CardSet(eMonsterCardSetBuff::training_relic_stone_cost_down).value / 100;
        factor -= Bonus::Cached().permanent_training_reduce_costs / 100;
    }
    return Truncate<uint64_t>(std::ceil(std::max(factor, 0.f) * float(2 * curLevel + 2)));
}

void ReinforceDataSet::ConvertObscured() {
    if (convertObscured != 0) return;
    convertObscured = -1;
    for (ReinforceData* stat : Trained()) stat->obscuredLevel = uint64_t(std::max(stat->level, 0));
}

void ReinforceDataSet::InitAccStone() {
    if (accUsedStone != 0) return;
    for (const ReinforceData* stat : Trained()) accUsedStone += stat->GetUsedStone();
}

bool ReinforceDataSet::TryReset() {
    const auto gems = uint64_t(SpecDataManager::GetOptionValue("PERMANENT_TRAINING_RESET_COST"));
    return Pay({CurrencyType::GEM, gems, "reinforce", "reset_reinforce"}, [this] {
        for (ReinforceData* stat : Trained()) stat->obscuredRebirthLevel = 0;
        PlayerDataManager::AddReinforceStone(std::exchange(accUsedStone, 0), "reinforce", "reset_reinforce");
        ReinforceStatSystem::OnUpdateEquipInfo();
        Announce::Alert("popup_Permanent_Training_Reset_success");
    });
}
