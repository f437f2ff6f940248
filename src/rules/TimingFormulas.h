// When things open, and how long they take. Dungeons are 0 to 3: gold, gem, equipment, scroll.
#pragma once

#include <cstdint>
#include <string_view>

namespace Utils {

double GetDungeonTime(std::string_view key);  // seconds for one entry token, by the option of its interval
int32_t GetDungeonFreeCnt(int32_t idx);
int32_t GetDungeonUnLockLevel(int32_t idx);

// ---- In seconds
float GetBossMaxTime();
float GetMasterBossMaxTime();
inline float GetEquipmentDungeonBossMaxTime() { return 60; }
float GetOfflineStageSec();  // that the offline reward counts for a stage

int32_t GetMasteryPoint();
bool IsBiweeklyEventStageConditionOpen();
int32_t GetShopUnlockStage();  // the player has to be beyond it
int32_t GetPetUnlockStage();
int32_t GetFirstBossStage();
bool BossesAreOpen();          // the player has come to the first
int32_t GetPetPackageState();  // 0: not on offer, 1: on offer, 2: bought

}  // namespace Utils
