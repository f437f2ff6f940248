// What the player does with the clovers, and their clock. Whether one is on, and its experience:
// rules/CloverFormulas.h.
#pragma once

#include <cstdint>

struct CloverSpecData;

namespace Clovers {

inline constexpr int32_t kCount = 5;
inline constexpr int32_t kSpeedSlot = 4;  // it has no time of its own: it is on while the four before it are

inline bool free = false;  // the next activation needs no advertisement; the tutorial sets this
bool WereUsed();           // ever

bool IsUnlocked();
const CloverSpecData* Row(int32_t slot);  // of its level; null: the table has none
float ExpShare(int32_t slot);             // of the way to the next level
void LevelUp(int32_t slot);               // by one, if it is ready

// ---- Time
bool AreEndless();  // for a player who is free of advertisements
int32_t SecondsLeft(int32_t slot);
float GetEndTimePer(int32_t slot);  // the share of its time that is left
void ActivateBuff(int32_t slot);
void CountOffSecond();

// ---- The game speed
float ChosenSpeed();  // whether its clover is on or not
bool CanStepSpeed(int32_t step);
void StepSpeed(int32_t step);

}  // namespace Clovers
