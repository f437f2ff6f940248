/*
 * Changes parts of the player's record that grow beside the stages: skills and weapon proficiency,
 * training, quest lists, event purchases and the day count. Training is paid for first, then
 * raised, then passed on to the stats and the counters. Gems left over from a season pass or a
 * biweekly event go out as a local post, and the matching take-back either withdraws that post or
 * empties its source.
 */
#include <algorithm>
#include <stdexcept>

#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "events/model/BiweeklyEvent.h"
#include "growth/model/ReinforceStatSystem.h"
#include "progression/model/Deeds.h"
#include "progression/model/MissionObjective.h"
#include "progression/model/MissionSystem.h"
#include "rules/HeroOnField.h"

namespace {

constexpr int32_t kSkills = 16, kSkillsPerWeapon = 4;
constexpr int32_t kLastUnlimitedBiweeklyEvent = 6;
constexpr std::string_view kSeasonPassEnds = "season_pass_end_reward", kBiweeklyEventEnds = "biweekly_end_reward";

// Gives a reference into the saved set, so callers change the record itself. With trainableOnly,
// skill_damage and defense throw like an unknown key; only the gold check asks without it.
ReinforceData& Training(std::string_view key, bool trainableOnly) {
    ReinforceDataSet& all = PlayerDataManager::GetReinforceDataSet();
    if (key == "attack_damage") return all.attack_damage;
    if (key == "hp") return all.hp;
    if (key == "hp_recover_rate") return all.hp_recover_rate;
    if (key == "skill_damage" && !trainableOnly) return all.skill_damage;
    if (key == "defense" && !trainableOnly) return all.defense;
    throw std::invalid_argument("Undefined Reinforce Data Key");
}

// The list is emptied before the loop, so nothing that runs during Unregister finds the old quests
// in it. The callback is cleared because a quest is shared and may outlive the list.
void ReleaseQuests(PlayerDataManager::Quests& quests) {
    for (const auto& quest : std::exchange(quests, {})) {
        quest->Unregister();
        quest->OnUpdateValue = {};
    }
}

void RenewQuests(eQuestGroup group) {
    auto& quests = *PlayerDataManager::GetPlayerQuestGroup(group);
    ReleaseQuests(quests);
    for (const QuestSpecData& row : SpecDataManager::GetQuestSpecDatas())
        if (eQuestGroup(row.group) == group) quests.push_back(std::make_shared<Quest>(row.id));
}

// Null for an unknown type, which the reader takes as 0 and the adder ignores.
int32_t* SeasonEventBuyCount(std::string_view type) {
    DynamicSeasonEventData& event = PlayerDataManager::GetDynamicSeasonEventData();
    if (type == "gem") return &event.EventGemBuyCount;
    if (type == "skill_point") return &event.EventSkillBuyCount;
    return type == "relic_stone" ? &event.EventRelicBuyCount : nullptr;
}

// Multiplied in 64 bits before the cut to the limit. At 10 gems a ticket and a limit of 3000, 400
// tickets give 4000 gems in event 6 but 3000 in event 7.
int32_t GemsForTickets(int32_t tickets, int32_t eventId) {
    const int32_t most = eventId > kLastUnlimitedBiweeklyEvent ? Biweekly::MostGemsForTickets() : INT32_MAX;
    return int32_t(std::min<int64_t>(int64_t(tickets) * Biweekly::GemsPerTicket(), most));
}

}  // namespace

// Ids above 16 share the skills of the first sixteen: 17 stands for 1.
Skill* PlayerDataManager::GetSkill(int32_t id) { return &GetSkillDataSet().GetSkill(id > kSkills ? id - kSkills : id); }

void PlayerDataManager::TryLevelupSkill(Skill& skill) {
    if (skill.IsMaxLevel()) return;
    skill.level++;
    GetSkillDataSet().InitializeRunes();
}

bool PlayerDataManager::IsRuneEnabled(int32_t id) {
    const Rune* rune = GetSkillDataSet().GetRune(id);
    return rune && rune->enabled;
}

WeaponProficiency& PlayerDataManager::GetWeaponProficiency(eWeaponClass weaponClass) {
    // Class numbers start at 1 and the list at 0. Class 0 would wrap to a huge index, which at()
    // refuses.
    return GetSkillDataSet().weaponProficiencies.at(size_t(weaponClass) - 1);
}

void PlayerDataManager::AddWeaponProficiency(int32_t skillId) {
    // Rounds up: skills 1 to 4 give class 1, and 5 to 8 class 2.
    GetWeaponProficiency(eWeaponClass((skillId + kSkillsPerWeapon - 1) / kSkillsPerWeapon)).AddExp();
}

void PlayerDataManager::AddWeaponProficiency() { GetWeaponProficiency(HeroOnField::CurrentWeaponClass()).AddExp(); }

bool PlayerDataManager::CanLevelUpReinforceData(Text key) {
    return GetCurrency(CurrencyType::GOLD) >= Training(key, false).GetLevelUpCost(CurrencyType::GOLD);
}

