// Merges like pieces into one: for its next grade or, at SSS, for its next star.
#pragma once

#include "equipment/forge/EquipmentGrowthWindow.h"

class CommonButton;
class EquipmentInfoUI;
class EquipmentItemSlot;

class PopupEquipmentGradeUp : public EquipmentGrowthWindow {
public:
    bool MayClose() const override;

private:
    void Created() override;
    void OnClosed() override;
    void UpdateView() override;
    void ShowMaterials();
    void ShowMaterialStacks();

    void OnClickMerge();
    void AskBeforeMerge();
    void Merge();
    void PlayMerge();
    void EndMerge();
    void SetLocked(bool locked);

    EquipmentItemSlot *selectedEquipmentSlot{}, *expectedResultSlot{};
    std::vector<EquipmentItemSlot*> materialSlots;  // three: a kind of equipment has no more series
    StatUISet* equipmentStatUISet{};
    Text *title{}, *itemName{}, *currentGrade{}, *nextGrade{}, *currentMaxLevel{}, *nextMaxLevel{};
    Text *materialCountText{}, *materialHint{};
    CommonButton* mergeButton{};
    EquipmentInfoUI* sssCaution{};
    SCENE(EquipmentGrowthWindow, selectedEquipmentSlot, expectedResultSlot, materialSlots, equipmentStatUISet, title,
          itemName, currentGrade, nextGrade, currentMaxLevel, nextMaxLevel, materialCountText, materialHint,
          mergeButton, sssCaution)

    Equipment::Items materials;  // those shown, and no others, are consumed
    bool Locked = false;         // while the effect plays, the window neither acts nor closes
};
