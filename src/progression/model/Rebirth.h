// Rebirth: the player gives up the run, with its gold and its training, for relic stones.
#pragma once

#include <cstdint>

namespace Rebirth {

inline constexpr uint64_t kWall = 41;  // its boss stops every hero who was never reborn

uint64_t MinimumStage();
int32_t WaitSeconds();  // from one to the next
bool IsFarEnough();     // this run has reached the minimum stage
bool IsWaiting();       // the last rebirth was too recent
inline bool IsAllowed() { return IsFarEnough() && !IsWaiting(); }
uint64_t Stones();  // that it would pay now

// ---- The first one
uint64_t StopAtWall(uint64_t stage, uint64_t advance);  // no leap leads past it: its defeats bring the lesson
bool IsLessonDue();                                     // the hero was beaten and is at the wall, or is past it
bool IsKnown();                                         // from that lesson on

// Changes and saves the record in one step, so that a game that ends during the flight has all of it or none.
void Perform();

}  // namespace Rebirth
