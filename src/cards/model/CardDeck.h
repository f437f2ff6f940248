// The slots and presets of the cards, and the order of their list.
#pragma once

#include <memory>
#include <vector>

class MonsterCard;
class MonsterCardSlot;

namespace Cards {

using CardPtr = std::shared_ptr<MonsterCard>;

// The synergies that a card must have; 0: any.
struct Filter {
    int weapon = 0, area = 0;
    bool Passes(const MonsterCard& card) const;
};

// The held cards that pass: those of the preset first, then by grade, stars and monster.
std::vector<CardPtr> Sort(Filter filter, int presetId);

void ChangePreset(int presetId);              // the hero's stats follow
CardPtr CardIn(int slotIndex, int presetId);  // empty: none

// ---- Slots count from 1. Each opens at its stage, or earlier for gems.
MonsterCardSlot& Slot(int slotIndex);
void CheckMonsterCardSlots();   // locks and opens them by the best stage
bool IsForSale(int slotIndex);  // it is locked, and the one before it is not
bool PurchaseSlot(int slotIndex);

}  // namespace Cards
