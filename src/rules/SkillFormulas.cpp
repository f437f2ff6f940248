/*
 * Computes what a skill deals and how long it cools down, along with critical values, the swap
 * time, and the level and grade of the worn weapon. The skill functions first build a Cast, which
 * settles whether the card variant is meant and which weapon is in hand; the helpers then collect
 * the bonuses that fit it. Damage and speed bonuses are summed into one factor each, and flat
 * seconds come off at the end. Bonuses that depend on the weapon go through WornWeapon, which
 * falls back to the current weapon.
 */
#include "rules/SkillFormulas.h"

#include <algorithm>

#include "cards/model/CardSpecs.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SkillType.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/EquipmentRecords.h"
#include "growth/model/TitleStatSystem.h"
#include "rules/Bonus.h"
#include "rules/HeroStatSystem.h"
#include "rules/Mastery.h"
#include "rules/Relic.h"
#include "rules/RuneEffect.h"
#include "rules/SkinSkill.h"
#include "skills/model/SkillRecords.h"
#include "skills/model/SkillSpecs.h"

namespace {

using Utils::kCardVariantOffset;
using enum eSkillType;

// The bonuses for all skills of a weapon class.
struct ClassBonuses {
    // Pointers to members of Stat, so that one formula serves all classes: `stat.*ofClass.damage`
    // reads the field that belongs to the skill's class.
    float Stat::*damage;
    float Stat::*cooldown;
    Relic damageRelic, damageByLevelRelic, cooldownRelic;
    SkinSkill damageSkinSkill;
};
// The order must follow the numbers of the weapon types, which begin at 1: OfClass takes the row
// at the type less one.
constexpr ClassBonuses kClassBonuses[] = {
    {&Stat::sword_skill_damage_increase, &Stat::sword_skill_cooltime_reduce, Relic::GreatswordSkillDamage,
     Relic::GreatswordSkillsPerWeaponLevel, Relic::FineGreatswordHaste, SkinSkill::GreatswordSkillDamage},
    {&Stat::bow_skill_damage_increase, &Stat::bow_skill_cooltime_reduce, Relic::BowSkillDamage,
     Relic::BowSkillsPerWeaponLevel, Relic::FineBowHaste, SkinSkill::BowSkillDamage},
    {&Stat::dagger_skill_damage_increase, &Stat::dagger_skill_cooltime_reduce, Relic::DaggerSkillDamage,
     Relic::DaggerSkillsPerWeaponLevel, Relic::FineDaggerHaste, SkinSkill::DaggerSkillDamage},
    {&Stat::staff_skill_damage_increase, &Stat::staff_skill_cooltime_reduce, Relic::StaffSkillDamage,
     Relic::StaffSkillsPerWeaponLevel, Relic::FineStaffHaste, SkinSkill::StaffSkillDamage},
};

// A skill as it is cast with one of the worn weapons in hand.
struct Cast {
    Cast(int32_t skillType, bool cardSkillCheck, int32_t weapon) : type(skillType), weaponIndex(weapon) {
        // The comparison with the offset keeps a type that already is a variant from being shifted
        // twice. From here on row, level and class are those of the variant.
        if (cardSkillCheck && type < kCardVariantOffset && Bonus::HasCardVariant(type)) type += kCardVariantOffset;
    }

    // Matches the skill and its card variant alike, so runes and costume skills work for both.
    bool Is(eSkillType skill) const { return type == int(skill) || type == int(skill) + kCardVariantOffset; }
    const ClassBonuses& OfClass() const { return kClassBonuses[int(Utils::GetSkillToWeaponType(type)) - 1]; }
    const SkillSpecData& Row() const { return SpecDataManager::GetSkillSpecDatas().at(size_t(type)); }

    Stat Hero() const {
        const bool worn =
            bool(PlayerDataManager::GetEquipmentInventory().GetEquipment(eEquipType::Weapon, weaponIndex));
        // With a weapon in the asked slot the stats are worked out for that weapon; otherwise the
        // cached ones serve.
        return worn ? HeroStatSystem::Instance->ValueWith(weaponIndex) : Bonus::Cached();
    }

