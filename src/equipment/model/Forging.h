// How a piece of equipment grows: levels for forge scrolls, grades and stars for pieces of its kind. What is refused
// changes nothing.
#pragma once

#include "equipment/model/Bag.h"

namespace Equipment {

Stat OwnStat(const EquipmentItem& item);  // without its transcendence lines

// ---- Levels
bool LevelUp(EquipmentItem& item);
bool IsFullyGrown(const EquipmentItem& item);  // neither a level, a grade nor a star is left to gain
Item AtNextLevel(const EquipmentItem& item);   // a piece to look at; at the cap it stays as it is

uint64_t ResetPrice();                 // in gems
bool ResetLevel(EquipmentItem& item);  // gives back every scroll

// ---- Merging: up to SS a piece gains a grade for three of its grade; an SSS piece gains a star for SS pieces.
size_t MaterialsNeeded(const EquipmentItem& item);
// The lowest levels first. Never what the active preset lists, or the only weapon of another.
Items MaterialCandidates(const EquipmentItem& item);
Items ChooseMaterials(const EquipmentItem& item);  // the first candidates, at most as many as needed
bool AnyHasHigherLevel(const Items& materials, const EquipmentItem& item);
Item SSSInTheWay(const EquipmentItem& item);  // a series has one SSS piece at most: the one that keeps this SS down
Item AfterMerge(const EquipmentItem& item);   // a piece to look at, without lines
bool CanMerge(const EquipmentItem& item);
bool Merge(const Item& item, const Items& materials);

// Merges all that it can of grades C to A, the highest levels first. Answers what rose, the latest first.
Items AutoUpgrade(Filter filter);

}  // namespace Equipment
