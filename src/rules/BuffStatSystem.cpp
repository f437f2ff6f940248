/*
 * Turns the timed buffs of the hero on the field into a block of stats. Each update builds that
 * block anew, so a buff that has ended leaves nothing behind, and without a hero it is Stat::zero.
 */
#include "rules/BuffStatSystem.h"

#include "rules/Bonus.h"
#include "rules/HeroOnField.h"

namespace {

constexpr struct {
    eCCType kind;
    float Stat::*stat;
    float amount;
} kGimmicks[] = {
    {eCCType::GimmickAtk, &Stat::attack_damage_per, 1},       {eCCType::GimmickAtkSpd, &Stat::attack_speed, 50},
    {eCCType::GimmickCool, &Stat::skill_cooltime_reduce, 50}, {eCCType::GimmickCriPer, &Stat::critical_rate, 20},
    {eCCType::GimmickSkillDmg, &Stat::skill_damage, 30},
};

Stat BuffsOf(const HeroOnField& hero) {
    const BuffSums buffs = hero.Buffs();
    Stat stat;
    // The cached figure is in percent, the two sums beside it are shares: 5 percent with 4 buffs
    // gives 0.2.
    stat.attack_damage_per = Bonus::Cached().buff_cnt_damage_per * 0.01f * float(buffs.buffCnt) +
                             buffs.damagePerNesting + buffs.damagePerBuff;
    // Here a share becomes percent: 0.3 is stored as 30.
    stat.attack_speed = buffs.atkSpeedNesting * 100;
    for (const auto& gimmick : kGimmicks)
        if (hero.Carries(gimmick.kind)) stat.*gimmick.stat += gimmick.amount;
    return stat;
}

}  // namespace

void BuffStatSystem::UpdateValue() {
    value = HeroOnField::current ? BuffsOf(*HeroOnField::current) : Stat::zero;
    StatSystem::UpdateValue();
}
