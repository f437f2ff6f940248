#include "ui/frame/GameUIManager.h"

#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "events/biweekly/BiweeklyPointPassUI.h"
#include "events/season/SeasonEventPassPointUI.h"
#include "net/protocol/NetworkManager.h"
#include "progression/missions/MissionUI.h"
#include "progression/model/ProgressionRecords.h"
#include "shop/passes/SeasonPassPointUI.h"
#include "shop/vip/VipPointUI.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/FreeMoment.h"
#include "ui/frame/Overlay.h"
#include "ui/rewards/PopupReward.h"
#include "ui/rewards/RewardAlertText.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/PowerTextUI.h"

COMPONENT(GameUIManager)

void GameUIManager::Created() {
    if (!BecomeInstance()) return;
    Announce::OnAlert.Add(this, ShowAlert);
    Announce::OnReward.Add(this, [](const RewardShowing& showing) { ShowReward(showing); });
    FollowProgress();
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

bool GameUIManager::IsAnswering() {
    return Instance && (Instance->alert->node->ActiveSelf() || PowerTextUI::IsCounting());
}

void GameUIManager::ShowMissionAlert() {
    if (Instance) Instance->TellMissionWhenClear(PlayerDataManager::GetCurrentMission().step);
}

// Over the field it stands where a land is named and the hero's balloons are; over the window in which the mission was
// done, where its answers are. In a boss's fight the hero may stand there.
Routine GameUIManager::TellMissionWhenClear(int32_t step) {
    constexpr double kNews = 8;  // seconds; then the mission bar has told it, unless the player went on tapping
    double waited = 0;
    for (; !Speaker::Mission.MaySpeak(); co_await NextFrame)
        if (!IsAnswering()) waited += Clock::realFrame;
    const bool rewarded = PlayerDataManager::GetCurrentMission().step != step;
    if (!rewarded && waited < kNews) missionAlert->ShowAlert("ui_mission_complete_alert");
}

void GameUIManager::ShowRewardAlert(std::string_view title, const std::vector<RewardData>& rewards) {
    if (!Instance) return;
    std::vector<RewardData>& untold = Instance->untoldRewards;
    Instance->rewardAlertTitle = title;
    if (untold.empty()) untold = rewards;
    else
        for (const RewardData& reward : rewards) MergeReward(untold, reward);
    if (!Instance->telling) Instance->telling = Instance->TellRewardsWhenClear();
}

void GameUIManager::ShowUnlockStageAlert(int64_t stage) {
    ShowAlert(Format(ToLocalizedString("alert_unlock_stage"), NumberText(stage, "N0")), false);
}

void GameUIManager::ShowUnlockLevelAlert(int64_t level) {
    ShowAlert(Format(ToLocalizedString("alert_unlock_level"), level), false);
}

PopupReward* GameUIManager::ShowReward(eRewardPopupType type, std::string title, std::string subTitle,
                                       std::vector<RewardData> rewardList, std::function<void()> closeCallBack) {
    return ShowReward({type, std::move(title), std::move(subTitle), std::move(rewardList), std::move(closeCallBack)});
}

static PopupReward& RewardWindow() { return *PopupManager::GetPopup<PopupReward>(PopupType::PopupReward); }

bool GameUIManager::IsTellingAboveTheTabs() {
    return Instance && (RewardWindow().ShowsBand() || Instance->rewardAlert->node->ActiveSelf() ||
                        Instance->missionAlert->node->ActiveSelf());
}

static void OpenRewardWindow(RewardShowing showing) {
    PopupManager::Open(PopupType::PopupReward);
    RewardWindow().Init(std::move(showing));
}

PopupReward* GameUIManager::ShowReward(RewardShowing showing) {
    if (!Instance) return nullptr;
    PopupReward& window = RewardWindow();
    if (!std::exchange(Instance->followsRewardPopup, true))
        window.OnPopupClosed.Add(Instance.Get(), [] { Instance->DequeueReservedRewardPopup(); });

    window.EndBand();
    if (showing.type == eRewardPopupType::LevelUp) Instance->ShowBandWhenClear(std::move(showing));
    else if (!window.IsOpened() || window.Offers(showing.buttons)) OpenRewardWindow(std::move(showing));
    else Instance->reservedQueue.push_back(std::move(showing));
    return &window;
}

// When a close callback has opened the window again, the queue goes on at the end of that showing.
void GameUIManager::DequeueReservedRewardPopup() {
    if (reservedQueue.empty() || RewardWindow().IsOpened()) return;
    RewardShowing next = std::move(reservedQueue.front());
    reservedQueue.pop_front();
    OpenRewardWindow(std::move(next));
}

void GameUIManager::ShowWhenFree(std::function<void()> show) {
    if (Instance) Instance->ShowLater(std::move(show));
}

Routine GameUIManager::ShowLater(std::function<void()> show) {
    co_await FreeMoment(Speaker::Reward);
    show();
}

// What comes while the player is busy adds up, and is told together. A reward that has waited too, as a guardian's,
// comes first.
Routine GameUIManager::TellRewardsWhenClear() {
    constexpr float kSecondsForPictures = 1.5;
    if (!Speaker::Keys.MaySpeak()) co_await FreeMoment(Speaker::Keys, 1);
    rewardAlert->SetReward(std::exchange(untoldRewards, {}));
    rewardAlert->ShowAlert(rewardAlertTitle, false, kSecondsForPictures);
}

// A dungeon gives levels too. A window that cuts the band short brings it back with its end.
Routine GameUIManager::ShowBandWhenClear(RewardShowing levelUp) {
    const auto onClosed = std::exchange(levelUp.onClosed, nullptr);
    do {
        co_await FreeMoment(Speaker::LevelUp);
        RewardWindow().ShowBand(levelUp);
        co_await Until([] { return !RewardWindow().ShowsBand(); });
    } while (!RewardWindow().BandWasSeen());
    if (onClosed) onClosed();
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
