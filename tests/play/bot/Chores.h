// What the bot does in the windows between two fights. It calls the features' rules, and opens no window for it.
#pragma once

#include <cstdint>

#include "Habits.h"
#include "data/player/CurrencyType.h"

namespace Chores {

uint64_t Balance(CurrencyType currency);

void ClaimRewards();
void PlayEvents();
void SpendGems(const Habits& habits);
void LightClovers();

void TendGear(const Habits& habits);
void Train();
void TendSkills();
void TendRelics();
void SpendMasteryPoints();

void TendPets();
void TendCards();

}  // namespace Chores
