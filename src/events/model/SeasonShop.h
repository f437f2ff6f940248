// The festival's packages, and the mileage that they carry, which is traded for dice.
#pragma once

#include <cstdint>
#include <vector>

#include "core/DateText.h"
#include "data/player/RewardData.h"

struct ShopSpecData;

namespace SeasonShop {

std::vector<const ShopSpecData*> Packages();  // of the running event, in the table's order; null: no such product
std::vector<RewardData> RewardsOf(const ShopSpecData& package);

// All packages that an advertisement pays share one cool-down.
bool IsAdReady();
DateTime AdReadyAt();
void GrantForAd(const ShopSpecData& package);
void AfterPurchase();

int32_t Mileage();
int32_t MileageTarget();
int32_t MileageRewardDice();
bool CanTradeMileage();
bool TradeMileage();  // once; what is above the target stays

}  // namespace SeasonShop