    float OfTitles() const {
        // A negative index means that no slot was named. With a slot, the title bonus comes from
        // the entry of the skill's weapon class.
        return weaponIndex < 0 ? TitleStatSystem::GetWeaponSkillDamage()
                               : TitleStatSystem::skillDamageDic.at(size_t(Utils::GetSkillToWeaponType(type)));
    }

    int32_t type, weaponIndex;
};

Bonus DamageSkinSkill(const Cast& skill) {
    if (skill.Is(DashShot)) return Bonus::Of(SkinSkill::SwiftShotDamage);
    if (skill.Is(MultiShot)) return Bonus::Of(SkinSkill::VolleyDamage);
    if (skill.Is(Card_AroundShot)) return Bonus::Of(SkinSkill::StarRainDamage);
    if (skill.Is(PoisonExplo)) return Bonus::Of(SkinSkill::NightshadeDamage);
    // Other skills get an empty Bonus, so the callers can add the result without asking.
    return {};
}

// These runes make their skill faster by their first number, and weaker by their second.
Bonus HasteRune(const Cast& skill) {
    if (skill.Is(DashShot)) return Bonus::Of(RuneEffect::SwiftShotHaste);
    if (skill.Is(MultiShot)) return Bonus::Of(RuneEffect::VolleyHaste);
    if (skill.Is(ThunderDash)) return Bonus::Of(RuneEffect::FrostStepHaste);
    return {};
}

// The greatsword's rune of that kind takes its price from the row before its own.
float GreatswordRunePrice(const Cast& skill) {
    return skill.Is(Skill_3) && Bonus::Of(RuneEffect::MaelstromHaste)
               ? SpecDataManager::GetRuneSpecdata(int(RuneEffect::MaelstromCharge))->value_2 * 0.01f
               : 0;
}

float DamageFactor(const Cast& skill) {
    const Stat stat = skill.Hero();
    const ClassBonuses& ofClass = skill.OfClass();
    // All bonuses add up before they multiply the damage: 50 and 20 percent make 1.7, not 1.8.
    // Stats are percentages and need the 0.01, while Share is a fraction already. The relic by
    // level grows with the weapon, so a share of 0.01 at level 30 adds 0.3.
    return 1 + stat.skill_damage * 0.01f - GreatswordRunePrice(skill) + stat.*ofClass.damage * 0.01f +
           DamageSkinSkill(skill).Share() + Bonus::Of(ofClass.damageRelic).Share() +
           Bonus::Of(ofClass.damageByLevelRelic).Share() * float(Utils::GetEqWeaponLevel(skill.weaponIndex)) +
           Bonus::Of(ofClass.damageSkinSkill).Share() - HasteRune(skill).Second().Share() + skill.OfTitles() * 0.01f;
}

int32_t LevelWithCards(const Cast& skill) {
    // Skills are asked for by a number one above their type, while the spec rows in Row are
    // indexed by the type itself.
    return PlayerDataManager::GetSkill(skill.type + 1)->level + Bonus::CardArea(eSynergy::area_7).Whole();
}

float CooldownSpeed(const Cast& skill) {
    const Stat stat = skill.Hero();
    // The speed divides the cooldown, so 100 percent of haste halves it and no amount brings it to
    // zero.
    float speed = 1 + stat.skill_cooltime_reduce * 0.01f;
    if (skill.Is(Skill_3)) speed += Bonus::Of(RuneEffect::MaelstromHaste).Share();
    if (skill.Is(ThunderDash)) speed += Bonus::Of(SkinSkill::FrostStepHaste).Share();
    speed += Bonus::RelicOfFineWeapon(skill.OfClass().cooldownRelic, skill.weaponIndex).Share();
    return speed + stat.*skill.OfClass().cooldown * 0.01f + HasteRune(skill).Share();
}

// Plain seconds, which GetSkillCoolTime takes off after the division, so haste does not shrink
// them.
float CooldownCut(const Cast& skill) {
    float seconds = 0;
    if (skill.Is(AroundShot)) seconds += Bonus::Of(RuneEffect::ArrowStormCooldown).value;
    if (skill.Is(PoisonExplo)) seconds += Bonus::Of(SkinSkill::NightshadeCooldown).value;
    return seconds + Bonus::Of(Relic::SkillCooldownSeconds).value;
}

EquipmentInventory::Item WornWeapon(int32_t slot) {
    const EquipmentInventory& inventory = PlayerDataManager::GetEquipmentInventory();
    const auto asked = inventory.GetEquipment(eEquipType::Weapon, slot);
    // This can still be empty when no weapon is worn there either, so callers have to test the
    // result.
    return asked ? asked : inventory.GetEquipment(eEquipType::Weapon, PlayerDataManager::WeaponIndex());
}

}  // namespace

