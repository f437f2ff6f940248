// The daily and weekly quests: what they count, when they are dealt anew, and what they pay. See docs/quests.md.
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/base/Notice.h"

class DateTime;
class Quest;
struct QuestSpecData;
struct RewardData;
enum class eQuestGroup : int;

class QuestSystem {
public:
    using Quests = std::vector<std::shared_ptr<Quest>>;

    static void InitializeSystem();
    static void UpdateSystem();  // deals a list anew when its day or week has changed
    static void RegisterAll();
    inline static Notice<> OnRenewed;

    // ---- Raised by `Deeds::Count`, with the amount to add.
    inline static Notice<int32_t> OnReinforceValueAdded, OnNormalMonsterKillCountAdded, OnBossMonsterKillCountAdded,
        OnReturnCountAdded, OnDungeonEnterCountAdded, OnRushCountAdded, OnEquipmentAcquisitionCountAdded,
        OnPurificationCountAdded, OnDailyQuestCompleteCountAdded, OnWeeklyQuestCompleteCountAdded,
        OnStageClearCountAdded;
    static Notice<int32_t>* NoticeOf(std::string_view questType);  // null: nothing counts for this type

    // ---- Days and weeks, counted from one date
    static DateTime BaseDate();
    static int32_t DayFromBase();
    static int32_t WeekFromBase();
    static DateTime Tomorrow();
    static DateTime NextWeek();

    // ---- A group's list. Its goals count how many of its regular quests are claimed.
    static Quests Regular(eQuestGroup group);  // open ones first, and of those the fullest
    static Quests Goals(eQuestGroup group);    // by id
    static int32_t GetClearCount(eQuestGroup group);
    static void ReconcileGoals(eQuestGroup group);  // with the claims that they did not hear of
    static bool IsAnyClaimable(eQuestGroup group);
    static void ClaimAll(eQuestGroup group);  // also the goals that these claims fill; all is shown at once

    // ---- Rewards
    static RewardData GetRewardData(const QuestSpecData& row);  // with the hero's multiplier
    static void ProcessReward(RewardData reward, int32_t questId);
    static void ShowRewards(const std::vector<RewardData>& rewards);
};
