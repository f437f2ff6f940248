/*
 * Fills the stat total from zero with the mastery bonuses and runs the base update last, on the
 * finished values. Stats differ in whether they take a bonus as value, Share() or Whole(), so the
 * forms are not interchangeable.
 */
#include "growth/model/MasteryStatSystem.h"

#include "rules/Bonus.h"
#include "rules/Mastery.h"

void MasteryStatSystem::UpdateValue() {
    value = Stat::zero;
    value.attack_damage_per = Bonus::Of(Mastery::Attack).Share();
    value.attack_speed = Bonus::Of(Mastery::AttackSpeed).value;
    value.critical_rate = Bonus::Of(Mastery::CriticalRate).value;
    value.critical_power = Bonus::Of(Mastery::CriticalDamage).value;
    value.defense_per = Bonus::Of(Mastery::Defense).Share();
    value.hp_per = Bonus::Of(Mastery::Health).Share();
    value.skill_damage = float(Bonus::Of(Mastery::SkillDamage).Whole());
    value.skill_cooltime_reduce = Bonus::Of(Mastery::SkillHaste).value;
    StatSystem::UpdateValue();
}
