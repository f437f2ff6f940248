/*
 * Sends one empty Stat through a row of helpers, each adding the effects that grow with one thing:
 * proficiency, weapon grade, weapon level, the number of relics, or nothing at all. Effects are
 * looked up anew on each call. UpdateValue stores the result for the active weapon, while GetValue
 * only returns it and can so serve a preview.
 */
#include "growth/model/RelicStatSystem.h"

#include <cmath>

#include "data/player/PlayerDataManager.h"
#include "rules/Bonus.h"
#include "rules/Relic.h"
#include "rules/RewardFormulas.h"
#include "rules/SkillFormulas.h"
#include "skills/model/SkillRecords.h"

namespace {

constexpr int kGradeA = 3, kGradeS = 4;

float Sum(Relic effect) { return Bonus::Of(effect).value; }
float Share(Relic effect) { return Bonus::Of(effect).Share(); }
int64_t Whole(Relic effect) { return Truncate<int64_t>(Sum(effect)); }

// The table gives these as factors: 1.2 is a fifth more.
void AddTrainingBonuses(Stat& stat) {
    // The test is needed: an effect that is absent, read as factor 0, would take a whole 1 off the
    // bonus.
    if (const Bonus factor = Bonus::Of(Relic::TrainingHealth)) stat.training_hp_per += factor.value - 1;
    if (const Bonus factor = Bonus::Of(Relic::TrainingRecovery)) stat.training_hp_spd_per += factor.value - 1;
}

void AddByProficiency(Stat& stat) {
    // All four classes count at once, whichever weapon is in hand.
    static constexpr std::pair<Relic, eWeaponClass> kEffects[] = {
        {Relic::AttackPerGreatswordProficiency, eWeaponClass::Greatsword},
        {Relic::AttackPerBowProficiency, eWeaponClass::Bow},
        {Relic::AttackPerDaggerProficiency, eWeaponClass::Dagger},
        {Relic::AttackPerStaffProficiency, eWeaponClass::Staff}};
    for (const auto& [effect, weaponClass] : kEffects)
        if (const Bonus bonus = Bonus::Of(effect))
            stat.attack_damage_per += bonus.Share() * float(PlayerDataManager::GetWeaponProficiency(weaponClass).level);
}

void AddByWeaponGrade(Stat& stat, int grade) {
    // The grades build on each other: 4 and above gets this block and the one below, 3 only the
    // one below, and 2 or less nothing.
    if (grade >= kGradeS) {
        stat.hp_recover_rate_per += Share(Relic::FineWeaponRecoveryPercent);
        stat.hp_per += Share(Relic::FineWeaponHealthPercent);
    }
    if (grade < kGradeA) return;
    stat.hp_recover_rate_per += Share(Relic::GoodWeaponRecoveryPercent);
    stat.hp_per += Share(Relic::GoodWeaponHealthPercent);
    stat.attack_damage_per += Share(Relic::GoodWeaponAttackPercent);
    stat.attack_damage += Whole(Relic::GoodWeaponAttack);
    stat.hp += Whole(Relic::GoodWeaponHealth);
    stat.hp_recover_rate += float(Whole(Relic::GoodWeaponRecovery));
}

void AddByWeaponLevel(Stat& stat, float level) {
    stat.attack_damage_per += Share(Relic::AttackPerWeaponLevel) * level;
    stat.attack_speed += Sum(Relic::AttackSpeedPerWeaponLevel) * level;
    // The product is cut, not the effect: 0.4 per level at level 6 gives 2.4 and so 2, where
    // cutting 0.4 first would give nothing.
    stat.skill_damage += std::trunc(Sum(Relic::SkillDamagePerWeaponLevel) * level);
}

void AddByRelicCount(Stat& stat, float count) {
    stat.attack_damage_per += Share(Relic::AttackPerRelic) * count;
    stat.hp_per += Share(Relic::HealthPerRelic) * count;
    stat.hp_recover_rate_per += Share(Relic::RecoveryPerRelic) * count;
    stat.attack_speed += Sum(Relic::AttackSpeedPerRelic) * count;
    stat.critical_rate += Sum(Relic::CriticalRatePerRelic) * count;
    stat.critical_power += Sum(Relic::CriticalDamagePerRelic) * count;
    stat.skill_damage += std::trunc(Sum(Relic::SkillDamagePerRelic) * count);
    // One effect feeds both attack and defense. For attack it comes on top of AttackPerRelic: with
    // 10 relics, shares of 0.02 and 0.03 add 0.5 together.
    stat.attack_damage_per += Share(Relic::AttackAndDefensePerRelic) * count;
    stat.defense_per += Share(Relic::AttackAndDefensePerRelic) * count;
}

void AddPlainBonuses(Stat& stat) {
    stat.skill_cooltime_reduce += Sum(Relic::SkillHaste);
    stat.critical_rate += Sum(Relic::CriticalRate);
    stat.hp_recover_rate_per += Share(Relic::RecoveryPercent);
    stat.hp_per += Share(Relic::HealthPercent);
    stat.attack_damage_per += Share(Relic::AttackPercent);
    stat.attack_speed += Sum(Relic::AttackSpeed);
    stat.hp_recover_rate += float(Whole(Relic::Recovery));
    stat.hp += Whole(Relic::Health);
    stat.attack_damage += Whole(Relic::Attack);
    // Each effect is cut by itself before the sum: 1.6 and 1.6 give 2, not 3.
    stat.defense += Whole(Relic::Defense) + Whole(Relic::SpareDefense);
    stat.critical_power += float(Whole(Relic::CriticalDamage));
    stat.skill_damage += float(Whole(Relic::SkillDamage));
}

}  // namespace

void RelicStatSystem::UpdateValue() {
    // The whole value is replaced, so repeated updates do not pile up.
    value = GetValue(-1);
    StatSystem::UpdateValue();
}

Stat RelicStatSystem::GetValue(int weaponIndex) const {
    Stat stat;
    AddTrainingBonuses(stat);
    AddByProficiency(stat);
    // The slot matters only for the weapon's grade and level; the other helpers give the same for
    // any slot.
    AddByWeaponGrade(stat, Utils::GetEqWeaponGrade(weaponIndex));
    AddByWeaponLevel(stat, float(Utils::GetEqWeaponLevel(weaponIndex)));
    AddByRelicCount(stat, float(Utils::GetRelicCnt()));
    AddPlainBonuses(stat);
    // This must follow all the helpers, since it scales the full attack share: 0.5 with a
    // multiplier of 2 becomes 1.0. A multiplier of 0 means that there is none, and is skipped so
    // as not to erase the share.
    if (const float multiplier = Bonus::Cached().relic_attack_damage_per_multiplier; multiplier > 0)
        stat.attack_damage_per *= multiplier;
    return stat;
}
