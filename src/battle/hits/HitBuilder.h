// Puts a hit together, step by step. The sources are runes, costume skills, relics or masteries, in percent.
//
//     const HitPtr hit =
//     HitBuilder(hero).As(eSkillType::Skill_2).Bosses(RuneEffect::BladeFlurryBosses).KnockBack(0.2f);
#pragma once

#include "battle/hits/HitInfo.h"
#include "rules/BonusTotals.h"

class HitBuilder {
public:
    explicit HitBuilder(Entity& attacker);                          // a fresh one of its skills
    explicit HitBuilder(HitPtr record) : hit(std::move(record)) {}  // goes on with this very record
    static HitBuilder CopyOf(const HitInfo& record) { return HitBuilder(std::make_shared<HitInfo>(record.Copy())); }

    operator HitPtr() const { return hit; }
    HitInfo* operator->() const { return hit.get(); }

    // ---- Damage
    HitBuilder& Times(float factor);
    HitBuilder& Afresh();                         // back to what its attacker deals now
    HitBuilder& Power(eSkillType skill);          // times the skill's percent at its level
    HitBuilder& SecondPower(eSkillType variant);  // the same by the two values of a card variant's row
    HitBuilder& Credit(eSkillType skill);         // to a card variant, whose titles then count; else to none
    HitBuilder& As(eSkillType skill) { return Power(skill).Credit(skill); }

    // ---- Extra damage
    HitBuilder& Monsters(auto... sources) { return Add(hit->_monsterDamagePer, ShareOf(sources...)); }
    HitBuilder& Bosses(auto... sources) { return Add(hit->_bossDamagePer, ShareOf(sources...)); }
    HitBuilder& AgainstHeld(auto... sources) { return Add(hit->_moveNotDamage, ShareOf(sources...)); }
    HitBuilder& AgainstFrozen(auto... sources) { return Add(hit->_frostDamage, ShareOf(sources...)); }
    HitBuilder& AgainstBurning(auto... sources) { return Add(hit->_fireDamage, ShareOf(sources...)); }
    HitBuilder& AgainstPoisoned(RuneEffect rune);  // from as many stacks as its first number says, by its second
    HitBuilder& CriticalRate(auto... sources) { return Add(hit->_criticalPer, ValueOf(sources...)); }
    HitBuilder& CriticalDamage(auto... sources) { return Add(hit->_criticalDamagePer, ShareOf(sources...)); }
    HitBuilder& FinalDamage(SkinSkill multiplier);  // not in percent

    // ---- Side effects and look
    HitBuilder& KnockBack(float distance);
    HitBuilder& Inflict(eCCType kind, int count, HitPtr eachTick = nullptr);
    HitBuilder& Numbers(Color color, int fontSize = 0);

private:
    HitBuilder& Add(float& field, float amount);

    HitPtr hit;
};
