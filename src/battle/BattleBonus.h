// Bonuses that only hits ask for.
#pragma once

#include "cards/CardSpecs.h"
#include "rules/Bonus.h"

Bonus CardArea(eSynergy area);        // its percentage, and its multiplier as the second number
Bonus RelicOfFineWeapon(int effect);  // counts only with a weapon of grade S or better in hand

inline int Thousandths(Bonus percent) { return Truncate<int>(10 * percent.value); }
