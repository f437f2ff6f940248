// The rules of the ladder of stages: how far up a clear leads, and how far down a defeat.
#pragma once

#include <cstdint>
#include <optional>

#include "data/spec/WaveSpecs.h"

namespace Ladder {

inline constexpr uint64_t kBossJump = 5;  // the stages that a boss opens who fell fast

int32_t Region(uint64_t stage);  // whose monsters and background it has, counted from 1
// The region's boss, while this is its stage and the player has not been beyond it.
std::optional<WaveRewardSpecData> RewardBoss(uint64_t stage, uint64_t best);

uint64_t Advance(uint64_t stage, uint64_t best);  // by an ordinary clear: below the best stage, with luck, two
uint64_t SkippedStageGold(uint64_t stage, uint64_t advance);
uint64_t StageAfterDefeat(uint64_t stage, bool knowsRebirth);

}  // namespace Ladder
