// Rolls the lines of an SSS piece for fate dice.
#pragma once

#include "equipment/forge/EquipmentGrowthWindow.h"

class CurrencyButton;
class EquipmentItemSlot;
class PopInPanel;
class SlotTranscendence;
class TranscendenceStatRateUI;

class PopupTranscendence : public EquipmentGrowthWindow {
    void Created() override;
    void OnOpened() override;
    // Redraws everything from SelectedItem, so a handler that changes the piece has to call it
    // afterwards.
    void UpdateView() override;

    void OnClickLock(size_t line);
    void OnClickChangeStat();
    void OnClickIgnoreCaution();
    // Rolls without asking, so a caller has to deal with the caution first.
    void ChangeStat();
    void OnClickChangeEnd();

    EquipmentItemSlot* selectedEquipmentSlot{};
    Text* itemName{};
    // The index is the line's number in the piece. Locks and effects find their slot by it, so the
    // order matters.
    std::vector<SlotTranscendence*> lines;
    CurrencyButton* rollButton{};
    Button *doneButton{}, *ratesButton{}, *keepButton{}, *ignoreCautionButton{};
    TranscendenceStatRateUI* rates{};
    PopInPanel* caution{};
    SCENE(EquipmentGrowthWindow, selectedEquipmentSlot, itemName, lines, rollButton, doneButton, ratesButton,
          keepButton, ignoreCautionButton, rates, caution)

    bool isChangeStat = false;  // there was a roll since the opening
};
