#include "rules/Bonus.h"

#include "cards/model/CardSpecs.h"
#include "data/spec/SkillType.h"
#include "data/spec/SpecDataManager.h"

// The four skills of a class take two, four, six and eight cards of its synergy.
bool Bonus::HasCardVariant(int skillType) {
    if (skillType < 0 || skillType >= 2 * Utils::kCardVariantOffset) return false;
    const auto synergy = eSynergy(Utils::GetSkillToWeaponType(skillType));
    return BonusSource::current->SynergyCount(synergy) >= 2 * (skillType % 4 + 1);
}

Bonus Bonus::CardArea(eSynergy area) {
    constexpr int kFirstAreaRow = 17;  // of the synergy rows: each area has one for two cards, and one for four
    if (area < eSynergy::area_2 || area > eSynergy::area_7) return {};
    const int cards = BonusSource::current->SynergyCount(area);
    if (cards < 2) return {};
    const int id = kFirstAreaRow + 2 * (int(area) - int(eSynergy::area_2)) + (cards < 4 ? 0 : 1);
    const MonsterCardOptionSpecData* row = SpecDataManager::GetMonsterCardSynergySpecData(id);
    if (!row) return {};
    Bonus bonus{true};
    Parse(row->val_4, bonus.value);
    if (area == eSynergy::area_3) Parse(row->val_5, bonus.value2);
    return bonus;
}
