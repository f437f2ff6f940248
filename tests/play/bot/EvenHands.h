// The same hero with other weapons, for `scripts/balance`: what he has for one weapon class, he has for all.
#pragma once

#include <cstdint>
#include <span>

#include "data/spec/WeaponClass.h"

namespace EvenHands {

// One or two weapons of the hero's best grade and level, skills as high as his highest, with the first runes that they
// can hold, and so many monster cards of each class.
void Arm(std::span<const eWeaponClass> weapons, int cards);

// Plays a stage and the four before it over and over, and writes to the output how fast. An unbeaten hero cannot fall,
// and the bosses wait for him.
//
//     climb cleared=121 ordinary=267 boss=229 falls=0 skill1=310 skill3=402 ...
//
// These are the stages in an hour, the tenths of a second for a stage without and with a boss, the defeats in an hour,
// and each skill's share of the damage in thousandths.
void Climb(uint64_t stage, double seconds, bool unbeaten);

}  // namespace EvenHands
