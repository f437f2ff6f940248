// What the earned titles add to the hero's stats, and their bonuses for single weapon classes.
#pragma once

#include <array>
#include <map>

#include "core/Lists.h"
#include "rules/HeroOnField.h"
#include "rules/StatSystem.h"

class TitleStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateTitleStats;
    inline static Notice<> OnEventUpdateTitleDatas;  // a title was gained, shown or hidden

    void UpdateValue() override;
    static void ResetTitleStats();

    // In percent, for the weapon class in the hero's hand.
    static float GetWeaponSkillDamage() { return skillDamageDic.at(InHand()); }
    static float GetWeaponAttackDamagePerOnEquip() { return attackDamagePerOnEquipDic.at(InHand()); }
    static float GetWeaponCriticalDamagePerOnEquip() { return criticalDamagePerOnEquipDic.at(InHand()); }
    static float GetWeaponAttackDamagePerOnCoolTime() {
        return HeroOnField::IsAllSkillCoolTime ? attackDamagePerOnCoolTimeDic.at(InHand()) : 0;
    }
    static float GetSkillCriticalDamagePer(int skillId) { return ValueOr(skillCriticalDamagePerDic, skillId); }

    inline static std::array<float, size_t(eWeaponClass::End)> skillDamageDic{}, attackDamagePerOnEquipDic{},
        criticalDamagePerOnEquipDic{}, attackDamagePerOnCoolTimeDic{};
    inline static std::map<int, float> skillCriticalDamagePerDic;

private:
    void CheckStatKey(std::string_view key, float amount);  // a bonus that is no plain stat
    static size_t InHand() { return size_t(HeroOnField::CurrentWeaponClass()); }
};
