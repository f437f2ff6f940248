// Raises a piece level by level for forge scrolls, and resets it for gems.
#pragma once

#include "equipment/forge/EquipmentGrowthWindow.h"

class CurrencyButton;
class EquipmentItemSlot;

class PopupEquipmentLevelup : public EquipmentGrowthWindow {
    void Created() override;
    void UpdateView() override;
    void OnClickLevelUp();
    void OnClickReset();

    EquipmentItemSlot* selectedEquipmentSlot{};
    StatUISet* equipmentStatUISet{};
    Text *itemName{}, *currentLevel{}, *nextLevel{}, *maxLevel{};
    Slider* levelGauge{};
    Node *nextLevelRoot{}, *levelMaxRect{}, *needUpgradeRect{}, *scrollCntRoot{};
    CurrencyButton* buttonLevelUp{};
    Button* buttonResetLevel{};
    SCENE(EquipmentGrowthWindow, selectedEquipmentSlot, equipmentStatUISet, itemName, currentLevel, nextLevel, maxLevel,
          levelGauge, nextLevelRoot, levelMaxRect, needUpgradeRect, scrollCntRoot, buttonLevelUp, buttonResetLevel)
};
