#include "ui/GameUIManager.h"

#include "ui/AlertText.h"

void GameUIManager::Initialize() { HideAlert(); }

void GameUIManager::ShowAlert(std::string_view key, bool isLocalizedKey, float intervalTime) {
    if (Instance) Instance->alert->ShowAlert(key, isLocalizedKey, intervalTime);
}

void GameUIManager::HideAlert() {
    if (Instance) Instance->alert->HideAlert();
}

void GameUIManager::ShowMissionAlert() {
    if (Instance) Instance->missionAlert->ShowAlert("ui_mission_complete_alert");
}

void GameUIManager::Created() { BecomeInstance(); }
