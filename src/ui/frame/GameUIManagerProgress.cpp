#include "data/player/PassRecords.h"
#include "events/biweekly/BiweeklyPointPassUI.h"
#include "events/model/BiweeklyRecords.h"
#include "events/model/SeasonRecords.h"
#include "events/season/SeasonEventPassPointUI.h"
#include "progression/missions/MissionUI.h"
#include "progression/model/ProgressionRecords.h"
#include "shop/passes/SeasonPassPointUI.h"
#include "shop/vip/VipPointUI.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/LeftSideButtonTabs.h"
#include "ui/stack/PopupManager.h"

void GameUIManager::FollowProgress() {
    Mission::OnReached.Add(this, ShowMissionAlert);
    VipInfo::OnShowPoint.Add(this, UpdateVipPoint);
    SeasonPassInfo::OnShowPoint.Add(this, AddSeasonPassPoint);
    SeasonPassInfo::OnSeasonReset.Add(this, UpdateSeasonPassPoint);
    BiweeklyEventPassData::OnShowPoint.Add(this, UpdateBiWeeklyPoint);
    SeasonEventPassData::OnShowPoint.Add(this, UpdateSeasonEventPassPoint);
}

void GameUIManager::UpdateQuestButtonState() {
    if (LeftSideButtonTabs::ins) LeftSideButtonTabs::ins->UpdateQuestButtonState();
}

void GameUIManager::UpdateVipPoint() {
    if (Instance) Instance->vipPointUI->UpdateLastPointAndGrade();
}

void GameUIManager::AddSeasonPassPoint(eSeasonQuestType type, int32_t value) {
    if (Instance) Instance->ShowSeasonPoints(type, value);
}

// The window with what the deed has brought opens first, and would cover the gauge.
Routine GameUIManager::ShowSeasonPoints(eSeasonQuestType type, int32_t value) {
    co_await RealSeconds(0.35);
    co_await Until([] { return !PopupManager::IsOpened(PopupType::PopupReward); });
    seasonPassPointUI->UpdateLastPointAndGrade(type, value);
}

void GameUIManager::UpdateSeasonPassPoint() {
    if (Instance) Instance->seasonPassPointUI->UpdateLastPointAndGrade(eSeasonQuestType::None, 0);
}

void GameUIManager::UpdateBiWeeklyPoint(eBiweeklyEventPassPointRewardType source, int32_t multiple) {
    if (!Instance) return;
    Instance->WhenHidden(Instance->seasonEventPassPointUI->node,
                         [=] { Instance->biweeklyPointPassUI->UpdateLastPointAndGrade(source, multiple); });
}

void GameUIManager::UpdateSeasonEventPassPoint(std::string questType, int32_t multiple) {
    if (!Instance) return;
    Instance->WhenHidden(Instance->biweeklyPointPassUI->node,
                         [=] { Instance->seasonEventPassPointUI->UpdateLastPointAndGrade(questType, multiple); });
}

Routine GameUIManager::WhenHidden(Node* gauge, std::function<void()> show) {
    while (gauge->ActiveSelf()) co_await Seconds(1);
    show();
}
