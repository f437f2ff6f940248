/*
 * Changes the presets through the player's record, tells the player about a pet that joins or
 * rests, and sends the event that refreshes the field. The listing works on a copy, so sorting and
 * filtering leave the collection's order alone.
 */
#include "pets/model/PetTeam.h"

#include <algorithm>
#include <tuple>

#include "core/GameEventManager.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"

using Player = PlayerDataManager;

static void AlertAbout(const Pet& pet, std::string_view key) {
    Announce::Alert(Format(ToLocalizedString(key), pet.Name()), false);
}

std::vector<Pets::PetPtr> Pets::Listed(int region, int presetId) {
    std::vector<PetPtr> pets = Player::GetAllPets();
    if (region != kAllRegions) std::erase_if(pets, [&](const PetPtr& pet) { return pet->Area() != region; });
    // Equipped pets have an index below the 99 of the others, and the negated grade puts the
    // highest first. Equal pets keep the order they were gained in.
    std::ranges::stable_sort(
        pets, {}, [&](const PetPtr& pet) { return std::tuple(pet->EqIndex(presetId), -pet->Grade(), pet->id); });
    return pets;
}

Pets::PetPtr Pets::InSlot(int presetId, int slot) {
    // Slot 1 is entry 0; a slot outside the preset makes at() throw.
    return ValueOr(PetDataSet::uidDic, Player::GetPetPreset(presetId)->equippedPetUIDs.at(size_t(slot - 1)));
}

bool Pets::Equip(Pet& pet, int slot, int presetId) {
    const bool joined = Player::TryEquipPet(pet, slot, presetId);
    if (joined) AlertAbout(pet, TextKey::kPetJoins);
    else Announce::Alert("ui_pet_equip_failed_already_exist");
    RefreshField();
    return joined;
}

void Pets::UnEquip(Pet& pet, int presetId) {
    if (Player::TryUnEquipPet(pet, presetId)) AlertAbout(pet, TextKey::kPetRests);
    RefreshField();
}

void Pets::ChangePreset(int presetId) {
    // The preset must be selected before its pets are equipped, and the field is refreshed last.
    Player::SetPetPreset(presetId);
    Player::EquipCurrentPetPreset();
    RefreshField();
}

void Pets::RefreshField() { GameEventManager::SendEvent(GameEventManager::PetEvent::RefreshPet, 0); }
