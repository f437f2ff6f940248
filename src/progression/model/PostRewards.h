// What a post holds, and its grant.
#pragma once

#include <optional>

#include "data/player/RewardData.h"

struct ResPacketGetPostData;

namespace PostRewards {

std::optional<RewardData> RewardDataConvert(const ResPacketGetPostData& post);  // none: the tables lack its row
void Reward(const ResPacketGetPostData& post);                                  // grants and shows

}  // namespace PostRewards
