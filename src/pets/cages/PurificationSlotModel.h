// One purification slot: locked, free, counting down or ready. The template pets/PurificationSlot.
#pragma once

#include "engine/canvas/Widgets.h"
#include "pets/model/Purification.h"

class CurrencyButton;
class PetBox;
class PetBoxFacts;
class PopInPanel;

class PurificationSlotModel : public Component {
public:
    void UpdateView();

    // Raised by a click on a locked slot. The slot sells nothing itself; PurificationView answers
    // with its popup.
    ControlNotice<> OnClickBuyPurificationSlot;

    void Created() override;
    // A running effect would otherwise still be active when the slot is shown again.
    void Hidden() override { fxOnStart->SetActive(false); }

private:
    Purification::Cage Cage() const;  // empty: the slot is free
    // Takes the cage as non-const because it clears IsNew.
    void ShowCage(PetBoxItem& cage);
    void ShowCountdown(const PetBoxItem& cage);

    void OnClickSlotModel();
    void OnClickAccelerate();
    void OnClickSkip();
    void OpenDetail();

    // Selects the slot in PlayerDataManager and in the lock test, so two slots need different
    // numbers.
    int slotIndex = 1;
    Node *locked{}, *empty{}, *main{}, *fxOnStart{};
    std::vector<Node*> whileUpdate, whileExpire;
    PetBox* petBox{};
    Text *nameText{}, *remainedTime{}, *priceText{}, *acclerateText{};
    Slider* gaugeBar{};
    Button *slotButton{}, *accelerateButton{}, *detailButton{};
    CurrencyButton* skipButton{};
    PopInPanel* detailRoot{};
    PetBoxFacts* facts{};
    SCENE(Component, slotIndex, locked, empty, main, fxOnStart, whileUpdate, whileExpire, petBox, nameText,
          remainedTime, priceText, acclerateText, gaugeBar, slotButton, accelerateButton, detailButton, skipButton,
          detailRoot, facts)
};
