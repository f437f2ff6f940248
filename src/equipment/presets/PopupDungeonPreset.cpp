/*
 * Shows the preset of one weapon class's dungeon in tabs. SetWeaponClass turns the class into a
 * preset id, and each change of tab runs UpdateView, which passes that id to the visible view.
 * EquipmentView derives the class from the id again and sets up its browser for it. The class must
 * be set before the first update, as title, icon and views depend on it.
 */
#include "equipment/presets/PopupDungeonPreset.h"

#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "equipment/inventory/EquipmentBrowser.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupDungeonPreset)
COMPONENT(EquipmentView)

void PopupDungeonPreset::Created() {
    selectGroup->OnEventChangeIndex += [this] { UpdateView(); };
}

void PopupDungeonPreset::SetWeaponClass(eWeaponClass weaponClass) {
    _weaponClass = weaponClass;
    // None and End have no preset, so for them the previous id stays.
    if (weaponClass > eWeaponClass::None && weaponClass < eWeaponClass::End)
        SetPresetGroupId(Equipment::DungeonPresetOf(weaponClass));
}

void PopupDungeonPreset::SetPresetGroupId(int presetId) { _presetGroupId = presetId; }

void PopupDungeonPreset::OnOpened() {
    PlayerDataManager::UpdateEquippedAllPetPreset();
    PopupModel::OnOpened();
    selectGroup->ForceMove(1);
}

void PopupDungeonPreset::UpdateView() {
    title->text = ToLocalizedString(Format("dungeon_preset_title_{0}", int(_weaponClass)));
    ShowOnly(topIcons, int(_weaponClass) - 1);
    // Tabs count from 1 and views from 0, so tab 1 shows views[0]. An index outside the list makes
    // at() throw.
    PresetView* shown = views.at(size_t(selectGroup->CurrentSelectedTabIndex - 1));
    for (PresetView* view : views) view->node->SetActive(view == shown);
    shown->UpdateView(_presetGroupId);
}

void EquipmentView::UpdateView(int presetId) {
    const eWeaponClass weaponClass = Equipment::WeaponClassOfPreset(presetId);
    // The target preset, the filter and the selection are set first, so that the browser's update
    // sees all three.
    browser->equipmentInventoryModel->TargetPresetId = presetId;
    browser->SetFilter({eEquipType::Weapon, weaponClass});
    browser->Select(Equipment::WornWeapon(weaponClass));
    browser->UpdateView();
}
