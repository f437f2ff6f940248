// Rows of the season events and the biweekly events.
#include <algorithm>

#include "core/Timer.h"
#include "data/spec/SpecLookups.h"

// Picks season events by the clock, and the rows that belong to an event by its id. HasStarted and
// IsRunning parse the dates of a row and compare them with Timer::Time() on each call, so the
// current event can change between two calls. The lookups for the current season first settle
// which event is running and then search their own table for its id. The biweekly lookups leave
// that to the caller: they match the id they are given and look at no dates.
static bool HasStarted(const SeasonEventSpecData& event) {
    return Timer::Time() >= Utils::ConvertStringToDateTime(event.start_date);
}

static bool IsRunning(const SeasonEventSpecData& event) {
    const auto notAfter = [](const std::string& date) { return Timer::Time() <= Utils::ConvertStringToDateTime(date); };
    // Both ends count as running. With an end on the 10th and a grace date on the 13th, the event
    // still runs on the 12th. An empty grace date is tested first so that it is never parsed, and
    // the event then stops at its end date.
    return HasStarted(event) &&
           (notAfter(event.end_date) || (!event.grace_period_date.empty() && notAfter(event.grace_period_date)));
}

// If two events overlap, for instance one in its grace period while the next has begun, the one
// that stands first in the table is current. Null means that no event is running.
const SeasonEventSpecData* SpecDataManager::GetCurSeasonEventSpecData() {
    return FirstRow(Spec().spec_season_event, &IsRunning);
}

// Covers every event that has begun by now, the running and the finished ones alike, since the end
// dates are not looked at.
Rows<SeasonEventSpecData> SpecDataManager::GetBeforeSeasonEventSpecDataList() {
    return AllRows(Spec().spec_season_event, &HasStarted);
}

Rows<SeasonEventQuestSpecData> SpecDataManager::GetSeasonEventQuestSpecDatas(int32_t eventID) {
    return AllRows(Spec().spec_season_event_quest, &SeasonEventQuestSpecData::event_id, eventID);
}

Rows<SeasonEventExchangeSpecData> SpecDataManager::GetSeasonEventExchangeSpecDatas(std::string_view type, int32_t id) {
    // An id of -1 stands for every event; any other id must match exactly.
    return AllRows(Spec().spec_season_event_exchange,
                   [=](const auto& row) { return row.reward_type == type && (id == -1 || row.event_id == id); });
}

int32_t SpecDataManager::GetLastSeasonEventIdBySkinId(int32_t skin) {
    // The reward ids are matched together with the type, because the table also lists rewards of
    // other types, whose ids may be equal. The result is 0 if no row offers the skin.
    const auto* row = FirstRow(Spec().spec_season_event_exchange, &SeasonEventExchangeSpecData::reward_id, skin,
                               &SeasonEventExchangeSpecData::reward_type, "skin");
    return row ? row->event_id : 0;
}

Rows<SeasonEventBoardSpecData> SpecDataManager::GetSeasonEventBoardSpecDatas(int32_t event_id) {
    return AllRows(Spec().spec_season_event_board, &SeasonEventBoardSpecData::event_id, event_id);
}

Rows<SeasonEventPassSpecData> SpecDataManager::GetSeasonEventPassSpecsByEventId(int32_t eventId, bool withoutCoinBank) {
    // The flag only takes rows away: when it is false, coin bank rows are listed among the others.
    return AllRows(Spec().spec_season_event_pass,
                   [=](const auto& row) { return row.event_id == eventId && !(withoutCoinBank && row.IsCoinBank()); });
}

const SeasonEventPassSpecData* SpecDataManager::GetCurCoinBankSpecData() {
    // Settled once before the search, so that the dates are not parsed again for each pass row.
    const int32_t event = GetCurSeasonEventId();
    return FirstRow(Spec().spec_season_event_pass,
                    [=](const auto& row) { return row.event_id == event && row.IsCoinBank(); });
}

Rows<SeasonEventPassQuestSpecData> SpecDataManager::GetSeasonEventPassQuestSpecData(int32_t eventId) {
    return AllRows(Spec().spec_season_event_pass_quest, &SeasonEventPassQuestSpecData::event_id, eventId);
}

Rows<SeasonShopSpecData> SpecDataManager::GetCurSeasonShopSpecDataList() {
    return AllRows(Spec().spec_season_shop, &SeasonShopSpecData::event_id, GetCurSeasonEventId());
}

// Turns a shop_id into the id of its row for the running event. If shop_id 3 of event 7 stands in
// the row with id 42, the result is 42 while event 7 runs. It is 0 when no event runs or the event
// has no such row.
int32_t SpecDataManager::GetCurShopId(int32_t shop_id) {
    const auto* event = GetCurSeasonEventSpecData();
    if (!event) return 0;
    const auto* row = FirstRow(Spec().spec_season_shop, &SeasonShopSpecData::shop_id, shop_id,
                               &SeasonShopSpecData::event_id, event->id);
    return row ? row->id : 0;
}

const SeasonLocalizingSpecData* SpecDataManager::GetSeasonLocalizingSpecData(int32_t id, std::string_view key) {
    return FirstRow(Spec().spec_season_localizing, &SeasonLocalizingSpecData::Event_ID, id,
                    &SeasonLocalizingSpecData::UI_key, key);
}

const SeasonLocalizingSpecData* SpecDataManager::GetCurSeasonLocalizingSpecData(std::string_view key_id) {
    return GetSeasonLocalizingSpecData(GetCurSeasonEventId(), key_id);
}

const SeasonAutomationSpecData* SpecDataManager::GetCurSeasonAutomationSpecData() {
    return FirstRow(Spec().spec_season_automation, &SeasonAutomationSpecData::event_id, GetCurSeasonEventId());
}

const std::vector<BiweeklyEventSpecData>& SpecDataManager::GetBiweeklyEventSpecs() {
    return Spec().spec_biweekly_event;
}

const BiweeklyEventSpecData* SpecDataManager::GetBiweeklyEventSpecsByKeyId(int32_t keyId) {
    return FirstRow(Spec().spec_biweekly_event, &BiweeklyEventSpecData::id, keyId);
}

Rows<BiweeklyEventMinigameSpecdata> SpecDataManager::GetBiweeklyEventMinigameSpecsByEventId(int32_t eventId) {
    return AllRows(Spec().spec_biweekly_event_minigame, &BiweeklyEventMinigameSpecdata::event_id, eventId);
}

Rows<BiweeklyEventDailyRewardSpecData> SpecDataManager::GetBiweeklyEventDailyRewardSpecsByEventId(int32_t eventId) {
    return AllRows(Spec().spec_biweekly_daily_reward, &BiweeklyEventDailyRewardSpecData::event_id, eventId);
}

Rows<BiweeklyEventPassSpecData> SpecDataManager::GetBiweeklyEventPassSpecsByEventId(int32_t eventId) {
    return AllRows(Spec().spec_biweekly_event_pass, &BiweeklyEventPassSpecData::event_id, eventId);
}

Rows<BiweeklyEventShopSpecData> SpecDataManager::GetBiweeklyEventShopSpecsByEventId(int32_t eventId) {
    return AllRows(Spec().spec_biweekly_event_shop, &BiweeklyEventShopSpecData::event_id, eventId);
}

// Biweekly texts are found by key alone, unlike season texts, which need the event id as well.
const BiweeklyEventLocalizeSpecData* SpecDataManager::GetBiweeklyEventLocalizeSpec(std::string_view key_id) {
    return FirstRow(Spec().spec_biweekly_event_localize, &BiweeklyEventLocalizeSpecData::key_id, key_id);
}
