/*
 * Shows the lines of the selected piece, locks them one by one and rolls the rest. A click on the
 * roll button goes either straight to ChangeStat or first through the caution panel. Each change
 * to the piece is followed by UpdateView, which reads the piece again. The save waits for the done
 * button and happens only if a roll succeeded.
 */
#include "equipment/transcendence/PopupTranscendence.h"

#include "data/GameHost.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "equipment/inventory/EquipmentWidgets.h"
#include "equipment/model/Transcendence.h"
#include "equipment/transcendence/SlotTranscendence.h"
#include "equipment/transcendence/TranscendenceStatRateUI.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/PopInPanel.h"

COMPONENT(PopupTranscendence)

void PopupTranscendence::Created() {
    for (size_t line = 0; line < lines.size(); line++)
        lines[line]->lockButton->onClick += [this, line] { OnClickLock(line); };
    rollButton->OnEventSubCurrency += [this](CurrencyButton&) { OnClickChangeStat(); };
    doneButton->onClick += [this] { OnClickChangeEnd(); };
    ratesButton->onClick += [this] { rates->Open(); };
    keepButton->onClick += [this] { caution->Close(); };
    ignoreCautionButton->onClick += [this] { OnClickIgnoreCaution(); };
}

void PopupTranscendence::OnOpened() {
    // Cleared on each opening, so that a roll of an earlier visit does not cause a save in this
    // one.
    isChangeStat = false;
    EquipmentGrowthWindow::OnOpened();
}

void PopupTranscendence::UpdateView() {
    selectedEquipmentSlot->SetItem(SelectedItem);
    ShowItemName(*itemName, SelectedItem);
    for (size_t line = 0; line < lines.size(); line++) lines[line]->Show(*SelectedItem, line);
    // With no line left to roll the button is disabled, so a lock can switch it off and an unlock
    // can bring it back.
    const bool allLocked = Equipment::LinesToRoll(*SelectedItem).empty();
    rollButton->UpdateButton(Equipment::RollCost(*SelectedItem),
                             allLocked ? CommonButton::State::Disabled : CommonButton::State::None);
}

void PopupTranscendence::OnClickLock(size_t line) {
    Equipment::ToggleLineLock(*SelectedItem, line);
    UpdateView();
}

// When the caution opens, nothing is rolled yet. The keep button just closes the panel, and the
// ignore button closes it and rolls.
void PopupTranscendence::OnClickChangeStat() {
    if (Equipment::IsStatCaution(*SelectedItem)) caution->Open();
    else ChangeStat();
}

void PopupTranscendence::OnClickIgnoreCaution() {
    caution->Close();
    ChangeStat();
}

void PopupTranscendence::ChangeStat() {
    // A failed roll ends here, with no effect, no sound and no reason to save.
    if (!Equipment::ChangeStat(*SelectedItem)) return;
    isChangeStat = true;
    UpdateView();
    // The lines are drawn with their new stats before the effects start, and each effect takes the
    // grade that its line has now, after the roll. The bound check skips a line that has no slot
    // in the window.
    for (const size_t line : Equipment::LinesToRoll(*SelectedItem))
        if (line < lines.size()) lines[line]->ShowEffect(Equipment::RowOfLine(*SelectedItem, line)->grade);
    PlayEffect();
    ZTSound::PlaySound("sfx_change_stat");
}

void PopupTranscendence::OnClickChangeEnd() {
    // std::exchange reads the flag and clears it in one step, so a second click without another
    // roll does not save again.
    if (std::exchange(isChangeStat, false)) GameHost::ForceSaveUserData();
    Close();
}
