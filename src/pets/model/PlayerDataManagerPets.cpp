/*
 * Keeps the player's pets, cages and equipment presets in step with each other. A preset stores
 * pet uids by slot, with 0 for an empty slot, and each pet also carries an equipped flag and an
 * index per preset, so equipping and unequipping must change both sides. Uids become pets through
 * the shared uid dictionary. Callers pass slots counted from 1, while the stored index counts from
 * 0. Adding or removing a pet or a cage also updates the histories, notifications or analytics
 * that depend on it.
 */
#include <algorithm>
#include <stdexcept>

#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "core/GameEventManager.h"
#include "core/Lists.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "pets/model/PetQuestSystem.h"
#include "pets/model/PetStatSystem.h"
#include "progression/model/TutorialProgress.h"

namespace {

// Gives the preset's own list by reference, so callers write straight into the preset. An unknown
// preset throws instead of giving an empty list.
auto& SlotsOf(int32_t presetId) {
    PetPreset* preset = PlayerDataManager::GetPetPreset(presetId);
    if (!preset) throw std::out_of_range("there is no pet preset " + std::to_string(presetId));
    return preset->equippedPetUIDs;
}

// Callers treat a uid without a pet, such as the 0 of an empty slot, as an empty slot.
std::shared_ptr<Pet> PetIn(int32_t slotUid) { return ValueOr(PetDataSet::uidDic, slotUid); }

void MarkEquipped(Pet& pet, int32_t presetId, int32_t index) {
    pet.SetEqIndex(presetId, index);
    pet.SetEquipped(presetId, true);
}

// Only sets marks from the slots and clears none, so a pet that has left the preset must be
// unmarked elsewhere, as TryUnEquipPet does.
void MarkEquipped(const PetPreset& preset) {
    for (size_t index = 0; index < preset.equippedPetUIDs.size(); index++)
        if (const auto pet = PetIn(preset.equippedPetUIDs[index])) MarkEquipped(*pet, preset.presetId, int32_t(index));
}

// A cage without a spec counts as grade 0, for which GetCageName has an empty name.
std::string NameOfCage(const PetBoxItem& cage) {
    return PlayerDataManager::GetCageName(cage.CageSpec() ? cage.CageSpec()->grade : 0);
}

// The tutorial has the player purify the starter cage in the first slot.
void FreeFirstPurificationSlot() {
    const auto cage = PlayerDataManager::GetPurifyingSlot(1);
    if (!cage) return;
    // Slot index 0 puts the cage back among the held ones. Both times are cleared with it, so its
    // countdown starts anew when it next takes a slot.
    cage->slotIndex = 0;
    cage->targetDateTimeString = cage->lastAccleratedTimeString = "";
}

}  // namespace

// Whether quests are open is read before and after the count goes up, so the quest notifications
// are refreshed just for the pet that opens them.
void PlayerDataManager::AddPet(const PetPtr& pet, Text at, Text detail) {
    const bool questsWereOpen = GetOption().petQuestOpened();
    GetPetDataSet().acquiredPetCount++;
    if (!questsWereOpen && GetOption().petQuestOpened()) PetQuestSystem::UpdateNotifications();
    GetPetDataSet().TryAddNewPet(pet);
    AddPetAcquisitionHistory(pet->id);
    if (pet->IsMaxGrade()) AddPetSSSAccHistory(pet->id);
    NewAppEvent::FairyEarned(at, detail, pet->id, pet->Grade());
}

// The stats are recomputed even when the species was already in the history.
void PlayerDataManager::AddPetSSSAccHistory(int32_t petId) {
    AddUnique(GetGamePlayData().petSSSAccHistory, petId);
    PetStatSystem::OnUpdatePetStats();
}

// The uid is zeroed in every preset before the pet leaves the data set, so no slot keeps a uid
// that leads nowhere. Writing 0 instead of erasing keeps the other pets in their slots.
void PlayerDataManager::RemovePet(const PetPtr& pet) {
    for (PetPreset& preset : GetPlayerData().petPresets) std::ranges::replace(preset.equippedPetUIDs, pet->uid, 0);
    GetPetDataSet().TryRemovePet(pet);
}

void PlayerDataManager::EquipCurrentPetPreset() { MarkEquipped(*GetCurrentPetPreset()); }

void PlayerDataManager::UpdateEquippedAllPetPreset() {
    for (const PetPreset& preset : GetPlayerData().petPresets) MarkEquipped(preset);
}

// Empty slots are skipped, so a position in the result is not a slot number: with uids 5, 0, 9 the
// second pet comes from slot 3.
std::vector<PlayerDataManager::PetPtr> PlayerDataManager::GetEquippedPetDatas(int32_t presetId) {
    std::vector<PetPtr> pets;
    for (const int32_t uid : SlotsOf(presetId))
        if (const auto pet = PetIn(uid)) pets.push_back(pet);
    return pets;
}

