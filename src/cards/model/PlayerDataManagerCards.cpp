/*
 * Keeps the card presets and the cards in step when cards are gained, removed, equipped or taken
 * off. A preset lists card uids by slot number, with 0 for an empty slot, while each card carries
 * its own equipped and leader marks for each preset. Equipping and unequipping write both sides
 * and then refresh the hero's stats; the marks can also be rebuilt from the lists. A new card goes
 * into the collection first and then through the SSS history, which may raise card sets.
 */
#include <algorithm>
#include <stdexcept>

#include "core/Lists.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "rules/HeroStatSystem.h"

namespace {

// Throws for an unknown preset, so the callers below need no null check.
std::vector<int32_t>& SlotsOf(int32_t presetId) {
    std::vector<int32_t>* slots = PlayerDataManager::GetMonsterCardPreset(presetId);
    if (!slots) throw std::out_of_range("there is no card preset " + std::to_string(presetId));
    return *slots;
}

const MonsterCardSlot* SlotAt(int32_t slot) {
    return FindBy(PlayerDataManager::GetMonsterCardSlots(), &MonsterCardSlot::slotIndex, slot);
}

void MarkEquipped(MonsterCard& card, int32_t presetId, const MonsterCardSlot* slot) {
    card.SetEquippedLeader(presetId, slot && slot->IsMasterSlot());
    card.SetEquipped(presetId, true);
}

void MarkEquipped(int32_t presetId) {
    const std::vector<int32_t>& uids = SlotsOf(presetId);
    // Slots are numbered from 1, so place 0 of the list is passed over.
    for (size_t slot = 1; slot < uids.size(); slot++)
        if (const auto card = MonsterCardDataSet::GetUidDic(uids[slot]))
            MarkEquipped(*card, presetId, SlotAt(int32_t(slot)));
}

void UpdateHeroStats() {
    if (HeroStatSystem* stats = HeroStatSystem::Instance.Get()) stats->UpdateMonsterCardSystem();
}

}  // namespace

void PlayerDataManager::AddMonsterCard(const CardPtr& card, Text, Text) {
    if (!card->SpecData()) return;
    // The flag is set as it is read, so the first-card hook runs once, and before the card is in
    // the collection.
    if (!std::exchange(GetGamePlayData().firstMonsterCardRewarded, true)) GetPlayerData().OnFirstMonsterCardGet();
    GetMonsterCardDataSet().Add(card);
    card->CheckAndAddSSSHistory();
}

void PlayerDataManager::RemoveMonsterCard(const CardPtr& card) {
    if (!card) return;
    // Has to precede the removal: otherwise presets would keep the uid of a card that is gone.
    for (const MonsterCardPreset& preset : GetPlayerData().cardPresets) TryUnequipMonsterCard(*card, preset.presetId);
    GetMonsterCardDataSet().Remove(card);
}

// A card keeps its state for each preset, so there is nothing to release: only a preset without slots needs mending.
void PlayerDataManager::UnequipCurrentMonsterCardPreset() {
    if (GetCurrentMonsterCardPreset()->empty()) GetPlayerData().InitMonsterCardPreset();
}

void PlayerDataManager::EquipCurrentMonsterCardPreset() {
    UnequipCurrentMonsterCardPreset();
    MarkEquipped(GetCurrentMonsterCardPresetId());
}

void PlayerDataManager::UpdateMonsterCardPresetEquipState() {
    UnequipCurrentMonsterCardPreset();
    for (const MonsterCardPreset& preset : GetPlayerData().cardPresets) MarkEquipped(preset.presetId);
}

std::vector<PlayerDataManager::CardPtr> PlayerDataManager::GetEquippedMonsterCardDatas(int32_t presetId) {
    std::vector<CardPtr> cards;
    // Empty slots are left out, so a position in the result is not a slot number.
    for (const int32_t uid : SlotsOf(presetId))
        if (const auto card = MonsterCardDataSet::GetUidDic(uid)) cards.push_back(card);
    return cards;
}

bool PlayerDataManager::TryEquipMonsterCard(MonsterCard& card, int32_t slot, int32_t presetId) {
    const MonsterCardSlot* place = SlotAt(slot);
    if (!place || place->Locked()) return false;
    int32_t& uid = SlotsOf(presetId).at(size_t(slot));
    // Clears the slot and also keeps a monster type to one place per preset. Moving a card from
    // slot 2 to an occupied slot 4 takes off both cards, then fills 4. The loop runs over a copy,
    // and unequipping writes zeros in place, so the reference uid stays valid.
    for (const CardPtr& other : GetEquippedMonsterCardDatas(presetId))
        if (other->monsterType == card.monsterType || other->uid == uid) TryUnequipMonsterCard(*other, presetId);
    uid = card.uid;
    MarkEquipped(card, presetId, place);
    // Unequipping above refreshed the stats too, but before the new card was in.
    UpdateHeroStats();
    return true;
}

bool PlayerDataManager::TryUnequipMonsterCard(MonsterCard& card, int32_t presetId) {
    if (!Contains(SlotsOf(presetId), card.uid)) return false;
    std::ranges::replace(SlotsOf(presetId), card.uid, 0);
    card.SetEquippedLeader(presetId, false);
    card.SetEquipped(presetId, false);
    UpdateHeroStats();
    return true;
}
