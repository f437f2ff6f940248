// The grant of a product that has been paid, however that was done: docs/shop.md.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "data/player/RewardData.h"
#include "engine/base/Notice.h"

struct ShopSpecData;

namespace Utils {

inline constexpr const char* kPostOrderId = "post_reward";

// Grants it by the rule of its `key_name`, notes it in the purchase history and saves. Nothing happens without a row.
// `orderId` is the store's; kPostOrderId from the mailbox, else empty.
void ProductBuy(const ShopSpecData* spec, const std::string& orderId);
void ProductBuy(std::string_view pid, const std::string& orderId);
inline Notice<const ShopSpecData&> OnProductGranted;

// ---- What the rules share
void ProductBuyDefault(const ShopSpecData& spec);  // the reward lines as they stand
std::string GetShopRewardTitle(const ShopSpecData& spec);
void AddIAPHistory(const ShopSpecData& spec, const std::string& orderId);  // only what is sold for money

// Adds the product's VIP points at once, and answers the call that shows them on their gauge.
[[nodiscard]] std::function<void()> VipReward(const ShopSpecData& spec, const std::string& at = "popup_shop");

// Grants each, and answers what to show: drawn pieces in place of random kinds, and nothing that went to the mailbox.
std::vector<RewardData> GrantAll(std::vector<RewardData> rewards, const std::string& key,
                                 const std::string& category = "Shop");
bool HasNoCell(const RewardData& reward);  // passes and time are granted, but not shown
// The end of most rules: adds the VIP points and shows what was granted; the gauge follows when that window closes.
void ShowPurchase(const ShopSpecData& spec, std::string_view titleKey, const std::vector<RewardData>& granted,
                  eRewardPopupType type = eRewardPopupType::Shop);

}  // namespace Utils
