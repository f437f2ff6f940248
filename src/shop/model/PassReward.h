// The rewards of the passes' and the VIP levels' rows.
#pragma once

#include <optional>
#include <string_view>

#include "data/player/RewardData.h"

namespace Utils {

// `cnt` is an amount; but the id of a costume or of a piece of equipment, or 1000 times the grade of a random piece.
// None: the word names no reward, or the piece has no row.
std::optional<RewardData> GetRewardData(std::string_view rewardType, int32_t cnt);

}  // namespace Utils
