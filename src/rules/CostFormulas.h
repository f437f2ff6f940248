// What the next step of each kind of growth costs, with the player's discounts.
#pragma once

#include <cstdint>

#include "data/spec/WeaponClass.h"

namespace Utils {

int32_t GetWeaponNeedExp(int32_t level, eWeaponClass weaponClass);  // for the next proficiency level
uint64_t GetEquipmentLevelUpCost(int32_t level);
uint64_t GetSkillLevelUpCost(int32_t level);
uint64_t GetNeedUpgradeGold(uint64_t level);     // of the training
int32_t GetNeedRelicCreateCnt(int32_t haveCnt);  // stones for the next draw
inline int32_t GetNeedRelicLevelUpCnt(int32_t level, int32_t needStone) { return level * needStone; }

// Nothing has these prices: a level of a piece costs what GetEquipmentLevelUpCost says.
uint64_t GetNeedEnhanceGold(int32_t level);
uint64_t GetNeedEnhanceScroll(int32_t level);

}  // namespace Utils
