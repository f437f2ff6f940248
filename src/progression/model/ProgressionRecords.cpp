#include "progression/model/ProgressionRecords.h"

#include "core/GameEventManager.h"
#include "data/GameHost.h"
#include "progression/model/MissionSystem.h"

void Mission::StartListen(std::function<int32_t()> getCurrentValue, int32_t target) {
    GetCurrentValue = std::move(getCurrentValue);
    targetValue = target;
    isValid = true;
    if (IsReached()) IsCompleted = true;
    GameEventManager::SendEvent(GameEventManager::UIEvent::UpdateMission, this);
}

void Mission::OnUpdateCurrentValue() {
    if (!MissionSystem::update || !GameHost::Initialized || !GetCurrentValue) return;
    if (!IsCompleted && IsReached()) {
        OnReached();
        IsCompleted = true;
    }
    GameEventManager::SendEvent(GameEventManager::UIEvent::UpdateMission, this);
}

// The hook puts the next mission in this one's place and replaces itself, so it comes last, and a copy of it runs.
void Mission::ProcessReward() {
    if (!isValid) return;
    isValid = IsCompleted = false;
    if (const auto onRewarded = MissionSystem::OnRewarded) onRewarded();
}
