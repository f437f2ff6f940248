/*
 * Carries a quest from counting to its claim. Register ties it to the notice of its type, the
 * amounts heard raise currentValue and may light the red dot, and ProcessReward pays once and ends
 * the counting. Claiming a regular daily or weekly quest is itself counted as a deed, which is how
 * the goals of that group fill.
 */
#include <algorithm>

#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "core/Lists.h"
#include "core/NumberText.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/player/RewardData.h"
#include "data/spec/SpecDataManager.h"
#include "progression/model/Deeds.h"
#include "progression/model/ProgressionRecords.h"
#include "progression/model/QuestSystem.h"

// Runs after `completed` is set, so the clear count already includes this claim.
static void ReportClaim(const QuestSpecData& row) {
    namespace Brand = QuarixAnalyticsManagerWrapper;
    const auto group = eQuestGroup(row.group);
    const std::string groupName(NameOf(group));
    AppEventManager::QUSET_CLEAR(groupName, row.quest_type, row.reward_type, NumberText(row.reward_count));
    NewAppEvent::QuestCompleted(row.id, groupName);
    AppEventManager::AttributionCustomEvent::QuestClear();

    const bool daily = group == eQuestGroup::Daily;
    const eQuestGroup counted = daily ? group : eQuestGroup::Weekly;  // also for a permanent quest
    (daily ? Brand::DailyQuestClearCount : Brand::WeeklyQuestClearCount) = QuestSystem::GetClearCount(counted);
    (daily ? Brand::DailyQuestTotalCount : Brand::WeeklyQuestTotalCount) = int(QuestSystem::Regular(counted).size());
    daily ? Brand::LogDailyQuestClear(row.id) : Brand::LogWeeklyQuestClear(row.id);
}

const QuestSpecData* Quest::Spec() const {
    return FindBy(SpecDataManager::GetQuestSpecDatas(), &QuestSpecData::id, id);
}

float Quest::Proportion() const {
    // The first test caps the result at 1 and also answers for a target of 0 before the division.
    // A value of 30 with a target of 40 gives 0.75; a negative value gives 0.
    return currentValue >= TargetValue() ? 1 : std::max(float(currentValue) / float(TargetValue()), 0.f);
}

bool Quest::IsGoal() const {
    if (Group() == eQuestGroup::Daily) return Spec()->quest_type == "daily_quest_complete_count";
    return Group() == eQuestGroup::Weekly && Spec()->quest_type == "weekly_quest_complete_count";
}

void Quest::Register() {
    if (!Spec()) return;
    // Cleared first because CheckNoti leaves the dot alone below the target; a dot from an earlier
    // state would stay lit.
    OffNoti();
    // The old subscription ends with this assignment, so registering twice still leaves one
    // listener and no amount is counted double.
    counting = std::make_shared<Subscription>();
    if (auto* notice = QuestSystem::NoticeOf(Spec()->quest_type))
        notice->Add(counting.get(), [this](int32_t amount) { OnValueAdded(amount); });
    CheckNoti();
}

void Quest::OnValueAdded(int32_t amount) {
    if (!PlayerDataManager::GetOption().questOpened) return;
    // Added in 64 bits and capped, because counting goes on past the target: 2,147,483,600 plus
    // 100 stops at 2,147,483,647 instead of wrapping.
    OnValueChanged(int32_t(std::min<int64_t>(int64_t(currentValue) + amount, INT32_MAX)));
    CheckNoti();
}

// Overwrites the count instead of adding; ReconcileGoals calls it directly with the number of
// claims.
void Quest::OnValueChanged(int32_t value) {
    if (!PlayerDataManager::GetOption().questOpened) return;
    currentValue = value;
    OnUpdateValue();
}

std::string Quest::NotiKey() const { return Format("MainMenu/quest/{0}/{1}", Spec()->group, id); }

void Quest::CheckNoti() const {
    if (currentValue >= TargetValue()) GameHost::SetNotification(NotiKey(), !IsCompleted());
}

void Quest::OffNoti() const { GameHost::SetNotification(NotiKey(), false); }

bool Quest::ProcessReward(std::vector<RewardData>* list) {
    if (!IsClaimable()) return false;
    const QuestSpecData& row = *Spec();
    std::vector<RewardData> rewards;
    if (!row.reward_type.empty()) rewards.push_back(QuestSystem::GetRewardData(row));

    // Marked before anything is paid, so a second call made during the payment finds the quest no
    // longer claimable.
    completed = 1;
    PlayerDataManager::saveCalled = true;
    Unregister();
    OffNoti();
    for (const RewardData& reward : rewards) {
        QuestSystem::ProcessReward(reward, id);
        if (list) MergeReward(*list, reward);
    }
    // VIP points claimed singly get no popup here; with a list, the caller shows the merged
    // rewards.
    if (!list && row.reward_type != "vipPoint") QuestSystem::ShowRewards(rewards);

    // A goal is left out, or its own claim would count toward the goals of its group.
    if (!IsGoal()) {
        if (Group() == eQuestGroup::Daily) Deeds::Count(Deed::daily_quest_complete_count);
        if (Group() == eQuestGroup::Weekly) Deeds::Count(Deed::weekly_quest_complete_count);
        GameHost::TryRequestSetUserData(5, 5);
        ReportClaim(row);
    }
    OnCompleteQuest();
    return true;
}
