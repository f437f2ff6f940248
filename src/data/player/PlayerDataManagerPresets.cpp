/*
 * Keeps the equipment, pet and card presets of the player's record and puts the activated ones on.
 * The shared state is the record's preset vectors, whose `activated` flags tell which preset is
 * current; the Current helpers repair a vector that is empty or has no flag set.
 * InitializeLoadedPlayerData cleans a loaded record first, then leaves the dungeon presets, then
 * equips. SetPreset and SetPetPreset only move the flag, so wearing the new choice takes a
 * separate call of the matching Equip method.
 */
#include <algorithm>
#include <ranges>
#include <stdexcept>

#include "core/Lists.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/SavedLevels.h"

namespace {

// The weapons stand first in kSlots and in each preset, and the armour loops below start at this
// index, so all of them must change together.
constexpr size_t kWeaponSlots = 2;
constexpr const char* kDungeonKeys[] = {"GOLD_DUNGEON", "JEWEL_DUNGEON", "EQUIPMENT_DUNGEON", "SCROLL_DUNGEON"};

// What each slot of an equipment preset holds, and as which of its type.
constexpr std::pair<eEquipType, int> kSlots[] = {
    {eEquipType::Weapon, 0}, {eEquipType::Weapon, 1},   {eEquipType::Helmet, 0}, {eEquipType::Armor, 0},
    {eEquipType::Shoes, 0},  {eEquipType::Neckless, 0}, {eEquipType::Rings, 0},
};

KZ::PlayerData& Player() { return PlayerDataManager::GetPlayerData(); }

// Looks the id up before any flag changes, so an unknown id answers false and leaves the present
// choice on. Comparing addresses leaves exactly one preset activated, even where two share an id.
template <class P>
bool Activate(std::vector<P>& presets, int32_t id) {
    const P* chosen = FindBy(presets, &P::presetId, id);
    if (!chosen) return false;
    for (P& preset : presets) preset.activated = &preset == chosen;
    return true;
}

// There always is one: a kind without presets gets new ones, and the first one serves when none is activated.
template <class P>
P& Activated(std::vector<P>& presets, void (*makeNew)()) {
    // front() below needs an element, so `makeNew` must have filled this same vector when it
    // returns.
    if (presets.empty()) makeNew();
    if (P* activated = FindBy(presets, &P::activated, true)) return *activated;
    presets.front().activated = true;
    return presets.front();
}

Preset& CurrentEquipment() {
    return Activated(Player().presets, [] { Player().InitPreset(); });
}
PetPreset& CurrentPets() {
    return Activated(Player().petPresets, [] { Player().InitPetPreset(); });
}
MonsterCardPreset& CurrentCards() {
    return Activated(Player().cardPresets, [] { Player().InitMonsterCardPreset(); });
}

// The game may have ended inside the master dungeon, with that dungeon's preset still on.
template <class P>
void ReturnToOwnPreset(std::vector<P>& presets, const P& current, int32_t& lastEquippedId) {
    if (lastEquippedId == 0) lastEquippedId = 1;
    // With preset 5 on and 2 remembered, 5 > 3, so preset 2 is activated; if no preset has id 2,
    // the first in the list is. A current id of 1 to 3 stays on.
    if (current.presetId > kOwnPresets && !Activate(presets, lastEquippedId)) Activate(presets, presets[0].presetId);
}

auto& SlotsOf(int32_t presetId) {
    Preset* preset = PlayerDataManager::GetPreset(presetId);
    if (!preset) throw std::out_of_range("there is no equipment preset " + std::to_string(presetId));
    return preset->equippedItemUIDs;
}

bool Holds(const Preset& preset, int32_t uid) { return std::ranges::count(preset.equippedItemUIDs, uid) > 0; }

void EnrollDungeonTokens() {
    auto& tokens = Player().periodicItems;
    for (const char* key : kDungeonKeys)
        if (!PlayerDataManager::GetDungeonToken(key)) tokens.emplace_back(std::make_shared<PeriodicItem>())->Init(key);
    for (const auto& token : tokens) token->Enroll();
}

// The hero cannot fight without one.
std::shared_ptr<EquipmentItem> AnyWeapon(EquipmentInventory& inventory) {
    if (const auto weapon = FindBy(inventory.itemList, &EquipmentItem::equipType, eEquipType::Weapon)) return weapon;
    const auto first = std::make_shared<EquipmentItem>(1, 1, 0);
    inventory.AddEquipmentWithoutEvent(first);
    return first;
}

}  // namespace

