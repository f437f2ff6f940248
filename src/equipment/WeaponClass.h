#pragma once

#include "engine/Enum.h"

ENUM(eWeaponClass, None, Greatsword, Bow, Dagger, Staff, End)
