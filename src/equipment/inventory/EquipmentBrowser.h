// A grid of equipment, the chosen piece with what wearing it would change and all that can be done to it: the template
// equipment/Browser. It equips the hero, or, when its grid has a `TargetPresetId`, the weapon of that preset.
#pragma once

#include "equipment/inventory/EquipmentInventoryModel.h"
#include "ui/stack/PopupType.h"

class CommonButton;
class EquipmentInfoUI;
class StatUISet;

class EquipmentBrowser : public Component {
public:
    void SetFilter(Equipment::Filter filter);
    void Select(Equipment::Item item);
    const Equipment::Item& SelectedItem() const { return equipmentInventoryModel->LastSelectedItem; }
    void SetReload() { reload = true; }  // the next UpdateView arranges the grid anew
    void UpdateView();

    int weaponSlot = 0;  // into which a weapon goes, and which the hero's stats take as in hand
    ControlNotice<> OnUpdated;
    EquipmentInventoryModel* equipmentInventoryModel{};

private:
    void Created() override;
    void Shown() override { SetReload(); }

    int PresetId() const { return equipmentInventoryModel->TargetPresetId; }
    bool IsSelectedWorn() const;
    void ReloadAndUpdateView();
    void UpdateHeroStatView();
    void UpdateEquipmentStatView();
    void UpdateButtons();

    void OnClickEquip();
    bool ToggleOnHero();
    bool ToggleInPreset();
    void OnClickGradeUp();
    void OnClickAutoUpgrade();
    void OpenGrowthWindow(PopupType type);

    StatUISet *heroStatUISet{}, *equipmentStatUISet{}, *changedStatUISet{};
    EquipmentItemSlot* selectedItemPreviewSlot{};
    Text *itemNameText{}, *itemGradeText{}, *itemCountText{};
    Node *chosenPiece{}, *nothingSelected{}, *nothingChanges{};
    CommonButton *equipButton{}, *levelupButton{};
    Button *gradeupButton{}, *transcendenceButton{}, *transcendenceStatButton{}, *sellButton{}, *autoUpgradeButton{};
    EquipmentInfoUI* sssCaution{};
    SCENE(Component, equipmentInventoryModel, heroStatUISet, equipmentStatUISet, changedStatUISet,
          selectedItemPreviewSlot, itemNameText, itemGradeText, itemCountText, chosenPiece, nothingSelected,
          nothingChanges, equipButton, levelupButton, gradeupButton, transcendenceButton, transcendenceStatButton,
          sellButton, autoUpgradeButton, sssCaution)

    bool reload = true;
};
