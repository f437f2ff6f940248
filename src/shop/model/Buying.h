// What every window that sells a product needs: docs/services.md. For an advertisement there is ads/BuyForAd.h.
#pragma once

#include <functional>
#include <string>

struct ShopSpecData;

// For money the store's text, or dollars while the store has none; else the number of gems.
std::string PriceText(const ShopSpecData& product);

bool CheckOnSale(const ShopSpecData& product);  // the device is online and the product live; else the player is told

// The product is granted before `onSuccess`. Whenever the player gets nothing, he is told why and `onFailure` runs.
// Both may come when the window has closed or its cells show something else: capture ids and records, not widgets.
void BuyForMoney(const ShopSpecData& product, std::function<void()> onSuccess, std::function<void()> onFailure = {});