// The order matters: invalid uids are zeroed before EquipCurrentPreset looks for an empty pair of
// weapon slots, and the dungeon presets are left before anything is put on.
void PlayerDataManager::InitializeLoadedPlayerData() {
    KZ::PlayerData& record = Player();
    GamePlayData& play = record.gamePlayData;
    SavedLevels::ClampAll(record);
    record.Init();
    record.ConvertObscured();
    CheckEquipmentValidation();

    ReturnToOwnPreset(record.presets, CurrentEquipment(), play.lastEquippedEquipmentPresetId);
    ReturnToOwnPreset(record.petPresets, CurrentPets(), play.lastEquippedPetPresetId);
    ReturnToOwnPreset(record.cardPresets, CurrentCards(), play.lastEquippedMonsterCardPresetId);
    EmptyDungeonArmors();
    EquipCurrentPreset();
    EquipCurrentPetPreset();
    UpdateMonsterCardPresetEquipState();

    EnrollDungeonTokens();
    play.CheckGrowUpPackageTime();

    // A record with three presets or fewer gets the ids 4 to 7; one with more is left as it is.
    if (int32_t(record.presets.size()) <= kOwnPresets)
        for (int32_t id = kOwnPresets + 1; id <= kAllPresets; id++) record.AddPresetGroup(id);
}

// A package may begin at any time. The first check after its end takes the bonuses away.
Routine PlayerDataManager::CheckGrowUpPackage() {
    while (true) {
        co_await RealSeconds(10);
        if (playerData && GetGamePlayData().GrowUpPackageEnabled()) GetGamePlayData().CheckGrowUpPackageTime();
    }
}

// Null when the record has no such token, which is how EnrollDungeonTokens knows what to add. The
// record's list keeps the ownership.
PeriodicItem* PlayerDataManager::GetDungeonToken(std::string_view key) {
    return FindBy(Player().periodicItems, &PeriodicItem::key, key).get();
}

void PlayerDataManager::SetPreset(int32_t id) { Activate(Player().presets, id); }
void PlayerDataManager::SetPetPreset(int32_t id) { Activate(Player().petPresets, id); }

// CheckUid runs over all card presets, not just the chosen one, but not at all for an unknown id.
void PlayerDataManager::SetMonsterCardPreset(int32_t id) {
    if (!Activate(Player().cardPresets, id)) return;
    for (MonsterCardPreset& preset : Player().cardPresets) preset.CheckUid();
}

// The three selected ids go through the Current helpers, so merely asking may create presets or
// activate the first one.
int32_t PlayerDataManager::GetSelectedPresetId() { return CurrentEquipment().presetId; }
int32_t PlayerDataManager::GetSelectedPetPresetId() { return CurrentPets().presetId; }
int32_t PlayerDataManager::GetSelectedMonsterCardPresetId() { return CurrentCards().presetId; }

// Unlike its pet and card counterparts, this one changes nothing and answers null when no preset
// is activated, so callers test it.
Preset* PlayerDataManager::GetCurrentPreset() { return FindBy(Player().presets, &Preset::activated, true); }
PetPreset* PlayerDataManager::GetCurrentPetPreset() { return &CurrentPets(); }
std::vector<int32_t>* PlayerDataManager::GetCurrentMonsterCardPreset() { return &CurrentCards().equippedCardUIDs; }

Preset* PlayerDataManager::GetPreset(int32_t presetId) { return FindBy(Player().presets, &Preset::presetId, presetId); }

PetPreset* PlayerDataManager::GetPetPreset(int32_t presetId) {
    return FindBy(Player().petPresets, &PetPreset::presetId, presetId);
}

