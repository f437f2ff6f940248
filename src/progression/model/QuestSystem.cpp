/*
 * Deals the daily and weekly quests anew when their period changes, lists them for display, and
 * claims and pays them. The day and week numbers, counted from one base date, are compared with
 * those kept in the player's data; a difference deals a new list, registers the quests and raises
 * OnRenewed. A group splits into regular quests and goals, and quests without a table row are in
 * neither list.
 */
#include "progression/model/QuestSystem.h"

#include <algorithm>
#include <map>
#include <tuple>

#include "core/Lists.h"
#include "core/Timer.h"
#include "core/UserConfiguration.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/Stat.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "progression/model/ProgressionRecords.h"
#include "rules/Bonus.h"
#include "rules/Rewards.h"

namespace {

using Player = PlayerDataManager;

double DaysFromBase() { return (Timer::Time() - QuestSystem::BaseDate()).TotalDays(); }

QuestSystem::Quests Select(eQuestGroup group, bool goals) {
    QuestSystem::Quests selected;
    // Spec is tested first because IsGoal reads the row without a check.
    for (const auto& quest : *Player::GetPlayerQuestGroup(group))
        if (quest->Spec() && quest->IsGoal() == goals) selected.push_back(quest);
    return selected;
}

// Only the whole part of the stat counts, and 0 leaves the reward as it is.
int32_t Multiplier(eQuestGroup group) {
    const Stat& hero = Bonus::Cached();
    const float stat = group == eQuestGroup::Daily    ? hero.daily_quest_reward
                       : group == eQuestGroup::Weekly ? hero.week_quest_reward
                                                      : 0;
    // A stat of 2.9 multiplies by 2, one of 0.4 by 1.
    return std::max(Truncate<int32_t>(stat), 1);
}

}  // namespace

void QuestSystem::InitializeSystem() {
    UpdateSystem();
    // Needed when UpdateSystem returns early on an unchanged day. After a new deal it repeats the
    // registration, which does no harm, as Register replaces its own subscription.
    RegisterAll();
}

void QuestSystem::UpdateSystem() {
    const int32_t day = DayFromBase(), week = WeekFromBase();
    const bool empty = Player::IsQuestEmpty();
    // An empty record deals both lists, whatever numbers are stored.
    const bool newDay = empty || day != Player::DayFromBase(), newWeek = empty || week != Player::WeekFromBase();
    if (newDay) Player::SetNewDailyQuest(day);
    if (newWeek) Player::SetNewWeeklyQuest(week);
    Player::SetPermanentQuest();
    // Without this return, each call within the same day would register everything again and raise
    // OnRenewed.
    if (!newDay && !newWeek) return;
    RegisterAll();
    OnRenewed();
}

void QuestSystem::RegisterAll() {
    // Claimed quests are skipped, since the claim ended their counting.
    for (const eQuestGroup group : {eQuestGroup::Daily, eQuestGroup::Weekly, eQuestGroup::Permanent})
        for (const auto& quest : *Player::GetPlayerQuestGroup(group))
            if (!quest->IsCompleted()) quest->Register();
}

// ---- Days and weeks

