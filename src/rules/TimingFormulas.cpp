/*
 * Works out times, unlocks and the pet package's state from the option table, the player's
 * progress and the bonuses. The dungeon functions share one table of names, from which they build
 * their option keys, and the stage conditions share one distance from the player's best stage.
 */
#include "rules/TimingFormulas.h"

#include "data/Stat.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Bonus.h"
#include "rules/Mastery.h"
#include "rules/Relic.h"

namespace {

struct Dungeon {
    std::string_view name;  // with which its options begin
    Relic tokenRelic;       // minutes less for a token
};
// The position is the dungeon's index for the callers, so a new order would give them another
// dungeon's options.
constexpr Dungeon kDungeons[] = {{"GOLD_DUNGEON", Relic::GoldDungeonTokenTime},
                                 {"JEWEL_DUNGEON", Relic::GemDungeonTokenTime},
                                 {"EQUIPMENT_DUNGEON", Relic::EquipmentDungeonTokenTime},
                                 {"SCROLL_DUNGEON", Relic::ScrollDungeonTokenTime}};

std::string OptionOf(const Dungeon& dungeon, std::string_view ending) { return std::string(dungeon.name) += ending; }

int32_t DungeonOption(int32_t idx, std::string_view ending) {
    // The cast turns a negative index into a huge one, so this one comparison covers both ends. An
    // index outside the table gives 0.
    return size_t(idx) < std::size(kDungeons) ? SpecDataManager::GetOptionValue(OptionOf(kDungeons[idx], ending)) : 0;
}

// Widened before subtracting, so that the difference cannot overflow. Negative while the stage is
// still ahead: best 40 against 50 gives -10.
int64_t StagesBeyond(int32_t stage) { return int64_t(PlayerDataManager::GetBestStage()) - stage; }

}  // namespace

double Utils::GetDungeonTime(std::string_view key) {
    double seconds = SpecDataManager::GetOptionValue(key);
    // A key that is no dungeon's token interval skips the relics but still gets the mastery's cut.
    // Both bonuses are minutes: 1800 seconds with a relic of 5 and a mastery of 2 leave 1800 - 300
    // - 120 = 1380.
    for (const Dungeon& dungeon : kDungeons)
        if (key == OptionOf(dungeon, "_TOKEN_INTERVAL_SEC")) seconds -= Bonus::Of(dungeon.tokenRelic).value * 60.0;
    return seconds - Bonus::Of(Mastery::DungeonTokenTime).value * 60.0;
}

int32_t Utils::GetDungeonFreeCnt(int32_t idx) { return DungeonOption(idx, "_FREE_ENTER_COUNT"); }
int32_t Utils::GetDungeonUnLockLevel(int32_t idx) { return DungeonOption(idx, "_UNLOCK_LEVEL"); }

float Utils::GetBossMaxTime() { return 30 + Bonus::Of(Relic::BossTime).value; }
float Utils::GetMasterBossMaxTime() { return float(SpecDataManager::GetOptionValue("MASTER_BOSS_TIMER")); }

float Utils::GetOfflineStageSec() {
    // These bonuses are seconds already: 60 with 3, 2 and 1 leaves 54.
    return float(SpecDataManager::GetOptionValue("OFFLINE_STAGE_CLEAR_SEC")) -
           (Bonus::Of(Mastery::OfflineStageTime).value + Bonus::Of(Relic::OfflineStageTime).value +
            Bonus::Cached().offline_add_speed);
}

// The first level brings no point: level 10 gives 9 and the bonus.
int32_t Utils::GetMasteryPoint() { return PlayerDataManager::GetLevel() - 1 + Bonus::Cached().mastery_add_point; }

bool Utils::IsBiweeklyEventStageConditionOpen() {
    return StagesBeyond(SpecDataManager::GetOptionValue("BIWEEKLY_EVENT_UNLOCK_STAGE")) >= 0;
}

int32_t Utils::GetShopUnlockStage() { return SpecDataManager::GetOptionValue("MIN_STAGE_SHOP_OPEN"); }
int32_t Utils::GetPetUnlockStage() { return SpecDataManager::GetOptionValue("MIN_STAGE_PET_OPEN"); }
int32_t Utils::GetFirstBossStage() { return SpecDataManager::GetOptionValue("FIRST_BOSS_OPEN_STAGE"); }
// Reaching the stage is enough here, while the pet package wants one more: with both at 50, bosses
// open at 50 and the package at 51.
bool Utils::BossesAreOpen() { return StagesBeyond(GetFirstBossStage()) >= 0; }

int32_t Utils::GetPetPackageState() {
    const int32_t bought = PlayerDataManager::GetShopProduct()._petPackBuy;
    if (StagesBeyond(GetPetUnlockStage()) <= 0) return 0;  // whatever was bought: there are no pets yet
    // A value other than 0 or 1 also means that it is not on offer.
    return bought == 1 ? 2 : bought == 0 ? 1 : 0;
}
