// Rewards: the words that the tables name them by, and the one place that grants them.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/player/RewardData.h"

namespace Utils {

eItemType GetStringToItemType(std::string_view itemTypeStr);  // None: no such word
// Products know fewer words; `detail` is the number that a composite word carries ("petCage3"), or 0.
eItemType GetShopItemToType(std::string_view itemTypeStr, int32_t& detail);
int32_t GetCageID(std::string_view name);  // of "petCage3" and "OpenPetCage3"; 0 for other words

// The grade that a type like RandomPetSS or RandomEquipmentB draws; 0 for all other types.
int32_t RandomPetGrade(eItemType type);
int32_t RandomEquipmentGrade(eItemType type);

// What a product's line gives, not granted yet. Pets of "OpenPetCage3" are drawn here.
std::vector<RewardData> GetStringToData(std::string_view rewardType, int32_t rewardCount);

// Starts the daily card point pack of a CardDailyPackTime reward for `cnt` seconds. Today is the first of its days.
void DailyCardPointRewardSetting(const RewardData& rewardData);

// Puts a new piece into the bag. False: the bag is full, and the piece waits as a post; a toast has said so.
bool GiveEquipment(int32_t series, int32_t grade, const std::string& category, const std::string& key);

// Grants a reward and answers what to show for it: itself, or the pieces that were drawn. `shop_key` and `category`
// name the source for the reports. Equipment goes the way of GiveEquipment. Saving is up to the caller.
std::vector<RewardData> RewardPayments(RewardData& rewardData, const std::string& shop_key,
                                       const std::string& category);
inline std::vector<RewardData> RewardPayments(RewardData&& rewardData, const std::string& shop_key,
                                              const std::string& category) {
    return RewardPayments(rewardData, shop_key, category);
}

}  // namespace Utils
