// The first view of the pets' window: the two slots, the held cages, and the offer of the second slot.
#pragma once

#include "engine/canvas/Widgets.h"
#include "pets/model/Purification.h"

class CurrencyBox;
class PetBox;
class PetBoxDetail;
class PopInPanel;
class PurificationSlotModel;

class PurificationView : public Component {
public:
    void UpdateView();

    void Created() override;

private:
    void ShowHeldCages();
    void OnClickBox(Purification::Cage cage);
    void RefreshSlotPrice();
    void OnClickBuySlot();

    std::vector<PurificationSlotModel*> purificationSlotModels;
    PetBox* petBoxes{};  // the others are its clones
    Node* showOnEmpty{};
    PetBoxDetail* petBoxDetail{};
    PopInPanel* purchaseSlotPopup{};
    CurrencyBox* slotPrice{};
    Button* purchaseSlotButton{};
    SCENE(Component, purificationSlotModels, petBoxes, showOnEmpty, petBoxDetail, purchaseSlotPopup, slotPrice,
          purchaseSlotButton)
};
