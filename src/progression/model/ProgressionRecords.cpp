/*
 * Binds a guide mission to the getter and target that IsReached compares, completes it if already
 * reached, then notifies the UI.
 */
#include "progression/model/ProgressionRecords.h"

#include "core/GameEventManager.h"

void Mission::StartListen(std::function<int32_t()> getCurrentValue, int32_t target) {
    GetCurrentValue = std::move(getCurrentValue);
    targetValue = target;
    isValid = true;
    if (IsReached()) IsCompleted = true;
    GameEventManager::SendEvent(GameEventManager::UIEvent::UpdateMission, this);
}
