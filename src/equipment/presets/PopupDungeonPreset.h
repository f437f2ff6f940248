// Edits the weapon, the cards and the pets that the hero takes into the master dungeon of one weapon class. What he
// wears now stays as it is.
#pragma once

#include "equipment/model/Wearing.h"
#include "equipment/presets/PresetView.h"
#include "ui/stack/PopupModel.h"

class EquipmentBrowser;
class SelectGroup;

class PopupDungeonPreset : public PopupModel {
public:
    void SetWeaponClass(eWeaponClass weaponClass);  // before opening
    void SetPresetGroupId(int presetId);
    void UpdateView();

private:
    void Created() override;
    void OnOpened() override;

    SelectGroup* selectGroup{};
    std::vector<PresetView*> views;  // by tab
    std::vector<Node*> topIcons;     // by weapon class
    Text* title{};
    SCENE(PopupModel, selectGroup, views, topIcons, title)

    eWeaponClass _weaponClass = eWeaponClass::Greatsword;
    int _presetGroupId = Equipment::DungeonPresetOf(eWeaponClass::Greatsword);
};

// Its first tab: the weapons of the preset's class.
class EquipmentView : public PresetView {
public:
    void UpdateView(int presetId) override;

private:
    EquipmentBrowser* browser{};
    SCENE(Component, browser)
};
