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

bool GameUIManager::IsCountingPoints() {
    if (!Instance) return false;
    const PointGauge* const gauges[] = {Instance->vipPointUI, Instance->seasonPassPointUI,
                                        Instance->biweeklyPointPassUI, Instance->seasonEventPassPointUI};
    return std::ranges::any_of(gauges, [](const PointGauge* gauge) { return gauge->node->ActiveSelf(); });
}

void GameUIManager::UpdateVipPoint() {
    if (!Instance) return;
    VipPointUI* gauge = Instance->vipPointUI;
    Instance->ShowPoints(gauge, [=] { gauge->UpdateLastPointAndGrade(); });
}

void GameUIManager::AddSeasonPassPoint(eSeasonQuestType type, int32_t value) {
    if (!Instance) return;
    SeasonPassPointUI* gauge = Instance->seasonPassPointUI;
    Instance->ShowPoints(gauge, [=] { gauge->UpdateLastPointAndGrade(type, value); });
}

void GameUIManager::UpdateSeasonPassPoint() {
    if (Instance) Instance->seasonPassPointUI->UpdateLastPointAndGrade(eSeasonQuestType::None, 0);
}

void GameUIManager::UpdateBiWeeklyPoint(eBiweeklyEventPassPointRewardType source, int32_t multiple) {
    if (!Instance) return;
    BiweeklyPointPassUI* gauge = Instance->biweeklyPointPassUI;
    Instance->ShowPoints(gauge, [=] { gauge->UpdateLastPointAndGrade(source, multiple); });
}

void GameUIManager::UpdateSeasonEventPassPoint(std::string questType, int32_t multiple) {
    if (!Instance) return;
    SeasonEventPassPointUI* gauge = Instance->seasonEventPassPointUI;
    Instance->ShowPoints(gauge, [=] { gauge->UpdateLastPointAndGrade(questType, multiple); });
}

// A tall window bears its title at the screen's top edge, where the gauges stand.
static bool CoversTitle(const PointGauge& gauge) {
    const PopupModel* window = PopupManager::LastOpened();
    const Node* title = window ? window->node->Find("header") : nullptr;
    if (!title) return false;
    const auto upperEdge = [](const Rect& box) { return box.y + box.height; };
    const double lowerEdge = upperEdge(gauge.node->Parent()->Bounds()) - gauge.node->Bounds().height;
    return upperEdge(title->Bounds()) > lowerEdge;
}

// The window with what the deed has brought opens a moment later, or after the fight, with its picture where the gauge
// stands; there stand also the bars of a dungeon and of a boss. That may last for a whole night: of the deeds that
// wait, the last one speaks for all. Low windows leave the gauge its room, and points are earned in them.
Routine GameUIManager::ShowPoints(PointGauge* gauge, std::function<void()> show) {
    constexpr unsigned kLeaveRoom = Busy::kWindow | Busy::kBand | Busy::kGauge | Busy::kAnswer | Busy::kPickups |
                                    Busy::kBalloon | Busy::kDark | Busy::kDefeat;
    gauge->NoteStart();
    co_await RealSeconds(0.35);
    const int64_t turn = ++gauge->turn;
    co_await Until([=] {
        const bool placeTaken = (IsCountingPoints() && !gauge->node->ActiveSelf()) || CoversTitle(*gauge);
        return turn != gauge->turn || !(placeTaken || Busy::Beside(kLeaveRoom));
    });
    if (turn != gauge->turn) co_return;
    show();
    constexpr unsigned kTakeItsPlace = Busy::kReward | Busy::kFlight;
    co_await Until([=] { return !gauge->node->ActiveSelf() || CoversTitle(*gauge) || Busy::With(kTakeItsPlace); });
    gauge->node->SetActive(false);
}
