/*
 * Turns the player's deeds into points for the passes of the biweekly and the season event. For
 * the biweekly one, kBiweeklySources says which theme counts a deed, which option holds its
 * points, and whether it pays only after a number of deeds; the season event takes its target and
 * reward from the quest table. Both TryAdd functions leave early without an event, renew the
 * chest's day if it is due, and only then count and pay. The other two public functions read the
 * same biweekly table to tell thresholds and amounts.
 */
#include "events/model/PassPoints.h"

#include <algorithm>
#include <iterator>

#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/SeasonRecords.h"
#include "events/model/SeasonSpecs.h"

namespace {

using Source = eBiweeklyEventPassPointRewardType;
// A row with this theme counts whatever theme is running.
constexpr auto Any = eBiweeklyThemeType::Common;

struct BiweeklySource {
    Source source;
    eBiweeklyThemeType theme;  // that counts it
    std::string_view points;   // the option
    // Of deeds that are paid so many at a time: the option with their number, and where the record counts them.
    std::string_view number{};
    // A pointer to a member lets the constant table name a field of a record that is known only at
    // the call. Null: the deed has no counter and pays at once.
    int32_t BiweeklyEventPassData::*count = nullptr;
};
// Lookups take the first row of a source, so a second one would go unseen by them. The order is
// also that of BiweeklyPassPayouts.
constexpr BiweeklySource kBiweeklySources[] = {
    {Source::WaveBossClear, Any, "BIWEEKLY_EVENT_PASS_GET_WAVE_BOSS_CLEAR_POINT",
     "BIWEEKLY_EVENT_PASS_POINT_BOSS_KILL_THRESHOLD", &BiweeklyEventPassData::_bossKillCount},
    {Source::DailyReward, Any, "BIWEEKLY_EVENT_PASS_GET_DAILY_POINT"},
    {Source::EquipmentSummon, eBiweeklyThemeType::Stone, "BIWEEKLY_EVENT_PASS_GET_EQUIP_POINT"},
    {Source::EquipmentUpgrade, eBiweeklyThemeType::Stone, "BIWEEKLY_EVENT_PASS_GET_UPGRADE_POINT"},
    {Source::PetCageOpen, eBiweeklyThemeType::Firefly, "BIWEEKLY_EVENT_PASS_GET_PET_CAGE_OPEN_POINT"},
    {Source::PetUpgrade, eBiweeklyThemeType::Firefly, "BIWEEKLY_EVENT_PASS_GET_PET_UPGRADE_POINT"},
    {Source::EnemyKill, eBiweeklyThemeType::Fossil, "BIWEEKLY_EVENT_PASS_GET_ENEMY_KILL_POINT",
     "BIWEEKLY_EVENT_PASS_POINT_ENEMY_KILL_THRESHOLD", &BiweeklyEventPassData::_enemyKillCount},
    {Source::DungeonClear, eBiweeklyThemeType::Fossil, "BIWEEKLY_EVENT_PASS_GET_DUNGEON_CLEAR_POINT"},
    {Source::MonsterCardUpgrade, eBiweeklyThemeType::Fossil, "BIWEEKLY_EVENT_PASS_GET_CARD_UPGRADE_POINT"},
};

bool IsCounted(const BiweeklySource& row) {
    return row.theme == Any || row.theme == PlayerDataManager::GetBiweeklyEventDataSet().curEventThemeType;
}

int32_t DeedsPerPayout(const BiweeklySource& row) {
    return row.number.empty() ? 1 : SpecDataManager::GetOptionValue(row.number);
}

// The bosses' option has the points of a single one.
int32_t Payout(const BiweeklySource& row) {
    // If a boss is worth 2 points and the threshold is 50, the 50th boss pays 100. The enemies'
    // option is paid as it stands, once for each full count.
    return SpecDataManager::GetOptionValue(row.points) *
           (row.source == Source::WaveBossClear ? DeedsPerPayout(row) : 1);
}

// True when the count reaches the option's number; it then begins anew.
bool CountUp(int32_t& count, int32_t threshold) {
    // With a threshold of 3, the first two calls answer false, and the third answers true and sets
    // the count back to 0. A threshold of 1 or less answers true at each call.
    if (++count < threshold) return false;
    count = 0;
    return true;
}

// Without a default, so that the compiler names a new kind of deed that has no counter.
int32_t* CounterOf(SeasonEventPassPointType type, SeasonEventPassData& pass) {
    using enum SeasonEventPassPointType;
    // clang-format off
    switch (type) {
        // Null makes TryAddSeasonEventPassPoint leave without counting or paying.
        case None: return nullptr;
        case reinforce_count: return &pass._reinforceCount;
        case enemy_kill_count: return &pass._enemyKillCount;
        case boss_kill_count: return &pass._bossKillCount;
        case returning_count: return &pass._returningCount;
        case dungeon_enter_count: return &pass._dungeonEnterCount;
        case dungeon_clear_count: return &pass._dungeonClearCount;
        case rush_count: return &pass._rushCount;
        case equipment_acquisition_count: return &pass._equipmentAcquisitionCount;
        case purification_count: return &pass._purificationCount;
        case daily_quest_complete_count: return &pass._dailyQuestCompleteCount;
        case weekly_quest_complete_count: return &pass._weeklyQuestCompleteCount;
        case stage_clear_count: return &pass._stageClearCount;
    }
    // clang-format on
    return nullptr;
}

}  // namespace

void Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType rewardType, int32_t multiple) {
    if (multiple < 1) return;  // a full bag may have taken none of the pieces
    BiweeklyEventDataSet& event = PlayerDataManager::GetBiweeklyEventDataSet();
    // The pass is tested here because it is dereferenced right below. An event in the record is
    // not enough; a key must be open now as well.
    if (event._id < 1 || !event._eventPass || BiweeklyEventDataSet::GetNowOpenedKeyId() < 1) return;
    BiweeklyEventPassData& pass = *event._eventPass;
    // Comes before the source is looked up, so the chest's day is renewed even by a deed that the
    // running theme does not count.
    if (!pass.CheckChestDueDateValid()) pass.InitializeChest(false);

    const auto found = std::ranges::find(kBiweeklySources, rewardType, &BiweeklySource::source);
    if (found == std::end(kBiweeklySources) || !IsCounted(*found)) return;
    // Below the threshold only the counter has changed, and nothing is paid yet.
    if (found->count && !CountUp(pass.*found->count, DeedsPerPayout(*found))) return;
    pass.AddPoint(Payout(*found), multiple, rewardType, true);
}

int32_t Utils::DeedsPerBiweeklyPayout(eBiweeklyEventPassPointRewardType source) {
    const auto found = std::ranges::find(kBiweeklySources, source, &BiweeklySource::source);
    // A source without a row answers 1, like one that pays for each deed.
    return found != std::end(kBiweeklySources) ? DeedsPerPayout(*found) : 1;
}

std::vector<std::pair<eBiweeklyEventPassPointRewardType, int32_t>> Utils::BiweeklyPassPayouts() {
    std::vector<std::pair<Source, int32_t>> payouts;
    for (const BiweeklySource& row : kBiweeklySources)
        if (IsCounted(row)) payouts.emplace_back(row.source, Payout(row));
    return payouts;
}

void Utils::TryAddSeasonEventPassPoint(SeasonEventPassPointType curType, int32_t multiple) {
    DynamicSeasonEventData& event = PlayerDataManager::GetDynamicSeasonEventData();
    if (event.id == 0) return;
    if (!event.PassData.CheckChestDueDateValid()) event.PassData.InitializeChest(false);

    // The enumerator's name is the search key in the quest table, so renaming one without its
    // `quest_type` would stop its points.
    const std::string type(NameOf(curType));
    const auto rows = SpecDataManager::GetSeasonEventPassQuestSpecData(event.id);
    const auto row = std::ranges::find(rows, type, &SeasonEventPassQuestSpecData::quest_type);
    int32_t* const counter = CounterOf(curType, event.PassData);
    // Without a quest row for this event the deed is not even counted.
    if (row == rows.end() || !counter) return;
    int32_t& count = *counter;
    count += multiple;
    const int32_t target = (*row)->target;
    if (count < target) return;
    // One call may fill the target several times. A count of 7 and 25 more make 32; a target of 10
    // then pays 3 times and leaves 2 for the next call.
    const int32_t payouts = target > 0 ? count / target : 0;
    if (target > 0) count %= target;
    // A target of 0 skips both divisions and leaves `payouts` at 0, which is raised to 1 here:
    // such a row pays once a call, while its count keeps growing. A target above 0 has at least
    // one payout by now.
    event.PassData.AddPoint((*row)->reward_count, std::max(payouts, 1), true, type);
}
