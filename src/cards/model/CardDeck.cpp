/*
 * Filters and sorts the held cards, switches presets, and opens slots by stage or for gems. Cards,
 * presets and slots live in the player's data, and nothing is kept here. A slot's `locked` is only
 * as fresh as the last CheckMonsterCardSlots, so a purchase runs that first.
 */
#include "cards/model/CardDeck.h"

#include <tuple>

#include "cards/model/CardOptions.h"
#include "cards/model/CardRecords.h"
#include "cards/model/MonsterCardSystem.h"
#include "core/NumberText.h"
#include "data/Announce.h"
#include "data/player/PlayerDataManager.h"
#include "rules/Price.h"

namespace Cards {

using Player = PlayerDataManager;

bool Filter::Passes(const MonsterCard& card) const {
    return (weapon == 0 || card.HasSynergy(weapon)) && (area == 0 || card.HasSynergy(area));
}

std::vector<CardPtr> Sort(Filter filter, int presetId) {
    std::vector<CardPtr> cards = Player::GetMonsterCards();
    std::erase_if(cards, [&](const CardPtr& card) { return !card->SpecData() || !filter.Passes(*card); });
    std::ranges::stable_sort(cards, {}, [&](const CardPtr& card) {
        // False sorts before true, so equipped cards lead, and the minus signs put high grades and
        // stars first.
        return std::tuple(!card->IsEquipped(presetId), -card->grade, -card->star, card->monsterType);
    });
    return cards;
}

void ChangePreset(int presetId) {
    // Both equip calls act on the current preset, so the old one comes off before the number
    // changes.
    Player::UnequipCurrentMonsterCardPreset();
    Player::SetMonsterCardPreset(presetId);
    Player::EquipCurrentMonsterCardPreset();
    MonsterCardSystem::Recompute();
}

CardPtr CardIn(int slotIndex, int presetId) {
    const std::vector<int32_t>* uids = Player::GetMonsterCardPreset(presetId);
    return uids && slotIndex < std::ssize(*uids) ? MonsterCardDataSet::GetUidDic((*uids)[size_t(slotIndex)]) : nullptr;
}

MonsterCardSlot& Slot(int slotIndex) { return Player::GetMonsterCardSlots().at(size_t(slotIndex - 1)); }

void CheckMonsterCardSlots() {
    // A bought slot may get `locked` here too; Locked() lets the purchase win.
    for (MonsterCardSlot& slot : Player::GetMonsterCardSlots())
        slot.locked = Player::GetBestStage() < CardOptions::SlotInfo(slot.slotIndex).unlockStage;
}

// Slot 1 never counts as locked, so the test stops before asking for Slot(0), which would throw.
bool IsForSale(int slotIndex) { return Slot(slotIndex).Locked() && !Slot(slotIndex - 1).Locked(); }

bool PurchaseSlot(int slotIndex) {
    CheckMonsterCardSlots();  // the hero fights on while the offer is shown
    if (!Slot(slotIndex).Locked()) return true;
    if (!IsForSale(slotIndex)) {
        Announce::Alert("need_to_unlock_previous_slot");
        return false;
    }
    return Pay({CurrencyType::GEM, CardOptions::SlotInfo(slotIndex).unlockJewel, "popup_monster_card",
                Format("purchase_monster_slot_{0}", slotIndex)},
               [&] { Slot(slotIndex).purchased = true; });
}

}  // namespace Cards
