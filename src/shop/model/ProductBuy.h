// The grant of a product that has been paid, however that was done.
#pragma once

#include <string>
#include <string_view>

struct ShopSpecData;

namespace Utils {

// Grants it, notes it in the purchase history and saves. Nothing happens without a row. `orderId` is the store's;
// "post_reward" from the mailbox, else empty.
void ProductBuy(const ShopSpecData* spec, const std::string& orderId);
void ProductBuy(std::string_view pid, const std::string& orderId);
void AddIAPHistory(const ShopSpecData& spec, const std::string& orderId);  // only what is sold for money

}  // namespace Utils
