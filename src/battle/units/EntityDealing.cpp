// The hits that a unit deals. Only the hero's own are raised by what the player has grown.
#include "battle/field/StageOnField.h"
#include "battle/hits/Amounts.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/Entity.h"
#include "cards/model/CardSpecs.h"
#include "core/UserConfiguration.h"
#include "growth/model/TitleStatSystem.h"
#include "rules/Bonus.h"
#include "rules/Mastery.h"
#include "rules/Relic.h"
#include "rules/SkillFormulas.h"

static float WeaponLevel() { return float(Utils::GetEqWeaponLevel(-1)); }

static void AddHeroBonuses(HitInfo& hit) {
    const Stat& cached = Bonus::Cached();
    const float level = WeaponLevel();
    hit._bossDamagePer = Bonus::Of(Relic::GreaterBossDamage).Share() + cached.boss_monster_damage_per * 0.01f +
                         Bonus::CardArea(eSynergy::area_2).Share() + Bonus::Of(Mastery::BossDamage).Share() +
                         Bonus::Of(Relic::BossDamagePerWeaponLevel).Share() * level +
                         Bonus::Of(Relic::BossDamage).Share();
    hit._monsterDamagePer = Bonus::Of(Relic::MonsterDamage).Share() + cached.normal_monster_damage_per * 0.01f +
                            Bonus::CardArea(eSynergy::area_3).Share() + Bonus::Of(Mastery::MonsterDamage).Share() +
                            Bonus::Of(Relic::MonsterDamagePerWeaponLevel).Share() * level;
    hit._hpPerDamage = Bonus::Of(Relic::DamageOfTargetHealth).Share() +
                       Bonus::RelicOfFineWeapon(Relic::FineWeaponDamageOfTargetHealth).Share();
    hit._hpDrain = Bonus::Of(hit._isBaseAttack ? Mastery::AttackDrain : Mastery::SkillDrain).Share();
}

HitPtr Entity::GetHitInfo(bool isBaseAttack, bool isPet) {
    auto hit = std::make_shared<HitInfo>();
    hit->_entity = this;
    hit->_damage = GetDamage(isBaseAttack);
    hit->_isBaseAttack = isBaseAttack;
    hit->_isPet = isPet;
    if (isPet) hit->_hpDrainPet = Bonus::Cached().pet_blood * 0.01f;
    else if (IsHero()) AddHeroBonuses(*hit);
    hit->_criticalPer = float(GetCriticalPer(isBaseAttack));
    return hit;
}

int64_t Entity::GetDamage(bool) const {
    constexpr int64_t kPoweredUp = 9'999'999'999;
    if (UserConfiguration::HeroPowerUp()) return kPoweredUp;
    const Stat& stat = GetStat();
    if (!IsHero()) return stat.attack_damage;
    float factor = 1 + stat.attack_damage_per + TitleStatSystem::GetWeaponAttackDamagePerOnEquip() * 0.01f +
                   TitleStatSystem::GetWeaponAttackDamagePerOnCoolTime() * 0.01f;
    if (const auto* stage = StageOnField::current; stage && stage->Type() != eStageType::Wave)
        factor += Bonus::Of(Relic::DungeonDamage).Share();
    if (_ccEntity) factor += _ccEntity->_petAtkUp;
    return Product(stat.attack_damage, factor);
}

int Entity::GetCriticalPer(bool isBaseAttack) const {
    int percent = Truncate<int>(GetStat().critical_rate);
    if (!IsHero()) return percent;
    percent += (_ccEntity ? _ccEntity->_pet14Critical : 0) +
               Truncate<int>(Bonus::Of(Relic::CriticalRatePerWeaponLevel).value * WeaponLevel());
    if (isBaseAttack) return percent;
    return percent + Bonus::Of(Mastery::SkillCriticalRate).Whole() + Truncate<int>(Bonus::Cached().skill_critical_per) +
           Bonus::Of(Relic::SkillCriticalRate).Whole();
}

float Entity::GetCriticalDamage(const HitInfo& hit) const {
    if (!IsHero()) return 1;
    const float power = GetStat().critical_power * 0.01f, pets = _ccEntity ? _ccEntity->_petCriticalDmg : 0;
    if (hit._isBaseAttack) return power + TitleStatSystem::GetWeaponCriticalDamagePerOnEquip() * 0.01f + pets;
    return power + pets + Bonus::Cached().skill_critical_damage * 0.01f +
           Bonus::Of(Relic::CriticalDamagePerWeaponLevel).value * WeaponLevel() * 0.01f +
           Bonus::Of(Relic::SkillCriticalDamage).Share() + Bonus::Of(Mastery::SkillCriticalDamage).Share() +
           TitleStatSystem::GetSkillCriticalDamagePer(hit._skillId) * 0.01f;
}
