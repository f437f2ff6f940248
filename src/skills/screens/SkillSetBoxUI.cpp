/*
 * Fills the widgets of the skills tab that concern a weapon class: its box with four skills and
 * the proficiency gauge, and the panel that lists the proficiency's rewards. All of it is read
 * from the player's record at each call, and nothing here changes that record. The class and a
 * position or level give the skill's id, which in turn leads to the name, the picture and the red
 * dot.
 */
#include "skills/screens/SkillSetBoxUI.h"

#include <algorithm>

#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/NotificationSystem.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "equipment/model/EquipmentRecords.h"
#include "skills/caster/SwapButton.h"
#include "skills/model/SkillRecords.h"
#include "skills/screens/SkillSlot.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(SkillSetBoxUI)
COMPONENT(ProficiencyDescUI)
COMPONENT(ProficiencyInfoBox)

using Player = PlayerDataManager;

static std::string ProficiencyName(eWeaponClass weaponClass) {
    return ToLocalizedString(Format("weapon_proficiency_{0}", int(weaponClass)));
}

void SkillSetBoxUI::UpdateBox(eWeaponClass weaponClass) {
    bindedWeaponClass = weaponClass;
    // Positions count from 1, so class 2 at position 3 gives 4 * (2 - 1) + 3 = 7.
    for (int position = 1; SkillSlot * slot : skillSlots) {
        const int id = Skill::IdOf(weaponClass, position++);
        const Notification* dot = GameHost::GetNotification(Format("hero/skill/{0}", id));
        slot->SetSlot(Player::GetSkill(id));
        // The notification may not exist, and the slot then shows no dot.
        slot->SetNotification(dot && dot->Value());
    }

    const WeaponProficiency& proficiency = Player::GetWeaponProficiency(weaponClass);
    const bool atMost = proficiency.level >= WeaponProficiency::MaxLevel();
    weaponText->text = ProficiencyName(weaponClass);
    weaponProficiencyLevel->text = Format(atMost ? "Lv.{0} <color=#f9f871>(MAX)</color>" : "Lv.{0}", proficiency.level);
    weaponProficiencyBonus->text = WeaponProficiency::GetWeaponProficiencyBonus(weaponClass, proficiency.level);
    // Levels without a bonus yield an empty text, and its node is hidden with it.
    weaponProficiencyBonus->node->SetActive(!weaponProficiencyBonus->text.empty());
    gauge->node->SetActive(!atMost);
    // Experience counts within the level, so 30 of a needed 120 fills a quarter. At the highest
    // level the gauge is hidden, whatever its value.
    gauge->SetValue(std::clamp(proficiency.Proportion(), 0.f, 1.f));
    swapElement->SetWeapon(weaponClass);

    // The icons follow the order of the two weapons. An empty hand lights none, and each weapon is
    // compared by itself.
    for (size_t i = 0; const auto& weapon : {Player::Weapon1(), Player::Weapon2()})
        equipIndexIcon.at(i++)->SetActive(weapon && weapon->weaponClass == weaponClass);
}

void ProficiencyDescUI::SetDescData(eWeaponClass weaponClass, int rowLevel) {
    const bool reached = Player::GetWeaponProficiency(weaponClass).level >= rowLevel;
    // The first four levels each teach the skill at the position of the same number, so the row
    // for level 2 of class 3 shows skill 10. Rows above that show a stat bonus instead.
    const bool teaches = rowLevel <= Skill::kOfClass;
    level->text = "Lv." + NumberText(rowLevel);
    level->color = reached ? levelColor : unreachedColor;
    desc->color = reached ? descColor : unreachedColor;
    icon->node->SetActive(teaches);
    if (teaches) {
        const int id = Skill::IdOf(weaponClass, rowLevel);
        icon->sprite = GameResourceManager::GetSkillIcon(id);
        desc->text = Format("{0} {1}", ToLocalizedString(Format("skill_{0}", id)), ToLocalizedString("unlock"));
    } else {
        desc->text = WeaponProficiency::GetWeaponProficiencyBonus(weaponClass, rowLevel);
    }
}

void ProficiencyInfoBox::Show(eWeaponClass weaponClass) {
    // The list must stay in ascending order for the search below, and the panel needs a row widget
    // for each of its nine levels.
    static constexpr std::array levels = {2, 3, 4, 5, 10, 15, 20, 25, 30};
    // Counts the rows reached, and the last of them is highlighted. Level 12 has reached 2, 3, 4,
    // 5 and 10, so the fifth row is marked; level 1 has reached none and marks nothing.
    const auto reachedRows =
        size_t(std::ranges::upper_bound(levels, Player::GetWeaponProficiency(weaponClass).level) - levels.begin());
    infoBoxTitle->text = ProficiencyName(weaponClass);
    for (size_t i = 0; i < levels.size(); i++) {
        proficiencyDescUIs.at(i)->SetDescData(weaponClass, levels[i]);
        proficiencyDescUIs.at(i)->highlight->SetActive(i + 1 == reachedRows);
    }
    Open();
}
