// The panels of the skills tab, and the runes.
#include "Windows.h"
#include "data/player/PlayerDataManager.h"
#include "skills/model/SkillRecords.h"
#include "skills/screens/PopupRune.h"

namespace {

Skill& Grown(int id, int level) {
    Skill& skill = *PlayerDataManager::GetSkill(id);
    while (skill.level < level && skill.TryLevelUpSkill()) skill.TryEquipRune(skill.runes.front());
    return skill;
}

View Panel(std::string name, std::string control, int level) {
    const auto open = [=] {
        Grown(1, level);
        PlayerDataManager::GetWeaponProficiency(eWeaponClass::Greatsword).level = 2 * level;
        Script::Run("open Hero\nrun 1\ntap tabSkill\nrun 1\ntap " + control);
    };
    return {std::move(name), open, View::kAdvancedRecord};
}

const Views views{
    {"Rune", [] { PopupRune::OpenFor(Grown(3, 20)); }}, Panel("Skill_Panel", "skillSlots 1", 12),
    Panel("Skill_Locked", "skillSlots 5", 12),          Panel("Skill_NeedsCard", "skillSlots 1", 50),
    Panel("Skill_Proficiency", "buttonInfo 1", 6),
};

}  // namespace
