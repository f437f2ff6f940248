// What the earned titles add to the hero's stats, and their bonuses for single weapon classes.
#pragma once

#include <array>

#include "engine/Resources.h"
#include "rules/HeroOnField.h"
#include "rules/StatSystem.h"

class TitleStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateTitleStats;

    void UpdateValue() override { NotBuilt("titles: add to the hero's stats"); }

    // In percent, for the weapon class in the hero's hand.
    static float GetWeaponSkillDamage() { return skillDamageDic.at(size_t(HeroOnField::CurrentWeaponClass())); }

    inline static std::array<float, size_t(eWeaponClass::End)> skillDamageDic{};
};