DateTime QuestSystem::BaseDate() {
    // The option packs year, month and day into one number: dividing by 10,000 leaves the year,
    // and the two remainders of 100 give month and day. The added seconds shift the moment at
    // which a day begins.
    const int32_t date = SpecDataManager::GetOptionValue("BASE_DATE_YYYYMMDD");
    return DateTime(date / 10'000, date / 100 % 100, date % 100).AddSeconds(UserConfiguration::DateSecAdder());
}

// Fractions are cut off: 15.5 days after the base is day 15 of week 2, so Tomorrow lies 16 days
// after the base and NextWeek 21.
int32_t QuestSystem::DayFromBase() { return int32_t(DaysFromBase()); }
int32_t QuestSystem::WeekFromBase() { return int32_t(DaysFromBase() / 7); }
DateTime QuestSystem::Tomorrow() { return BaseDate().AddDays(DayFromBase() + 1); }
DateTime QuestSystem::NextWeek() { return BaseDate().AddDays(WeekFromBase() * 7 + 7); }

// ---- A group's list

QuestSystem::Quests QuestSystem::Regular(eQuestGroup group) {
    Quests quests = Select(group, false);
    // False sorts before true, and the minus sign puts the fullest first. Proportion stops at 1,
    // so quests at or past their target tie and fall back to their id.
    std::ranges::sort(quests, {},
                      [](auto& quest) { return std::tuple(quest->IsCompleted(), -quest->Proportion(), quest->id); });
    return quests;
}

QuestSystem::Quests QuestSystem::Goals(eQuestGroup group) {
    Quests goals = Select(group, true);
    std::ranges::sort(goals, {}, &Quest::id);
    return goals;
}

int32_t QuestSystem::GetClearCount(eQuestGroup group) {
    return int32_t(std::ranges::count_if(Select(group, false), &Quest::IsCompleted));
}

void QuestSystem::ReconcileGoals(eQuestGroup group) {
    const int32_t claimed = GetClearCount(group);
    // Goals that already agree are left alone, so their OnUpdateValue is not raised for nothing.
    for (const auto& goal : Goals(group))
        if (goal->currentValue != claimed) goal->OnValueChanged(claimed);
}

bool QuestSystem::IsAnyClaimable(eQuestGroup group) {
    return std::ranges::any_of(*Player::GetPlayerQuestGroup(group),
                               [](auto& quest) { return quest->Spec() && quest->IsClaimable(); });
}

void QuestSystem::ClaimAll(eQuestGroup group) {
    std::vector<RewardData> rewards;
    // Stops at the first claim that succeeds. The caller then builds the lists again, since a
    // claim can change what is claimable.
    const auto claimFirst = [&](const Quests& quests) {
        return std::ranges::any_of(quests, [&](auto& quest) { return quest->ProcessReward(&rewards); });
    };
    for (bool claimed = true; claimed;) {
        claimed = claimFirst(Regular(group));
        // `|=` tries the goals in every round, where `||` would skip them after a regular claim.
        // If the third regular claim fills a goal of 3, that goal can be claimed in the same
        // round. The loop ends when a round claims nothing.
        claimed |= claimFirst(Goals(group));
    }
    if (!rewards.empty()) ShowRewards(rewards);
}

// ---- Rewards

RewardData QuestSystem::GetRewardData(const QuestSpecData& row) {
    static const std::map<std::string_view, eItemType> amounts = {
        {"gold", eItemType::Gold},         {"gem", eItemType::Jewel},
        {"relic_stone", eItemType::Stone}, {"skill_stone", eItemType::SkillPoint},
        {"vipPoint", eItemType::VipPoint},
    };
    // Returns before the multiplier applies. The row's count travels as itemIdx and its id as the
    // grade, and ProcessReward passes both to GiveEquipment.
    if (row.reward_type == "equipment") return {eItemType::Eq, 1, row.reward_count, row.reward_id};
    // Multiplied as double, so a large count cannot overflow an int32_t in the product. A
    // multiplier of 2 turns 150 into 300.
    const int32_t count = Truncate<int32_t>(double(Multiplier(eQuestGroup(row.group))) * row.reward_count);
    if (row.reward_type == "cage") return {eItemType::Cage, count, row.reward_id};
    const auto found = amounts.find(row.reward_type);
    // An unknown reward word yields a default RewardData.
    return found == amounts.end() ? RewardData() : RewardData(found->second, count);
}

void QuestSystem::ProcessReward(RewardData reward, int32_t questId) {
    const std::string source = Format("MainMenu/quest_{0}", questId), detail = "quest";
    if (reward.itemType == eItemType::Eq) Utils::GiveEquipment(reward.itemIdx, reward.grade, source, detail);
    else Utils::RewardPayments(reward, detail, reward.itemType == eItemType::Cage ? detail : source);
}

void QuestSystem::ShowRewards(const std::vector<RewardData>& rewards) {
    Announce::Reward(eRewardPopupType::Quest, ToLocalizedString("reward_title_quest"), "", rewards);
}
