/*
 * The weapon classes, and their count without None and End.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

ENUM(eWeaponClass, None, Greatsword, Bow, Dagger, Staff, End)

inline constexpr int32_t kWeaponClasses = int32_t(eWeaponClass::End) - 1;
