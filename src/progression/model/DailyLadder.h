// Seven rewards for a new player, one for each day of a visit. A day without one neither resets nor skips a rung.
#pragma once

#include <cstdint>
#include <optional>

#include "data/player/RewardData.h"

namespace DailyLadder {

inline constexpr int32_t kRungs = 7;

int32_t Collected();  // so many rungs; also the index of the next
bool IsOffered();     // the hero has the level for it, and it is not finished
bool IsDue();         // a rung waits today
std::optional<RewardData> RewardOf(int32_t rung);

bool Collect();  // false: none is due
void RefreshRedDot(bool inWaveStage);

}  // namespace DailyLadder
