#include "battle/hits/HitBuilder.h"

#include "battle/hits/Amounts.h"
#include "battle/units/Entity.h"
#include "rules/SkillFormulas.h"
#include "skills/model/Variants.h"

HitBuilder::HitBuilder(Entity& attacker) : hit(attacker.GetHitInfo(false, false)) {}

HitBuilder& HitBuilder::Add(float& field, float amount) {
    field += amount;
    return *this;
}

HitBuilder& HitBuilder::Times(float factor) {
    if (factor != 1) hit->_damage = Product(hit->_damage, factor);
    return *this;
}

HitBuilder& HitBuilder::Afresh() {
    if (hit->_entity) hit->_damage = hit->_entity->GetDamage(false);
    return *this;
}

static int BaseId(eSkillType skill) { return int(skill) % Utils::kCardVariantOffset + 1; }

HitBuilder& HitBuilder::Power(eSkillType skill) {
    hit->_power = BaseId(skill);
    return Times(Utils::GetSkillDamagePer(int(skill), -1, -1, false));
}

HitBuilder& HitBuilder::SecondPower(eSkillType variant) {
    const SkillSpecData& row = RowOf(variant);
    hit->_power = BaseId(variant);
    return Times(Utils::GetSkillDamagePer(int(variant), row.value_1, row.value_2, false));
}

HitBuilder& HitBuilder::Credit(eSkillType skill) {
    hit->_skillId = IsCardVariant(skill) ? int(skill) + 1 : 0;
    return *this;
}

HitBuilder& HitBuilder::AgainstPoisoned(RuneEffect rune) {
    if (const Bonus bonus = Bonus::Of(rune))
        hit->_poisonInfo = {._addDamageNeedCnt = bonus.Whole(), ._addDamagePer = 1 + bonus.Second().Share()};
    return *this;
}

HitBuilder& HitBuilder::FinalDamage(SkinSkill multiplier) {
    return Add(hit->_finalDamagePer, Owns(multiplier) ? ValueOf(multiplier) - 1 : 0);
}

HitBuilder& HitBuilder::KnockBack(float distance) {
    hit->_knockBackValue = distance;
    return *this;
}

HitBuilder& HitBuilder::Inflict(eCCType kind, int count, HitPtr eachTick) {
    hit->_ccData.push_back({kind, count, std::move(eachTick)});
    return *this;
}

HitBuilder& HitBuilder::Numbers(Color color, int fontSize) {
    hit->_fontColor = color;
    hit->_fontSize = fontSize;
    return *this;
}
