#include "rules/TimingFormulas.h"

#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Bonus.h"
#include "rules/Stat.h"

namespace {

struct Dungeon {
    std::string_view name;  // with which its options begin
    int tokenRelic;         // minutes less for a token
};
constexpr Dungeon kDungeons[] = {
    {"GOLD_DUNGEON", 86}, {"JEWEL_DUNGEON", 87}, {"EQUIPMENT_DUNGEON", 88}, {"SCROLL_DUNGEON", 89}};

std::string OptionOf(const Dungeon& dungeon, std::string_view ending) { return std::string(dungeon.name) += ending; }

int32_t DungeonOption(int32_t idx, std::string_view ending) {
    return size_t(idx) < std::size(kDungeons) ? SpecDataManager::GetOptionValue(OptionOf(kDungeons[idx], ending)) : 0;
}

int64_t StagesBeyond(std::string_view option) {
    return int64_t(PlayerDataManager::GetBestStage()) - SpecDataManager::GetOptionValue(option);
}

}  // namespace

double Utils::GetDungeonTime(std::string_view key) {
    double seconds = SpecDataManager::GetOptionValue(key);
    for (const Dungeon& dungeon : kDungeons)
        if (key == OptionOf(dungeon, "_TOKEN_INTERVAL_SEC")) seconds -= Bonus::Relic(dungeon.tokenRelic).value * 60.0;
    return seconds - Bonus::Mastery(108).value * 60.0;
}

int32_t Utils::GetDungeonFreeCnt(int32_t idx) { return DungeonOption(idx, "_FREE_ENTER_COUNT"); }
int32_t Utils::GetDungeonUnLockLevel(int32_t idx) { return DungeonOption(idx, "_UNLOCK_LEVEL"); }

float Utils::GetBossMaxTime() { return 30 + Bonus::Relic(61).value; }
float Utils::GetMasterBossMaxTime() { return float(SpecDataManager::GetOptionValue("MASTER_BOSS_TIMER")); }

float Utils::GetOfflineStageSec() {
    return float(SpecDataManager::GetOptionValue("OFFLINE_STAGE_CLEAR_SEC")) -
           (Bonus::Mastery(405).value + Bonus::Relic(93).value + Bonus::Cached().offline_add_speed);
}

int32_t Utils::GetMasteryPoint() { return PlayerDataManager::GetLevel() - 1 + Bonus::Cached().mastery_add_point; }

bool Utils::IsBiweeklyEventStageConditionOpen() { return StagesBeyond("BIWEEKLY_EVENT_UNLOCK_STAGE") >= 0; }

int32_t Utils::GetPetPackageState() {
    const int32_t bought = PlayerDataManager::GetShopProduct()._petPackBuy;
    if (bought == 1) return 2;
    return bought == 0 && StagesBeyond("MIN_STAGE_PET_OPEN") > 0 ? 1 : 0;
}
