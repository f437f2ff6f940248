// What the player can do with relics: draw them, raise their levels and the collection's tier, and reset the levels.
// An action that is refused says why in an alert, and changes nothing.
#pragma once

#include <cstdint>

#include "engine/base/Notice.h"

struct RelicData;
struct RelicsSpecData;

namespace RelicRules {

bool IsUnlocked();  // by the first rebirth

inline constexpr int MAX_GRADE = 5;
inline constexpr uint64_t kResetGems = 500;

// ---- Drawing, while the tier has a relic that the player lacks
uint64_t DrawPrice();
const RelicData* Draw();  // null: refused

// ---- Levels
uint64_t LevelUpPrice(const RelicsSpecData& row, int level);
bool IsLevelUp(const RelicData& relic);  // it has a further level, and the stones suffice
bool LevelUp(RelicData& relic);          // refuses without a word: its button repeats

// ---- The tier
bool OffersGradeUp();  // the tier is complete, and not the last
uint64_t GradeUpPrice();
int LastGradeStage();      // the best stage that the step to the last tier takes
bool GradeUpNeedsStage();  // the next step is that one
bool GradeUpLacksStage();  // and the player has not come so far
bool GradeUp();

// ---- The reset of all levels, for gems
bool CheckReset();  // false: every relic is at level 1
uint64_t ResetRefund();
bool ResetLevel();

// ---- The collection as a whole
bool IsRelicReinforceAvailable();  // every relic is owned, which opens the lasting training
int TotalLevel();
float AttackMultiplier();  // of what the relics add to the attack; cards and the like give it
float AttackPercent();     // as it counts for the hero, with the multiplier

void RefreshRedDots();
void KeepRedDots(Mortal* host);  // from now on they follow the relic stones

}  // namespace RelicRules
