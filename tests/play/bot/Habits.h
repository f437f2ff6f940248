// What kind of player the bot is. As they stand, the habits are those of a sensible player who pays for nothing.
#pragma once

#include "data/spec/WeaponClass.h"

struct Habits {
    // ---- What a careless player leaves out, once the guide no longer asks for it
    bool training = true, relics = true, skills = true, armour = true, draws = true;

    bool newcomer = false;                             // does only what a hand or the owl tells him
    bool hasty = false;                                // takes every rebirth at once
    bool clovers = false;                              // watches the advertisements that light them
    eWeaponClass secondWeapon = eWeaponClass::Dagger;  // beside the greatsword
};
