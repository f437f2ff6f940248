// A card rises by a star, or from its third star to the next grade, by consuming cards of its monster.
#pragma once

#include "cards/model/CardDeck.h"

namespace Cards {

MonsterCard NextStep(const MonsterCard& card);
MonsterCard MaterialKind(const MonsterCard& card);           // its like; for an SSS card the SS card with three stars
int MaterialsNeeded(const MonsterCard& card);                // below 1: it cannot be raised
std::vector<CardPtr> MaterialsFor(const MonsterCard& card);  // the oldest; no more than it needs

// Both say why, when materials are missing.
bool Upgrade(const CardPtr& card);
bool AutoUpgrade(Filter filter, int presetId);  // all below SSS that pass; spares the preset's, and shows the results

}  // namespace Cards
