#include "ui/frame/GameUIManager.h"

#include "core/Helpers.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "events/biweekly/BiweeklyPointPassUI.h"
#include "events/season/SeasonEventPassPointUI.h"
#include "net/protocol/NetworkManager.h"
#include "progression/missions/MissionUI.h"
#include "shop/passes/SeasonPassPointUI.h"
#include "shop/vip/VipPointUI.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/frame/Overlay.h"
#include "ui/rewards/PopupReward.h"
#include "ui/rewards/RewardAlertText.h"
#include "ui/stack/PopupManager.h"

COMPONENT(GameUIManager)

void GameUIManager::Created() {
    if (!BecomeInstance()) return;
    Announce::OnAlert.Add(this, ShowAlert);
    Announce::OnReward.Add(this, ShowReward);
    NetworkManager::OnClientStopped.Add(this, OpenNetworkErrorPopup);
    NetworkManager::OnAccountBlocked.Add(this, [this] { cvsBlackListUI->Open(); });

    // The bars show and change the record, which may take long to come, or never.
    gameUICanvas->enabled = bottomCanvas->enabled = false;
    WhenInitialized(this, [this] { gameUICanvas->enabled = bottomCanvas->enabled = true; });
}

void GameUIManager::Initialize() {
    if (Instance) Instance->missionUI->RegisterEvent();
    HideAlert();
}

void GameUIManager::ShowAlert(std::string_view key, bool isLocalizedKey, float intervalTime) {
    if (Instance) Instance->alert->ShowAlert(key, isLocalizedKey, intervalTime);
}

void GameUIManager::HideAlert() {
    if (Instance) Instance->alert->HideAlert();
}

void GameUIManager::ShowMissionAlert() {
    if (Instance) Instance->missionAlert->ShowAlert("ui_mission_complete_alert");
}

void GameUIManager::ShowRewardAlert(std::string_view title, const std::vector<RewardData>& rewards) {
    if (!Instance) return;
    Instance->rewardAlert->SetReward(rewards);
    Instance->rewardAlert->ShowAlert(title, false);
}

void GameUIManager::ShowUnlockStageAlert(int64_t stage) {
    ShowAlert(Format(ToLocalizedString("alert_unlock_stage"), NumberText(stage, "N0")), false);
}

void GameUIManager::ShowUnlockLevelAlert(int64_t level) {
    ShowAlert(Format(ToLocalizedString("alert_unlock_level"), level), false);
}

PopupReward* GameUIManager::ShowReward(eRewardPopupType type, std::string title, std::string subTitle,
                                       std::vector<RewardData> rewardList, std::function<void()> closeCallBack) {
    if (!Instance) return nullptr;
    auto* popup = PopupManager::GetPopup<PopupReward>(PopupType::PopupReward);
    if (!std::exchange(Instance->followsRewardPopup, true))
        popup->OnPopupClosed.Add(Instance.Get(), [] { Instance->DequeueReservedRewardPopup(); });

    const auto show = [=] {
        PopupManager::Open(PopupType::PopupReward);
        popup->Init(type, title, subTitle, rewardList, closeCallBack);
    };
    if (popup->IsOpened()) Instance->reservedQueue.push_back(show);
    else show();
    return popup;
}

// When a close callback has opened the window again, the queue goes on at the end of that showing.
void GameUIManager::DequeueReservedRewardPopup() {
    if (reservedQueue.empty() || PopupManager::IsOpened(PopupType::PopupReward)) return;
    const auto show = std::move(reservedQueue.front());
    reservedQueue.pop_front();
    show();
}

void GameUIManager::OpenServerClosedPopup() {
    if (Instance) Instance->popupServerClosedRoot->Open();
}

void GameUIManager::OpenNetworkErrorPopup() {
    HideAll();
    if (Instance) Instance->popupNetworkStopped->Open();
}

void GameUIManager::ShowReconnect() {
    if (Instance) Instance->reconnectRoot->Open();
}

void GameUIManager::CloseReconnect() {
    if (Instance) Instance->reconnectRoot->Close();
}

void GameUIManager::HideAll() { ActionArcadeSystem::SetInputLock(true); }
void GameUIManager::ShowAll() { ActionArcadeSystem::SetInputLock(false); }

void GameUIManager::SetMoveInput(bool on) {
    if (Instance && Instance->playerMoveInputRoot) Instance->playerMoveInputRoot->SetActive(on);
}
