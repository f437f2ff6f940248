// What paying in the shop's window does to the record, and the shop's red dots.
#pragma once

#include "core/DateText.h"

struct ShopSpecData;

namespace ShopCounter {

// ---- Gems
bool NeedsConfirmation(const ShopSpecData& product);  // draws and cages are bought at one tap
void BuyForGems(const ShopSpecData& product);

// ---- Advertisements. Gear draws have a cool-down of their own; all else follows that of the gems.
DateTime AdReadyTime(const ShopSpecData& product);
bool IsAdReady(const ShopSpecData& product);
void GrantForAd(const ShopSpecData& product);

// ---- Red dots
void RefreshRedDots();  // and renews the time packs when they are due
void ClearSeenRedDots();

}  // namespace ShopCounter
