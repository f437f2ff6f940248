// Rows that are chosen by what the player's record says.
#include "data/player/PassRecords.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecLookups.h"

void SpecDataManager::ResetSeasonPassSpecData() {
    // The list holds pointers to rows of the season pass table, and every rebuild of the lookups
    // empties it without filling it again.
    lookups.seasonPass = GetSeasonPassSpecDatas(PlayerDataManager::GetSeasonPassInfo()._lastSeason);
}

int32_t SpecDataManager::GetCurSeasonEventId() {
    return PlayerDataManager::playerData ? PlayerDataManager::playerData->DynamicSeasonEvent.id : 0;
}

Rows<BiweeklyEventPassSpecData> SpecDataManager::GetBiweeklyEventPassSpecDataList() {
    return GetBiweeklyEventPassSpecsByEventId(PlayerDataManager::GetBiweeklyEventDataSet()._eventId);
}

bool SpecDataManager::LoadGameSpeedList() {
    // Only the counts are compared, so a list of other speeds but the same length answers false.
    const size_t before = gameSpeedList.size();
    const int32_t level = PlayerDataManager::GetPlayerData().clover.GetLevel(int32_t(CloverType::Game_speed));
    gameSpeedList.clear();
    // With level 5, rows at levels 1, 3 and 10 give the first two speeds; a speed that several
    // rows share is listed once.
    for (const auto* row : AllRows(Spec().spec_clover, &CloverSpecData::stat_key, "game_speed"))
        if (level >= row->lv && std::ranges::count(gameSpeedList, row->stat_value) == 0)
            gameSpeedList.push_back(row->stat_value);
    return gameSpeedList.size() != before;
}