std::vector<int32_t>* PlayerDataManager::GetMonsterCardPreset(int32_t presetId) {
    MonsterCardPreset* preset = FindBy(Player().cardPresets, &MonsterCardPreset::presetId, presetId);
    return preset ? &preset->equippedCardUIDs : nullptr;
}

void PlayerDataManager::CheckEquipmentValidation() {
    for (Preset& preset : Player().presets)
        for (int32_t& uid : preset.equippedItemUIDs)
            if (!GetEquipmentInventory().IsValid(uid)) uid = 0;
}

void PlayerDataManager::EquipCurrentPreset() {
    if (!GetCurrentPreset()) return;
    EquipmentInventory& inventory = GetEquipmentInventory();
    auto& slots = GetCurrentPreset()->equippedItemUIDs;
    // A weapon is filled in only when both slots are empty: {0, 12} stays, while {0, 0} gets a uid
    // in slot 0, written into the record itself.
    if (slots[0] == 0 && slots[1] == 0) slots[0] = AnyWeapon(inventory)->uid;
    const auto uids = slots;  // who hears of a worn item may write the preset
    for (size_t slot = 0; slot < uids.size(); slot++) inventory.TryEquipItem(uids[slot], kSlots[slot].second);
}

void PlayerDataManager::UnEquipAll() {
    GetEquipmentInventory().TryUnEquipItem(eEquipType::Weapon, 1);
    for (const auto& [type, index] : kSlots)
        if (index == 0) GetEquipmentInventory().TryUnEquipItem(type, 0);
}

// Changes the preset alone, not what is worn. A negative slot becomes a huge size_t, so at()
// throws for it as it does for 7 and above.
bool PlayerDataManager::TryEquipItemToPreset(const EquipmentItem& item, int32_t slot, int32_t presetId) {
    SlotsOf(presetId).at(size_t(slot)) = item.uid;
    return true;
}

bool PlayerDataManager::TryUnequipItemToPreset(const EquipmentItem&, int32_t slot, int32_t presetId) {
    SlotsOf(presetId).at(size_t(slot)) = 0;
    return true;
}

// Copies slots 2 to 6 and leaves the weapons of `to` alone. An unknown id on either side throws
// before the first write.
void PlayerDataManager::CopyPresetArmors(int32_t from, int32_t to) {
    for (size_t slot = kWeaponSlots; slot < std::size(kSlots); slot++) SlotsOf(to)[slot] = SlotsOf(from)[slot];
}

// In presets above 3, {11, 12, 21, 22, 23, 24, 25} becomes {11, 12, 0, 0, 0, 0, 0}.
void PlayerDataManager::EmptyDungeonArmors() {
    for (Preset& preset : Player().presets)
        if (preset.presetId > kOwnPresets)
            std::ranges::fill(preset.equippedItemUIDs | std::views::drop(kWeaponSlots), 0);
}

void PlayerDataManager::UnEquipFromAllPreset(int32_t uid) {
    for (Preset& preset : Player().presets) std::ranges::replace(preset.equippedItemUIDs, uid, 0);
}

// The pointers lead into the record's own vector, so they hold only until presets are added or
// removed.
std::vector<Preset*> PlayerDataManager::GetUIDEquippedPreset(int32_t uid) {
    std::vector<Preset*> found;
    for (Preset& preset : Player().presets)
        if (Holds(preset, uid)) found.push_back(&preset);
    return found;
}

bool PlayerDataManager::IsEquippedItemInCurrentSlot(int32_t uid) {
    if (!GetCurrentPreset()) throw std::logic_error("Current preset is not exist");
    return Holds(*GetCurrentPreset(), uid);
}

bool PlayerDataManager::IsEquippedOnPreset(const EquipmentItem* item, int32_t presetId) {
    if (!item) return false;
    if (item->equipType < eEquipType::Weapon || item->equipType > eEquipType::Rings)
        throw std::invalid_argument("undefined types");
    // Weapon stands in kSlots twice, so a weapon is looked for in both slot 0 and slot 1.
    for (size_t slot = 0; slot < std::size(kSlots); slot++)
        if (kSlots[slot].first == item->equipType && SlotsOf(presetId)[slot] == item->uid) return true;
    return false;
}
