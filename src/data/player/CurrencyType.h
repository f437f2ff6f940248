// The player's currencies. There is none with the value 3.
#pragma once

#include "engine/base/Enum.h"

ENUM(CurrencyType, GOLD = 0, GEM = 1, REINFORCE_STONE = 2, EQUIPMENT_STONE = 4, SKILL_STONE = 5, CARD_POINT_1 = 6,
     CARD_POINT_2 = 7, CARD_POINT_3 = 8, TRANSCENDENCE_DICE = 9)
