// The hero on a screen, dressed: <puppet is="HeroPreview" size="220"/>.
#pragma once

#include <cstdint>
#include <span>

#include "data/spec/WeaponClass.h"
#include "engine/world/Puppet.h"

class HeroPreview : public Puppet {
public:
    // In what the player wears with this weapon.
    void ShowOwn(eWeaponClass weaponClass, std::string_view loopedClip = "Idle");
    // In these costumes (0: none) and this tail (-1: the player's).
    void ShowDressed(eWeaponClass weaponClass, std::span<const int32_t> costumes, int32_t tail = -1,
                     std::string_view loopedClip = "Idle");
};
