/*
 * Shows a switch for each skill of the worn weapons and one for swapping between them. Opening
 * fills the widgets from the worn weapons and the stored choices; after that each switch writes
 * its choice through AutoPlay, and closing flushes the preferences. The handlers use the slots and
 * classes bound by the last refresh.
 */
#include "settings/PopupAutoSetting.h"

#include <algorithm>

#include "data/AutoPlay.h"
#include "data/player/PlayerDataManager.h"
#include "engine/io/Storage.h"
#include "engine/scene/Template.h"
#include "equipment/model/EquipmentRecords.h"
#include "skills/caster/SwapButton.h"
#include "skills/model/SkillRecords.h"
#include "skills/screens/SkillSlot.h"
#include "ui/widgets/SliderToggle.h"

COMPONENT(PopupAutoSetting)

using Player = PlayerDataManager;

static constexpr size_t kSkillsOfWeapon = 4;

void PopupAutoSetting::Created() {
    for (size_t i = 0; i < toggleList.size(); i++) {
        SliderToggle* toggle = toggleList[i];
        toggle->OnSetToggle += [this, i](bool on) { OnSetToggleSkill(i, on); };
        // A tap on the skill's picture works like one on its switch.
        skillThumImageList.at(i)->OnSlotClicked += [toggle](SkillSlot&) { toggle->OnClickToggle(); };
    }
    autoSwapToggle->OnSetToggle += [this](bool on) { OnSetToggleAutoSwap(on); };
}

void PopupAutoSetting::OnOpened() {
    PopupModel::OnOpened();
    RefreshSkillThumUI();
}

void PopupAutoSetting::OnClosed() {
    Preferences().Flush();
    PopupModel::OnClosed();
}

void PopupAutoSetting::RefreshSkillThumUI() {
    const std::array worn{Player::Weapon1(), Player::Weapon2()};
    for (size_t i = 0; i < worn.size(); i++) {
        carried[i] = worn[i] ? worn[i]->weaponClass : eWeaponClass::None;
        weaponRows.at(i)->SetActive(bool(worn[i]));
        if (!worn[i]) continue;
        weapons.at(i)->SetWeapon(carried[i]);
        const std::vector<Skill*> skills = Player::GetActiveSkillList(carried[i]);
        for (size_t skill = 0; skill < kSkillsOfWeapon; skill++) {
            // The lists run through all skills of the first weapon, then the second: weapon 1,
            // skill 2 is at 1 * 4 + 2 = 6.
            const size_t place = i * kSkillsOfWeapon + skill;
            skillThumImageList.at(place)->SetSlot(skills.at(skill));
            // Set without notice, so that showing a stored choice does not write it again.
            toggleList.at(place)->SetValueWithoutNotify(AutoPlay::Allows(AutoPlay::SkillKey(skills[skill]->id)));
        }
    }
    swapRow->SetActive(worn[0] && worn[1]);
    // Shown as on only when both classes allow it. If just one does, it shows off, and switching
    // it on allows both.
    autoSwapToggle->SetValueWithoutNotify(std::ranges::all_of(
        carried, [](eWeaponClass weapon) { return AutoPlay::Allows(AutoPlay::SwapKey(int(weapon))); }));
}

void PopupAutoSetting::OnSetToggleSkill(size_t toggle, bool on) {
    AutoPlay::Allow(AutoPlay::SkillKey(skillThumImageList.at(toggle)->BindedData->id), on);
}

void PopupAutoSetting::OnSetToggleAutoSwap(bool on) {
    for (const eWeaponClass weapon : carried) AutoPlay::Allow(AutoPlay::SwapKey(int(weapon)), on);
}
