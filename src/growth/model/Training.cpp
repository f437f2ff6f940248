#include "growth/model/Training.h"

#include <algorithm>
#include <utility>

#include "analytics/AppEventButton.h"
#include "analytics/NewAppEvent.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "events/model/PassPoints.h"
#include "events/model/SeasonEventSystem.h"
#include "growth/model/TrainingRecords.h"
#include "progression/model/QuestSystem.h"

namespace {

Ref<Mortal> registeredHost;

void CheckNotification() {
    if (!PlayerDataManager::GetOption().reinforceOpened) return;
    const auto affordable = [](const ReinforceData* stat) {
        return PlayerDataManager::CanLevelUpReinforceData(stat->key);
    };
    GameHost::SetNotification("reinforce",
                              std::ranges::any_of(PlayerDataManager::GetReinforceDataSet().Trained(), affordable));
}

}  // namespace

void Training::ReportLevelUps(const std::string& key, bool permanent, int32_t count) {
    AppEventDataContainer::LogButtonInteractionDetail("button_reinforce",
                                                      permanent ? "reinforce_permanent" : "reinforce", key);
    if (count == 0) return;
    QuestSystem::OnReinforceValueAdded(count);
    SeasonEventSystem::OnReinforceValueAdded(count);
    Utils::TryAddSeasonEventPassPoint(SeasonEventPassPointType::reinforce_count, count);
}

void Training::ReportSpentGold() {
    for (ReinforceData* stat : PlayerDataManager::GetReinforceDataSet().Trained())
        if (const uint64_t gold = std::exchange(stat->UsedCurrencyAmount, 0))
            NewAppEvent::TrainingLevelUp(stat->key, stat->Level(), gold);
}

void Training::RegisterNotificationEvent(Mortal* host) {
    if (registeredHost) return;
    registeredHost = host;
    PlayerDataManager::OnUpdateCurrency.Add(host, [](CurrencyType currency) {
        if (currency == CurrencyType::GOLD) CheckNotification();
    });
    CheckNotification();
}

void Training::UnregisterNotificationEvent() {
    if (!registeredHost) return;
    PlayerDataManager::OnUpdateCurrency.Remove(registeredHost.Get());
    registeredHost = nullptr;
    GameHost::SetNotification("reinforce", false);
}
