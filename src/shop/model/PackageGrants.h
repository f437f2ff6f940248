// The grants of packages and passes that have a rule of their own. None asks whether the product may be bought.
#pragma once

struct ShopSpecData;

namespace Utils {

void PackageBuy(const ShopSpecData& spec);  // a time pack, with the costume and the gear of the present cycle

// These only mark the package as bought: its view pays it out in steps.
void LevelPackBuy(const ShopSpecData& spec);
void LevelPackBuy2(const ShopSpecData& spec);
void ClaimCardPointPackageReward(const ShopSpecData& spec);

void ClaimDailyCardPointReward(const ShopSpecData& spec);
void ClaimBiweeklyShopPackage(const ShopSpecData& spec);
void ClaimStagePassPackReward(const ShopSpecData& spec);

}  // namespace Utils
