/*
 * Shows one pet in the panel and turns its buttons into actions. Show keeps the pet as BindedData,
 * fills the widgets and picks the buttons that fit its state. The upgrade button hands that same
 * pet to the upgrade popup, while equipping and unequipping are only announced through notices.
 */
#include "pets/screens/PopupPetDetail.h"

#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "pets/model/PetTexts.h"
#include "pets/screens/PetAbilities.h"
#include "pets/screens/PetSlot.h"
#include "pets/screens/PopupPetUpgrade.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(PopupPetDetail)

void PopupPetDetail::Created() {
    PopInPanel::Created();
    buttonEquip->onClick += [this] { OnClickEquipPet(); };
    buttonEquipped->onClick += [this] { OnClickUnEquipPet(); };
    buttonUpgrade->onClick += [this] { OnClickUpgrade(); };
}

void PopupPetDetail::Show(std::shared_ptr<Pet> pet, int presetId) {
    BindedData = pet;
    petIcon->SetData(pet);
    petNameText->text = pet->Name();
    placeIcon->sprite = GameResourceManager::GetRegionIcon(pet->Area());
    placeName->text = pet->petSpec() ? Pets::RegionName(pet->Area()) : "";
    abilities->Show(*pet);

    const bool equipped = PlayerDataManager::IsEquippedPet(*pet, presetId);
    buttonEquip->node->SetActive(!equipped);
    buttonEquipped->node->SetActive(equipped);
    maxGrade->SetActive(pet->IsMaxGrade());
    buttonUpgrade->node->SetActive(!pet->IsMaxGrade());
    // Show also serves to refresh a panel that is already open, so it opens the panel only when it
    // is closed.
    if (!IsOpen()) Open();
}

void PopupPetDetail::OnClickUpgrade() {
    PopupManager::GetPopup<PopupPetUpgrade>(PopupType::PetUpgrade)->SetData(BindedData);
    PopupManager::Open(PopupType::PetUpgrade);
}
