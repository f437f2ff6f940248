#include <algorithm>

#include "data/player/PassRecords.h"
#include "events/biweekly/BiweeklyPointPassUI.h"
#include "events/model/BiweeklyRecords.h"
#include "events/model/SeasonRecords.h"
#include "events/season/SeasonEventPassPointUI.h"
#include "progression/missions/MissionUI.h"
#include "progression/model/ProgressionRecords.h"
#include "shop/passes/SeasonPassPointUI.h"
#include "shop/vip/VipPointUI.h"
#include "ui/frame/FreeMoment.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/LeftSideButtonTabs.h"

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

bool GameUIManager::IsCountingPoints() {
    if (!Instance) return false;
    const PointGauge* const gauges[] = {Instance->vipPointUI, Instance->seasonPassPointUI,
                                        Instance->biweeklyPointPassUI, Instance->seasonEventPassPointUI};
    return std::ranges::any_of(gauges, [](const PointGauge* gauge) { return gauge->node->ActiveSelf(); });
}

void GameUIManager::UpdateVipPoint() {
    if (!Instance) return;
    VipPointUI* gauge = Instance->vipPointUI;
    Instance->ShowPoints(gauge, nullptr, [=] { gauge->UpdateLastPointAndGrade(); });
}

void GameUIManager::AddSeasonPassPoint(eSeasonQuestType type, int32_t value) {
    if (!Instance) return;
    SeasonPassPointUI* gauge = Instance->seasonPassPointUI;
    Instance->ShowPoints(gauge, nullptr, [=] { gauge->UpdateLastPointAndGrade(type, value); });
}

void GameUIManager::UpdateSeasonPassPoint() {
    if (Instance) Instance->seasonPassPointUI->UpdateLastPointAndGrade(eSeasonQuestType::None, 0);
}

void GameUIManager::UpdateBiWeeklyPoint(eBiweeklyEventPassPointRewardType source, int32_t multiple) {
    if (!Instance) return;
    BiweeklyPointPassUI* gauge = Instance->biweeklyPointPassUI;
    Instance->ShowPoints(gauge, Instance->seasonEventPassPointUI->node,
                         [=] { gauge->UpdateLastPointAndGrade(source, multiple); });
}

void GameUIManager::UpdateSeasonEventPassPoint(std::string questType, int32_t multiple) {
    if (!Instance) return;
    SeasonEventPassPointUI* gauge = Instance->seasonEventPassPointUI;
    Instance->ShowPoints(gauge, Instance->biweeklyPointPassUI->node,
                         [=] { gauge->UpdateLastPointAndGrade(questType, multiple); });
}

// The window with what the deed has brought opens a moment later, or after the fight, with its picture where the gauge
// stands; there stand also the bars of a dungeon and of a boss. That may last for a whole night: of the deeds that
// wait, the last one speaks for all. Other windows leave the gauge its room, and points are earned in them.
Routine GameUIManager::ShowPoints(PointGauge* gauge, Node* otherGauge, std::function<void()> show) {
    constexpr unsigned kLeaveRoom =
        Busy::kWindow | Busy::kBand | Busy::kGauge | Busy::kBalloon | Busy::kDark | Busy::kDefeat;
    gauge->NoteStart();
    co_await RealSeconds(0.35);
    const int64_t turn = ++gauge->turn;
    co_await Until([=] {
        const bool placeTaken = otherGauge && otherGauge->ActiveSelf();
        return turn != gauge->turn || !(placeTaken || Busy::Beside(kLeaveRoom));
    });
    if (turn == gauge->turn) show();
}
