// The hero's look: three costume parts, and the tail of a VIP level.
#pragma once

#include <cstdint>
#include <span>

#include "data/spec/WeaponClass.h"

class Puppet;

namespace Utils {

// By the VIP level as shown; -1: the player's.
int32_t GetVipTailGrade(int32_t vip);
int32_t GetVipTailCnt(int32_t vip);
int32_t GetVipIcon(int32_t vip);
bool IsTailVip(int32_t vip);  // this level brings a new tail

// Dresses a puppet in costumes (0: none) and a tail (-1: the player's).
void SetSkin(std::span<const int32_t> skinIdxList, Puppet& puppet, int32_t tailCnt);
void SetSkin(eWeaponClass weaponClass, Puppet& puppet, int32_t tailCnt);  // in those worn with this class

}  // namespace Utils
