#pragma once

#include "engine/base/Enum.h"

ENUM(eWeaponClass, None, Greatsword, Bow, Dagger, Staff, End)
