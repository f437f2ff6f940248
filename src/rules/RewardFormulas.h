// How much stages, dungeons, rebirths and levels pay, with the player's bonuses. Difficulties are counted from 0.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "data/player/RewardData.h"

namespace Utils {

float GetWaveGoldFactor();             // of all the hero's bonuses together
uint64_t GetWaveGold(uint64_t stage);  // for one monster
uint64_t GetBossGold(uint64_t stage);
uint64_t GetStageGold(int32_t monsters, uint64_t stage);  // for all of a stage that nobody fights
int32_t GetMonsterExp();
int32_t GetBossExp();
uint64_t GetSkillPoint(uint64_t wave);
uint64_t GetRebirthStone(uint64_t stageCount);
std::vector<RewardData> GetLevelUpReward(int32_t level);  // pays the gems; the list is only to be shown
int32_t GetRelicCnt();

uint64_t GetDungeonGold(uint64_t addGold);
int32_t GetGoldDungeonReward(int32_t diff);   // a factor
int32_t GetStoneDungeonReward(int32_t diff);  // gems
uint64_t GetEnhanceScroll(int32_t diff);

// ---- Draws
int32_t GetRandomProbIndex(std::span<const float> probArr);  // by weight; -1: the list is empty
int32_t GetRandomEquipmentGrade(eItemType type);             // that a reward of this type draws from
int32_t GetRandomPetGrade(eItemType type);

}  // namespace Utils
