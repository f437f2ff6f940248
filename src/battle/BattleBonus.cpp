/*
 * Turns a card's row or a relic into a bonus, and gives an empty one where its condition fails.
 */
#include "battle/BattleBonus.h"

#include "engine/Text.h"
#include "rules/SkillFormulas.h"

Bonus CardArea(eSynergy area) {
    const MonsterCardOptionSpecData* row = Bonus::CardArea(area);
    if (!row) return {};
    Bonus bonus{true};
    Parse(row->val_4, bonus.value);
    // For the other areas `value2` keeps its default.
    if (area == eSynergy::area_3) Parse(row->val_5, bonus.value2);
    return bonus;
}

Bonus RelicOfFineWeapon(int effect) {
    const Bonus relic = Bonus::Relic(effect);
    return relic && Utils::GetEqWeaponGrade(-1) >= 4 ? relic : Bonus();
}
