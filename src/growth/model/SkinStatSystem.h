// What the owned costumes add to the hero's stats, and the skin skills that they bring.
#pragma once

#include <unordered_map>

#include "rules/StatSystem.h"

class SkinStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateCostumeStats;
    inline static std::unordered_map<int, float> skinSkillDic;  // by the number of "skill_113"; see SkinSkill

    void UpdateValue() override;

private:
    void AddEffect(std::string_view key, float amount);  // a stat, or a skin skill
    static void AddSetBonuses(int setId);
};
