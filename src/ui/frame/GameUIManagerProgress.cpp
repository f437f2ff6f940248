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
#include "ui/widgets/RectTransformPositionModifier.h"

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

bool GameUIManager::IsCountingPoints(const PointGauge* except) {
    if (!Instance) return false;
    const PointGauge* const gauges[] = {Instance->vipPointUI, Instance->seasonPassPointUI,
                                        Instance->biweeklyPointPassUI, Instance->seasonEventPassPointUI};
    return std::ranges::any_of(gauges,
                               [=](const PointGauge* gauge) { return gauge != except && gauge->node->ActiveSelf(); });
}

void GameUIManager::UpdateVipPoint() {
    if (!Instance) return;
    VipPointUI* gauge = Instance->vipPointUI;
    Instance->ShowPoints(gauge, true, [=] { gauge->UpdateLastPointAndGrade(); });
}

void GameUIManager::AddSeasonPassPoint(eSeasonQuestType type, int32_t value) {
    if (!Instance) return;
    SeasonPassPointUI* gauge = Instance->seasonPassPointUI;
    Instance->ShowPoints(gauge, false, [=] { gauge->UpdateLastPointAndGrade(type, value); });
}

void GameUIManager::UpdateSeasonPassPoint() {
    if (Instance) Instance->seasonPassPointUI->UpdateLastPointAndGrade(eSeasonQuestType::None, 0);
}

void GameUIManager::UpdateBiWeeklyPoint(eBiweeklyEventPassPointRewardType source, int32_t multiple) {
    if (!Instance) return;
    BiweeklyPointPassUI* gauge = Instance->biweeklyPointPassUI;
    const bool isPrize = source == eBiweeklyEventPassPointRewardType::None;
    Instance->ShowPoints(gauge, isPrize, [=] { gauge->UpdateLastPointAndGrade(source, multiple); });
}

void GameUIManager::UpdateSeasonEventPassPoint(std::string questType, int32_t multiple) {
    if (!Instance) return;
    SeasonEventPassPointUI* gauge = Instance->seasonEventPassPointUI;
    const bool isPrize = questType.empty();
    Instance->ShowPoints(gauge, isPrize, [=] { gauge->UpdateLastPointAndGrade(questType, multiple); });
}

static const Node* ShownTitle(const Node& node) {
    if (!node.ActiveSelf() || node.name == "title") return node.ActiveSelf() ? &node : nullptr;
    for (const auto& child : node.children)
        if (const Node* title = ShownTitle(*child)) return title;
    return nullptr;
}

// A high window has its title there.
bool GameUIManager::IsTitleAmongGauges() const {
    const PopupModel* window = PopupManager::LastOpened();
    const Node* title = window ? ShownTitle(*window->node) : nullptr;
    const Node& gauge = *seasonPassPointUI->node;
    const auto top = [](const Node& of) { return of.Bounds().y + of.Size().y; };
    return title && top(*title) > top(*gauge.Parent()) - gauge.Size().y;
}

// The window with what the deed has brought opens a moment later, with its picture where the gauge stands; there stand
// also the bars of a dungeon. That may last for a whole night: of the deeds that wait, the last one speaks for all. A
// prize or a purchase is counted above the window that gave it, but what was fought for leaves every window its title.
Routine GameUIManager::ShowPoints(PointGauge* gauge, bool isPrize, std::function<void()> show) {
    gauge->NoteStart();
    co_await RealSeconds(0.35);
    const int64_t turn = ++gauge->turn;
    const auto isInTheWay = [=] {
        return (!isPrize && IsTitleAmongGauges()) || RectTransformPositionModifier::IsAnySpeakingOverAWindow();
    };
    co_await Until([=] {
        return turn != gauge->turn || (Speaker::Points.MaySpeak() && !IsCountingPoints(gauge) && !isInTheWay());
    });
    if (turn != gauge->turn) co_return;
    show();
    co_await Until(
        [=] { return !gauge->node->ActiveSelf() || Busy::GetsReward() || Busy::IsFlying() || isInTheWay(); });
    gauge->node->SetActive(false);
}
