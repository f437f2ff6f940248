/*
 * Ties the inventory, the detail popup and the team's slots to one preset. Clicks in the list open
 * the detail, whose buttons equip or unequip, and each such change ends in UpdateView, which
 * redraws everything. When no open slot is free, the pet is kept in waiting until a slot is
 * clicked or the choice is closed. A waiting pet is what makes a click on a slot equip instead of
 * showing a detail.
 */
#include "pets/screens/PetView.h"

#include "data/Announce.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "equipment/model/EquipmentRecords.h"
#include "pets/model/PetUpgrade.h"
#include "pets/screens/PetInventoryModel.h"
#include "pets/screens/PetModel.h"
#include "pets/screens/PetSlot.h"
#include "pets/screens/PopupPetDetail.h"
#include "ui/widgets/HeroPreview.h"
#include "ui/widgets/PowerTextUI.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PetView)

using Player = PlayerDataManager;

void PetView::Created() {
    const auto refresh = [this] {
        // Upgrades are announced to all listeners, so a view that is hidden or has never shown a
        // preset ignores them.
        if (Active() && _presetId != 0) UpdateView(_presetId);
    };
    Pets::OnUpgrade.Add(this, refresh);
    petInventoryModel->OnTabChanged += refresh;
    petInventoryModel->OnPetClicked += [this](const Pets::PetPtr& pet) { ShowDetail(pet); };
    popupPetDetail->onClosed += [this] { petInventoryModel->Select(nullptr); };
    popupPetDetail->OnClickEquipPet += [this] { OnClickEquipPet(popupPetDetail->BindedData); };
    popupPetDetail->OnClickUnEquipPet += [this] {
        Pets::UnEquip(*popupPetDetail->BindedData, _presetId);
        UpdateView(_presetId);
    };
    for (PetSlot* slot : petSlots) slot->onClickSlot += [this](PetSlot& clicked) { OnClickEquipSlot(clicked); };
    petChangeRoot->onClosed += [this] { EndSlotChoice(); };
    if (presetButtons)
        presetButtons->OnEventChangeIndex += [this] { OnChangePreset(presetButtons->CurrentSelectedTabIndex); };
}

void PetView::ShowAllRegions() { petInventoryModel->ShowAllRegions(); }

void PetView::UpdateView(int presetId) {
    // The new preset is stored before any tab is moved. Notices raised by the moves then find it
    // in place, and OnChangePreset returns at once instead of changing the preset again.
    if (std::exchange(_presetId, presetId) == 0) ShowAllRegions();
    if (presetButtons && presetButtons->CurrentSelectedTabIndex != presetId) presetButtons->ForceMove(presetId);
    EndSlotChoice();
    popupPetDetail->Close();
    // The list is fetched for the target preset, so this must come before UpdateModel.
    petInventoryModel->SetTargetPresetId(presetId);
    petInventoryModel->UpdateModel();
    ShowTeam();
    ShowHero();
}

// Slots keep their positions, but the figures fill up from the front: with pets in slots 1 and 3
// the first two figures are shown and the third is hidden. There must be a figure and an equip
// slot for each cell, or at() throws.
void PetView::ShowTeam() {
    const auto team = Player::GetEquippedPetDatas(_presetId);
    for (size_t i = 0; i < petSlots.size(); i++) {
        petSlots[i]->SetData(Pets::InSlot(_presetId, int(i) + 1), &Player::GetEquipSlots().at(i));
        petModels.at(i)->SetData(i < team.size() ? team[i].get() : nullptr);
    }
}

// The presets after the player's own are those of the weapon classes.
void PetView::ShowHero() {
    constexpr int kOwnPresets = 3;
    // Preset 4 shows weapon class 1, preset 5 class 2, and so on.
    if (_presetId > kOwnPresets) return hero->ShowOwn(eWeaponClass(_presetId - kOwnPresets));
    // The first weapon decides, then the second. With neither, the figure stays as it was.
    if (const auto weapon = Player::Weapon1() ? Player::Weapon1() : Player::Weapon2())
        hero->ShowOwn(weapon->weaponClass);
}

void PetView::ShowDetail(const Pets::PetPtr& pet) {
    popupPetDetail->Show(pet, _presetId);
    petInventoryModel->Select(pet);
}

void PetView::OnChangePreset(int presetId) {
    if (presetId == _presetId) return;
    PowerTextUI::UpdateLatestHeroForce();
    Pets::ChangePreset(presetId);
    UpdateView(presetId);
}

// ---- Equipping

void PetView::OnClickEquipPet(Pets::PetPtr pet) {
    ZTSound::PlaySound("sfx_soul_equip");
    // May already have unequipped a pet of the same species and returned its slot, so the new pet
    // simply takes over its place.
    const int slot = Player::GetEquipablePetSlotIndex(_presetId, pet->id);
    if (slot < 0) BeginSlotChoice(pet);
    else Equip(pet, slot);
}

void PetView::OnClickEquipSlot(const PetSlot& slot) {
    // Relies on ShowTeam having bound a slot to the cell before it can be clicked.
    const int slotId = slot.BindedSlot->slotId;
    if (slot.IsLocked()) {
        // The option's number is one less than the slot's: slot 2 reads the condition ending in 1.
        const int needed = SpecDataManager::GetOptionValue(Format("PET_EQ_SLOT_UNLOCK_CONDITION_{0}", slotId - 1));
        return Announce::Alert(Format(ToLocalizedString(TextKey::kPetSlotNeedsPets), needed), false);
    }
    if (waiting) Equip(waiting, slotId);
    else if (slot.BindedPet) ShowDetail(slot.BindedPet);
    else Announce::Alert(TextKey::kChooseAPet);
}

// The pet comes by value because UpdateView ends the choice and empties waiting, which may be
// where it came from.
void PetView::Equip(Pets::PetPtr pet, int slot) {
    const bool joined = Pets::Equip(*pet, slot, _presetId);
    UpdateView(_presetId);
    // Must follow UpdateView, since ending the slot choice there hides all these effects.
    if (joined) fxEq.at(size_t(slot - 1))->SetActive(true);
}

void PetView::BeginSlotChoice(Pets::PetPtr pet) {
    waiting = pet;
    waitingSlot->SetData(pet);
    popupPetDetail->Close();
    petChangeRoot->Open();
    // Arrows are matched to slots by order, from 1, and locked slots get none.
    for (int slot = 1; Node * arrow : petChangeArrow) arrow->SetActive(!Player::IsPetEquipSlotLocked(slot++));
}

void PetView::EndSlotChoice() {
    waiting = nullptr;
    petChangeRoot->Close();
    ShowAll(petChangeArrow, false);
    ShowAll(fxEq, false);
}
