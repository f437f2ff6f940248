// The panel that tells of the chosen pet, and offers to equip or upgrade it: the template pets/Detail.
#pragma once

#include <memory>

#include "engine/canvas/Widgets.h"
#include "ui/widgets/PopInPanel.h"

class Pet;
class PetAbilities;
class PetSlot;

class PopupPetDetail : public PopInPanel {
public:
    void Show(std::shared_ptr<Pet> pet, int presetId);

    std::shared_ptr<Pet> BindedData;
    ControlNotice<> OnClickEquipPet, OnClickUnEquipPet;

    void Created() override;

private:
    void OnClickUpgrade();

    PetSlot* petIcon{};
    Image* placeIcon{};
    Text *petNameText{}, *placeName{};
    PetAbilities* abilities{};
    Node* maxGrade{};
    Button *buttonEquip{}, *buttonEquipped{}, *buttonUpgrade{};
    SCENE(PopInPanel, petIcon, placeIcon, petNameText, placeName, abilities, maxGrade, buttonEquip, buttonEquipped,
          buttonUpgrade)
};