float Utils::GetSkillDamagePer(int32_t skillType, float damagePerValue, float upDamageValue, bool cardSkillCheck,
                               int32_t weaponIndex) {
    const Cast skill(skillType, cardSkillCheck, weaponIndex);
    // Exactly -1 asks for the value of the skill's row; anything else, 0 included, replaces it.
    // The same goes for the growth below.
    const float base = (damagePerValue == -1 ? skill.Row().damage : damagePerValue) * 0.01f;
    const float growth = (upDamageValue == -1 ? skill.Row().up_damage : upDamageValue) * 0.01f;
    // The first level has no growth, and a level of 0 does not fall below the base. Damage 200 and
    // growth 10 at level 6 with a factor of 1.7 give (2 + 5 * 0.1) * 1.7 = 4.25.
    return (base + float(std::max(LevelWithCards(skill) - 1, 0)) * growth) * DamageFactor(skill);
}

float Utils::GetSkillCoolTime(int32_t skillType, bool cardSkillCheck, int32_t weaponIndex) {
    const Cast skill(skillType, cardSkillCheck, weaponIndex);
    // A cooldown of 12 with speed 1.5 and a cut of 2 gives 12 / 1.5 - 2 = 6. The lower limit of 1
    // holds against any sum of bonuses.
    return std::max(skill.Row().cool_time / CooldownSpeed(skill) - CooldownCut(skill), 1.f);
}

float Utils::GetSkillCriticalDamage() {
    return Bonus::Of(Relic::CriticalDamagePerWeaponLevel).value * float(GetEqWeaponLevel(-1)) +
           Bonus::Of(Relic::SkillCriticalDamage).Share() + Bonus::Of(Mastery::SkillCriticalDamage).Share();
}

float Utils::GetSkillCriticalRate() {
    return float(Bonus::Of(Mastery::SkillCriticalRate).Whole() + Bonus::Of(Relic::SkillCriticalRate).Whole());
}

float Utils::GetSwapCoolTime() {
    // The share shortens the 12 first and the mastery is subtracted afterwards: 0.25 and 1 give 9
    // - 1 = 8.
    return (1 - GetSwapCoolTimeReduceRate()) * 12 - Bonus::Of(Mastery::SwapCooldown).value;
}

float Utils::GetSwapCoolTimeReduceRate() { return Bonus::Of(Relic::SwapCooldown).Share(); }

int32_t Utils::GetEqWeaponLevel(int32_t weaponIndex) {
    const auto weapon = WornWeapon(weaponIndex);
    // Without a weapon the level counts as 1, so bonuses per weapon level apply once instead of
    // vanishing.
    return weapon ? weapon->level : 1;
}

int32_t Utils::GetEqWeaponGrade(int32_t weaponIndex) {
    const auto weapon = WornWeapon(weaponIndex);
    // Grade 0 lies below every real grade, so relics for fine weapons stay off without a weapon.
    return weapon ? weapon->grade : 0;
}

Bonus Bonus::RelicOfFineWeapon(Relic effect, int weaponIndex) {
    constexpr int kGradeS = 4;
    const Bonus relic = Of(effect);
    // Grades count from 1 for "c", so 4 is "s", and "ss" and "sss" pass as well. An inactive relic
    // ends the test before the weapon is looked up.
    return relic && Utils::GetEqWeaponGrade(weaponIndex) >= kGradeS ? relic : Bonus{};
}
