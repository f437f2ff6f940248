#include "rules/SkillFormulas.h"

#include <algorithm>

#include "cards/model/CardSpecs.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/EquipmentRecords.h"
#include "growth/model/TitleStatSystem.h"
#include "rules/Bonus.h"
#include "skills/model/SkillRecords.h"
#include "skills/model/SkillSpecs.h"
#include "skills/model/SkillType.h"

namespace {

using Utils::kCardVariantOffset;
using enum eSkillType;

// The bonuses for all skills of a weapon class.
struct ClassBonuses {
    float Stat::*damage;
    float Stat::*cooldown;
    int damageRelic, damageByLevelRelic, cooldownRelic, damageSkinSkill;
};
constexpr ClassBonuses kClassBonuses[] = {
    {&Stat::sword_skill_damage_increase, &Stat::sword_skill_cooltime_reduce, 64, 68, 74, 124},
    {&Stat::bow_skill_damage_increase, &Stat::bow_skill_cooltime_reduce, 65, 69, 75, 126},
    {&Stat::dagger_skill_damage_increase, &Stat::dagger_skill_cooltime_reduce, 66, 70, 76, 128},
    {&Stat::staff_skill_damage_increase, &Stat::staff_skill_cooltime_reduce, 67, 71, 77, 130},
};

// A skill as it is cast now.
struct Cast {
    Cast(int32_t skillType, bool cardSkillCheck) : type(skillType) {
        if (cardSkillCheck && type < kCardVariantOffset && Bonus::HasCardVariant(type)) type += kCardVariantOffset;
    }

    bool Is(eSkillType skill) const { return type == int(skill) || type == int(skill) + kCardVariantOffset; }
    const ClassBonuses& OfClass() const { return kClassBonuses[int(Utils::GetSkillToWeaponType(type)) - 1]; }
    const SkillSpecData& Row() const { return SpecDataManager::GetSkillSpecDatas().at(size_t(type)); }

    int32_t type;
};

Bonus DamageSkinSkill(const Cast& skill) {
    if (skill.Is(DashShot)) return Bonus::SkinSkill(66);
    if (skill.Is(MultiShot)) return Bonus::SkinSkill(67);
    if (skill.Is(Card_AroundShot)) return Bonus::SkinSkill(69);
    if (skill.Is(PoisonExplo)) return Bonus::SkinSkill(77);
    return {};
}

// These runes make their skill faster by their first number, and weaker by their second.
Bonus HasteRune(const Cast& skill) {
    if (skill.Is(DashShot)) return Bonus::Rune(18);
    if (skill.Is(MultiShot)) return Bonus::Rune(21);
    if (skill.Is(ThunderDash)) return Bonus::Rune(52);
    return {};
}

// The greatsword's rune of that kind takes its price from the row before its own.
float GreatswordRunePrice(const Cast& skill) {
    return skill.Is(Skill_3) && Bonus::Rune(10) ? SpecDataManager::GetRuneSpecdata(9)->value_2 * 0.01f : 0;
}

float DamageFactor(const Cast& skill) {
    const Stat& stat = Bonus::Cached();
    const ClassBonuses& ofClass = skill.OfClass();
    return 1 + stat.skill_damage * 0.01f - GreatswordRunePrice(skill) + stat.*ofClass.damage * 0.01f +
           DamageSkinSkill(skill).Share() + Bonus::Relic(ofClass.damageRelic).Share() +
           Bonus::Relic(ofClass.damageByLevelRelic).Share() * float(Utils::GetEqWeaponLevel(-1)) +
           Bonus::SkinSkill(ofClass.damageSkinSkill).Share() - HasteRune(skill).Second().Share() +
           TitleStatSystem::GetWeaponSkillDamage() * 0.01f;
}

int32_t LevelWithCards(const Cast& skill) {
    return PlayerDataManager::GetSkill(skill.type + 1)->level + Bonus::CardArea(eSynergy::area_7).Whole();
}

float CooldownSpeed(const Cast& skill) {
    const Stat& stat = Bonus::Cached();
    float speed = 1 + stat.skill_cooltime_reduce * 0.01f;
    if (skill.Is(Skill_3)) speed += Bonus::Rune(10).Share();
    if (skill.Is(ThunderDash)) speed += Bonus::SkinSkill(26).Share();
    speed += Bonus::RelicOfFineWeapon(skill.OfClass().cooldownRelic).Share();
    return speed + stat.*skill.OfClass().cooldown * 0.01f + HasteRune(skill).Share();
}

float CooldownCut(const Cast& skill) {
    float seconds = 0;
    if (skill.Is(AroundShot)) seconds += Bonus::Rune(32).value;
    if (skill.Is(PoisonExplo)) seconds += Bonus::SkinSkill(25).value;
    return seconds + Bonus::Relic(26).value;
}

EquipmentInventory::Item WornWeapon(int32_t slot) {
    const EquipmentInventory& inventory = PlayerDataManager::GetEquipmentInventory();
    const auto asked = inventory.GetEquipment(eEquipType::Weapon, slot);
    return asked ? asked : inventory.GetEquipment(eEquipType::Weapon, PlayerDataManager::WeaponIndex());
}

}  // namespace

float Utils::GetSkillDamagePer(int32_t skillType, float damagePerValue, float upDamageValue, bool cardSkillCheck) {
    const Cast skill(skillType, cardSkillCheck);
    const float base = (damagePerValue == -1 ? skill.Row().damage : damagePerValue) * 0.01f;
    const float growth = (upDamageValue == -1 ? skill.Row().up_damage : upDamageValue) * 0.01f;
    return (base + float(std::max(LevelWithCards(skill) - 1, 0)) * growth) * DamageFactor(skill);
}

float Utils::GetSkillCoolTime(int32_t skillType, bool cardSkillCheck) {
    const Cast skill(skillType, cardSkillCheck);
    return std::max(skill.Row().cool_time / CooldownSpeed(skill) - CooldownCut(skill), 1.f);
}

float Utils::GetSkillCriticalDamage() {
    return Bonus::Relic(46).value * float(GetEqWeaponLevel(-1)) + Bonus::Relic(73).Share() +
           Bonus::Mastery(201).Share();
}

float Utils::GetSkillCriticalRate() { return float(Bonus::Mastery(202).Whole() + Bonus::Relic(72).Whole()); }

eWeaponClass Utils::GetSkillToWeaponType(int32_t skillType) {
    if (skillType < 0 || skillType >= 2 * kCardVariantOffset) return eWeaponClass::Greatsword;
    return eWeaponClass(skillType % kCardVariantOffset / 4 + 1);
}

float Utils::GetSwapCoolTime() { return (1 - GetSwapCoolTimeReduceRate()) * 12 - Bonus::Mastery(205).value; }

float Utils::GetSwapCoolTimeReduceRate() { return Bonus::Relic(17).Share(); }

int32_t Utils::GetEqWeaponLevel(int32_t weaponIdx) {
    const auto weapon = WornWeapon(weaponIdx);
    return weapon ? weapon->level : 1;
}

int32_t Utils::GetEqWeaponGrade(int32_t weaponIdx) {
    const auto weapon = WornWeapon(weaponIdx);
    return weapon ? weapon->grade : 0;
}