bool PlayerDataManager::TryLevelUpReinforceData(Text key, CurrencyType type) {
    ReinforceData& training = Training(key, true);
    // Read once, before the level rises, so the amount charged is also the amount added to
    // UsedCurrencyAmount. A refused payment returns before the training is touched.
    const uint64_t cost = training.GetLevelUpCost(type);
    if (!SubCurrency(type, cost)) return false;
    training.UsedCurrencyAmount += cost;
    training.LevelUp();
    ReinforceStatSystem::OnUpdateEquipInfo();
    Deeds::Count(Deed::reinforce_count);
    MissionSystem::Recount(Objective::reinforce);
    return true;
}

bool PlayerDataManager::TryRebirthLevelUpReinforceData(Text key, CurrencyType type) {
    ReinforceData& training = Training(key, true);
    const uint64_t cost = training.GetRebirthLevelUpCost(type);
    if (!SubCurrency(type, cost)) return false;
    // The rebirth cost is added up for the whole set, not for the one training.
    GetReinforceDataSet().accUsedStone += cost;
    training.RebirthLevelUp();
    ReinforceStatSystem::OnUpdateEquipInfo();
    Deeds::Count(Deed::reinforce_count);
    return true;
}

void PlayerDataManager::ResetKillCount() {
    GetGamePlayData().killCountList.clear();
    GetGamePlayData().totalKillCount = 0;
}

PlayerDataManager::Quests* PlayerDataManager::GetPlayerQuestGroup(eQuestGroup group) {
    if (group == eQuestGroup::Daily) return &GetDailyQuestAll();
    if (group == eQuestGroup::Weekly) return &GetWeeklyQuestAll();
    return group == eQuestGroup::Permanent ? &GetPermenantQuestAll() : nullptr;
}

void PlayerDataManager::SetNewDailyQuest(int32_t day) {
    GetPlayerData().dayFromBase = day;
    RenewQuests(eQuestGroup::Daily);
}

void PlayerDataManager::SetNewWeeklyQuest(int32_t week) {
    GetPlayerData().weekFromBase = week;
    RenewQuests(eQuestGroup::Weekly);
}

void PlayerDataManager::SetPermanentQuest() { ReleaseQuests(GetPermenantQuestAll()); }

bool PlayerDataManager::IsQuestEmpty() {
    return GetDailyQuestAll().empty() && GetWeeklyQuestAll().empty() && GetPermenantQuestAll().empty();
}

int32_t PlayerDataManager::GetSeasonEventBuyCount(std::string_view type) {
    const int32_t* bought = SeasonEventBuyCount(type);
    return bought ? *bought : 0;
}

void PlayerDataManager::AddSeasonEventBuyCount(std::string_view type, int32_t count) {
    if (int32_t* bought = SeasonEventBuyCount(type)) *bought += count;
}

void PlayerDataManager::ClaimJewelChest() {
    int32_t& gems = GetSeasonPassInfo()._jewelChest;
    // The exchange empties the chest while it hands over the amount, so a second call posts
    // nothing.
    if (gems >= 1) GetPlayerData().AddLocalPost("gem", std::exchange(gems, 0), kSeasonPassEnds);
}

void PlayerDataManager::TakeBackJewelChest() {
    SeasonPassInfo& pass = GetSeasonPassInfo();
    // If the post can be withdrawn, the gems stay in the chest. If not, the chest is emptied, or
    // the same gems could be had twice.
    if (pass._obscuredPayed == 1 && !GetPlayerData().WithdrawLocalPost(pass._jewelChest, kSeasonPassEnds))
        pass._jewelChest = 0;
}

void PlayerDataManager::ClaimBiweeklyEndPost(int32_t previousEventId) {
    int32_t& tickets = GetBiweeklyEventDataSet()._obscuredCurrency;
    if (tickets < 1) return;
    GetPlayerData().AddLocalPost("gem", GemsForTickets(tickets, previousEventId), kBiweeklyEventEnds);
    NewAppEvent::PlayingTicketSpent(std::exchange(tickets, 0), "BiweeklyEvent", "Biweekly_remaining",
                                    "Biweekly_ticket");
}

void PlayerDataManager::TakeBackBiweeklyEndPost() {
    BiweeklyEventDataSet& event = GetBiweeklyEventDataSet();
    // The withdrawal is given an amount, so this must come to the same sum that
    // ClaimBiweeklyEndPost posted.
    const int32_t gems = GemsForTickets(event._obscuredCurrency, event._id);
    if (!GetPlayerData().WithdrawLocalPost(gems, kBiweeklyEventEnds)) event._obscuredCurrency = 0;
}

void Profile::RefreshDayCount() {
    if (lastDay.empty()) lastDay = Timer::TimeString();
    const int days = std::abs((Timer::Time().Date() - Utils::DateOf(lastDay).Date()).Days());
    if (days == 0) return;
    // Only a visit on the next date raises royalDayCount, and a longer gap does not reset it.
    // Visits on days 1, 2 and 5 add two to dayCount but one to royalDayCount; the report goes out
    // as it reaches 5.
    if (days == 1 && ++royalDayCount == 5) AppEventManager::AttributionCustomEvent::RoyalUser();
    dayCount++;
    lastDay = Timer::TimeString();
    const float wait = float(Random::Below(0, 100));  // so that not all players save at midnight
    GameHost::TryRequestSetUserData(wait, wait);
}
