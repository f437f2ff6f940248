// Turns the reward words of the biweekly event's tables into rewards, grants and shows them.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/player/RewardData.h"

struct ShopSpecData;

struct BiweeklyEventRewardBase {
    // For "equipment" and "cage" the count is a row's id. None: no such word or row. A word that picks at random takes
    // the pick `randomIdx`; where that is -1 it draws one and leaves it there, so that a caller can keep it.
    static std::optional<RewardData> CreateRewardDataByString(std::string_view rewardType, int32_t rewardCount,
                                                              int32_t& randomIdx);
    static std::optional<RewardData> StaticCreateRewardDataByString(std::string_view rewardType, int32_t rewardCount);
    static std::vector<RewardData> RewardsOf(const ShopSpecData& product);  // without its VIP points

    // Answers what was granted. The gauges of VIP and pass points wait for the showing.
    static std::vector<RewardData> StaticGetRewardFromList(std::vector<RewardData> rewards, const std::string& at,
                                                           const std::string& at_detail);
    static void StaticShowRewardFromList(std::vector<RewardData> rewards);
    static void StaticGetAndShowRewardFromList(std::vector<RewardData> rewards, const std::string& at,
                                               const std::string& at_detail) {
        StaticShowRewardFromList(StaticGetRewardFromList(std::move(rewards), at, at_detail));
    }
};
