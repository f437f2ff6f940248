/*
 * Passes a deed on to those who keep a tally of it. One table ties the deed to the notices of the
 * quests and the festival and to a kind of biweekly pass point; Count serves these in turn, then
 * the season event's pass. NoticeOf finds the same row by a quest type's name, so sender and
 * listener meet at one notice.
 */
#include "progression/model/Deeds.h"

#include <array>

#include "core/Lists.h"
#include "events/model/PassPoints.h"
#include "events/model/SeasonEventSystem.h"
#include "progression/model/QuestSystem.h"

namespace {

using Quests = QuestSystem;
using Festival = SeasonEventSystem;
using Biweekly = eBiweeklyEventPassPointRewardType;

// Who hears of a deed, if they count it.
struct Row {
    Deed deed;
    // Null where the quests do not count the deed, as for dungeon_clear_count.
    Notice<int32_t>* quests;
    Notice<int32_t>* festival = nullptr;
    Biweekly biweekly = Biweekly::None;
};
constexpr auto kRows = std::to_array<Row>({
    {Deed::reinforce_count, &Quests::OnReinforceValueAdded, &Festival::OnReinforceValueAdded},
    {Deed::enemy_kill_count, &Quests::OnNormalMonsterKillCountAdded, &Festival::OnNormalMonsterKillCountAdded,
     Biweekly::EnemyKill},
    {Deed::boss_kill_count, &Quests::OnBossMonsterKillCountAdded, &Festival::OnBossMonsterKillCountAdded},
    {Deed::returning_count, &Quests::OnReturnCountAdded, &Festival::OnReturnCountAdded},
    {Deed::dungeon_enter_count, &Quests::OnDungeonEnterCountAdded, &Festival::OnDungeonEnterCountAdded},
    {Deed::dungeon_clear_count, nullptr, &Festival::OnDungeonClearCountAdded, Biweekly::DungeonClear},
    {Deed::rush_count, &Quests::OnRushCountAdded, &Festival::OnRushCountAdded},
    {Deed::equipment_acquisition_count, &Quests::OnEquipmentAcquisitionCountAdded},
    {Deed::purification_count, &Quests::OnPurificationCountAdded, &Festival::OnPurificationCountAdded,
     Biweekly::PetCageOpen},
    {Deed::daily_quest_complete_count, &Quests::OnDailyQuestCompleteCountAdded},
    {Deed::weekly_quest_complete_count, &Quests::OnWeeklyQuestCompleteCountAdded},
    {Deed::stage_clear_count, &Quests::OnStageClearCountAdded},
});

}  // namespace

void Deeds::Count(Deed deed, int32_t times) {
    const Row* row = FindBy(kRows, &Row::deed, deed);
    // A deed without a row brings no pass points either.
    if (!row) return;
    if (row->quests) (*row->quests)(times);
    if (row->festival) (*row->festival)(times);
    if (row->biweekly != Biweekly::None) Utils::TryAddBiweeklyPassPoint(row->biweekly, times);
    // Ten purifications at once give 10 to the quests, the festival and the biweekly pass, but 1
    // to the season event's pass.
    const bool togetherAreOne = deed == Deed::purification_count;  // for the festival's pass
    Utils::TryAddSeasonEventPassPoint(deed, togetherAreOne ? 1 : times);
}

Notice<int32_t>* QuestSystem::NoticeOf(std::string_view questType) {
    // A name that is no deed becomes None, which has no row, so the answer is null.
    const Row* row = FindBy(kRows, &Row::deed, FromName<Deed>(questType).value_or(Deed::None));
    return row ? row->quests : nullptr;
}
