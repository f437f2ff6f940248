#include "skills/model/SkillTexts.h"

#include "cards/model/CardSpecs.h"
#include "data/Localize.h"
#include "data/spec/SkillType.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/Wearing.h"
#include "rules/Bonus.h"
#include "rules/SkillFormulas.h"
#include "skills/model/SkillRecords.h"
#include "skills/model/SkillSpecs.h"

namespace {

const SkillSpecData& RowInForce(const Skill& skill) { return *SpecDataManager::GetSkillSpecData(skill.IdInForce()); }

bool Names(const std::string& form, std::string_view placeholder) { return form.find(placeholder) != form.npos; }

std::string Green(const auto& value) { return Format("<color=#91FF00>{0:,}</color>", value); }

// A skill is cast with a weapon of its own class in hand, and the hero swaps them while its window is open. When he
// wears none of that class, the skill is described with the weapon that one would replace.
int32_t WeaponOf(int32_t skillType) { return Equipment::SlotForWeapon(Utils::GetSkillToWeaponType(skillType)); }

std::string Percent(const SkillSpecData& row, float base, float perLevel, int32_t levelsMore = 0) {
    const int32_t type = row.id - 1;
    const float atLevel = base + float(levelsMore) * perLevel;
    return NumberText(Utils::GetSkillDamagePer(type, atLevel, perLevel, false, WeaponOf(type)) * 100, "N0");
}

}  // namespace

int32_t SkillTexts::BonusLevels() { return Bonus::CardArea(eSynergy::area_7).Whole(); }

std::string SkillTexts::Title(const Skill& skill) {
    const int32_t bonus = BonusLevels();
    return Format(bonus != 0 ? "{0} Lv.{1} +{2}" : "{0} Lv.{1}", skill.Name(), skill.level, bonus);
}

std::string SkillTexts::GetDesc(const Skill& skill) {
    const SkillSpecData& row = RowInForce(skill);
    const std::string form = skill.Desc(), damage = Green(Percent(row, row.damage, row.up_damage));
    if (!Names(form, "{1}") || Names(form, "{2}") || row.value_2 == 0)
        return Format(form, damage, Green(row.value_1), Green(row.value_2));
    // Two values for one placeholder are a second damage and its growth, which only card variants have.
    return skill.HasCardVariant() ? Format(form, damage, Green(Percent(row, row.value_1, row.value_2))) : "";
}

std::string SkillTexts::Damage(const Skill& skill, int32_t levelsMore) {
    const SkillSpecData& row = RowInForce(skill);
    const std::string form = skill.Desc();
    const bool onlySecond = Names(form, "{1}") && !Names(form, "{0}");
    return (onlySecond ? Percent(row, row.value_1, row.value_2, levelsMore)
                       : Percent(row, row.damage, row.up_damage, levelsMore)) +
           "%";
}

std::string SkillTexts::CoolTime(const Skill& skill) {
    return NumberText(Utils::GetSkillCoolTime(skill.id - 1, true, WeaponOf(skill.id - 1)), "##.#") +
           ToLocalizedString("local_second");
}

std::string SkillTexts::UnlockHint(const Skill& skill) {
    if (skill.Position() == 1) return ToLocalizedString("unlock_skill_desc2");
    return Format(ToLocalizedString("unlock_skill_desc"), skill.Position());
}
