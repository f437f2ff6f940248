/*
 * Prices the hero's training, resets its permanent levels, reports it to analytics and keeps the
 * red dot in step with the player's gold. Between registering and unregistering, each gold change
 * leads to CheckNotification, which asks whether one of the trained stats can be levelled. Prices
 * come from a gold formula or from a linear relic stone formula with discounts. A reset zeroes the
 * permanent levels and returns the stones counted in `accUsedStone`.
 */
#include "growth/model/Training.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>
#include <utility>

#include "analytics/AppEventButton.h"
#include "analytics/NewAppEvent.h"
#include "cards/model/CardSpecs.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Stat.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/ReinforceStatSystem.h"
#include "growth/model/TrainingRecords.h"
#include "rules/Bonus.h"
#include "rules/CostFormulas.h"
#include "rules/Price.h"

namespace {

// Its own, since others listen to the same notice and must not be removed with it.
struct GoldListener : Mortal {};
// Non-null exactly while registered, so it also guards against registering twice.
std::unique_ptr<GoldListener> listener;

// Until `reinforceOpened` is set, the dot is left as it is, not switched off.
void CheckNotification() {
    if (!PlayerDataManager::GetOption().reinforceOpened) return;
    const auto affordable = [](const ReinforceData* stat) {
        return PlayerDataManager::CanLevelUpReinforceData(stat->key);
    };
    GameHost::SetNotification(Training::kRedDot,
                              std::ranges::any_of(PlayerDataManager::GetReinforceDataSet().Trained(), affordable));
}

// Throws for other currencies, so callers may take false to mean relic stones.
bool IsGold(CurrencyType currency) {
    if (currency != CurrencyType::GOLD && currency != CurrencyType::REINFORCE_STONE)
        throw std::invalid_argument("UNDEFINED CURRECY TYPE");
    return currency == CurrencyType::GOLD;
}

}  // namespace

void Training::ReportLevelUps(const std::string& key, bool permanent) {
    AppEventDataContainer::LogButtonInteractionDetail("button_reinforce",
                                                      permanent ? "reinforce_permanent" : "reinforce", key);
}

void Training::ReportSpentGold() {
    for (ReinforceData* stat : PlayerDataManager::GetReinforceDataSet().Trained())
        if (const uint64_t gold = std::exchange(stat->UsedCurrencyAmount, 0))
            NewAppEvent::TrainingLevelUp(stat->key, stat->Level(), gold);
}

void Training::RegisterNotificationEvent() {
    if (listener) return;
    listener = std::make_unique<GoldListener>();
    PlayerDataManager::OnUpdateCurrency.Add(listener.get(), [](CurrencyType currency) {
        if (currency == CurrencyType::GOLD) CheckNotification();
    });
    // Sets the dot at once, without waiting for the first gold change.
    CheckNotification();
}

void Training::UnregisterNotificationEvent() {
    if (!std::exchange(listener, nullptr)) return;
    GameHost::SetNotification(Training::kRedDot, false);
}

// ---- Prices

uint64_t Training::ResetPrice() { return uint64_t(SpecDataManager::GetOptionValue("PERMANENT_TRAINING_RESET_COST")); }

float ReinforceData::BonusShare() const {
    const Stat& hero = Bonus::Cached();
    if (key == "attack_damage") return hero.training_damage_per;
    return key == "hp" ? hero.training_hp_per : hero.training_hp_spd_per;
}

uint64_t ReinforceData::GetLevelUpCost(CurrencyType currency) const {
    // Returns before IsGold is asked, so for this key the currency is neither used nor checked.
    if (key == "skill_damage") return Utils::GetNeedUpgradeGold(obscuredLevel) * 20;
    return IsGold(currency) ? Utils::GetNeedUpgradeGold(obscuredLevel) : GetStoneLevelUpCost(rebirthLevel, false);
}

uint64_t ReinforceData::GetRebirthLevelUpCost(CurrencyType currency) const {
    // At permanent level 3 the next one costs 100 * 3 + 100 = 400 gold, or 2 * 3 + 2 = 8 stones
    // before discounts.
    return IsGold(currency) ? 100 * obscuredRebirthLevel + 100 : GetStoneLevelUpCost(obscuredRebirthLevel, false);
}

// The two discounts are percentages that add up rather than multiply. At level 4 the base is 10;
// discounts of 25 and 12.5 leave a factor of 0.625, so 6.25, rounded up to 7. From 100 percent on,
// the factor is held at 0 and the price is 0.
uint64_t ReinforceData::GetStoneLevelUpCost(uint64_t curLevel, bool beforeCostDown) {
    float factor = 1;
    if (!beforeCostDown) {
        factor -= Bonus::CardSet(eMonsterCardSetBuff::training_relic_stone_cost_down).value / 100;
        factor -= Bonus::Cached().permanent_training_reduce_costs / 100;
    }
    return Truncate<uint64_t>(std::ceil(std::max(factor, 0.f) * float(2 * curLevel + 2)));
}

bool ReinforceDataSet::TryReset() {
    // With no stones to return, it stops before any gems are asked for.
    if (accUsedStone == 0) return false;
    return Pay({CurrencyType::GEM, Training::ResetPrice(), "reinforce", "reset_reinforce"}, [this] {
        for (ReinforceData* stat : Trained()) stat->obscuredRebirthLevel = 0;
        // The exchange empties the count as it refunds it, so a second reset ends at the first
        // test.
        PlayerDataManager::AddReinforceStone(std::exchange(accUsedStone, 0), "reinforce", "reset_reinforce");
        ReinforceStatSystem::OnUpdateEquipInfo();
        Announce::Alert("popup_Permanent_Training_Reset_success");
    });
}