// Refuses a second pet of the same species in one preset, even for the slot which that species
// already holds. A slot number outside the list throws. Whether the slot is locked is left to the
// caller.
bool PlayerDataManager::TryEquipPet(Pet& pet, int32_t slot, int32_t presetId) {
    if (const auto equipped = GetEquippedPetDatas(presetId); FindBy(equipped, &Pet::id, pet.id)) return false;
    int32_t& uid = SlotsOf(presetId).at(size_t(slot - 1));
    // The former pet leaves first, because unequipping looks for its uid in the slots and zeroes
    // it. The reference stays good, as the list is changed in place.
    if (const auto before = PetIn(uid)) TryUnEquipPet(*before, presetId);
    uid = pet.uid;
    MarkEquipped(pet, presetId, slot - 1);
    return true;
}

bool PlayerDataManager::TryUnEquipPet(Pet& pet, int32_t presetId) {
    pet.SetEquipped(presetId, false);
    // Must be read before the uid is replaced, since the answer comes from the slots and not from
    // the flag cleared above.
    const bool wasEquipped = IsEquippedPet(pet, presetId);
    std::ranges::replace(SlotsOf(presetId), pet.uid, 0);
    return wasEquipped;
}

// More than a query: if an open slot holds a pet of this species, that pet is unequipped and its
// slot returned, so that TryEquipPet will accept the new one. Otherwise it gives the first open
// empty slot, or -1. With pets of species 7 and 8 in slots 1 and 2 and slot 3 empty, species 8
// gives 2 and species 9 gives 3.
int32_t PlayerDataManager::GetEquipablePetSlotIndex(int32_t presetId, int32_t petId) {
    int32_t firstFree = -1;
    int32_t slot = 0;
    for (const int32_t uid : SlotsOf(presetId)) {
        // The count goes up before the test, so locked slots are numbered too.
        if (IsPetEquipSlotLocked(++slot)) continue;
        const auto pet = PetIn(uid);
        if (pet && pet->id == petId) {
            TryUnEquipPet(*pet, presetId);
            return slot;
        }
        if (!pet && firstFree < 0) firstFree = slot;
    }
    return firstFree;
}

bool PlayerDataManager::IsEquippedPet(const Pet& pet, int32_t presetId) {
    const PetPreset* preset = GetPetPreset(presetId);
    return preset && std::ranges::count(preset->equippedPetUIDs, pet.uid) > 0;
}

bool PlayerDataManager::IsEquippedPet(const Pet& pet) {
    return IsEquippedPet(pet, 1) || IsEquippedPet(pet, 2) || IsEquippedPet(pet, 3);
}

// The cage is stored first. For a starter cage, as long as the pets' dialogue is not in the
// history, the first slot is then freed before the unlock event goes out, so listeners already
// find it empty.
std::shared_ptr<PetBoxItem> PlayerDataManager::AddPetBox(int32_t cageId, Text source) {
    const auto cage = std::make_shared<PetBoxItem>(cageId);
    GetPetDataSet().AddPetBox(cage);
    if (cageId == kStarterCage && !CheckDialogueHistory(Dialogue::kPets)) {
        FreeFirstPurificationSlot();
        GameHost::SetNotification(ShopProduct::kPetPackDot, true);
        GameEventManager::SendEvent(GameEventManager::TriggerEvent::UnlockPet);
    }
    QuarixAnalyticsManagerWrapper::LogCurrencyEarned(NameOfCage(*cage), source, 1);
    return cage;
}

void PlayerDataManager::RemovePetBox(const std::shared_ptr<PetBoxItem>& cage) {
    QuarixAnalyticsManagerWrapper::LogCurrencySpent(NameOfCage(*cage), "open_cage", 1);
    GetPetDataSet().RemovePetBox(cage);
}

std::string PlayerDataManager::GetCageName(int32_t grade) {
    switch (grade) {
        case 1:
            return "bronze_cage";
        case 2:
            return "silver_cage";
        case 3:
            return "gold_cage";
        case 99:
            return "mystery_cage";
        default:
            return "";
    }
}

// Sets the capacity straight to the maximum. True means that it was lower before, so a repeated
// call changes nothing and returns false.
bool PlayerDataManager::TryAddSlotCapacity() {
    constexpr int32_t kMost = PetDataSet::kMostPurificationSlots;
    return std::exchange(GetPetDataSet().slotCapacity, kMost) != kMost;
}

std::vector<int32_t> PlayerDataManager::GetAvailablePurificationSlotIndexes() {
    std::vector<int32_t> free;
    for (int32_t slot = 1; slot <= GetSlotCapacity(); slot++)
        if (!GetPurifyingSlot(slot)) free.push_back(slot);
    return free;
}

// The lowest free slot, or -1 when all are taken.
int32_t PlayerDataManager::GetAvailablePurificationSlotIndex() {
    const auto free = GetAvailablePurificationSlotIndexes();
    return free.empty() ? -1 : free.front();
}

void PlayerDataManager::UpdatePetQuest() {
    GetPetQuestDataSet().UpdateLevel();
    GetPetQuestDataSet().UpdateData();
}

std::string PlayerDataManager::GetTimeRemainedForPetQuestReset() {
    return Utils::GetClockText(GetPetQuestDataSet().TimeToReset());
}
