// The grants of the special offers that have a rule of their own.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "data/player/RewardData.h"

struct ShopSpecData;

namespace Utils {

// One SS piece or pet for each pick that the offer's window has put into the record's list `idx`, 1 or 2.
void EqSpPack(int32_t idx, const ShopSpecData& spec);
void PetSpPack(int32_t idx, const ShopSpecData& spec);

// ---- The step-up package. `select` is the position of the chosen kind of gear.
inline constexpr int32_t kEveryChoice = -1;  // one piece of each kind, for the window
void ClaimStepUpPackageReward(const ShopSpecData& spec);
// A list for each of the step's three slots. None: there is no such step.
std::optional<std::vector<std::vector<RewardData>>> ParseStepUpPackageReward(int32_t step, int32_t select);
std::vector<RewardData> ParseShopSpecReward(std::string_view item_key, int32_t cnt, int32_t select);

void ClaimGoogleSummerPromotionPack(const ShopSpecData& spec);
void ClaimStarterPack(const ShopSpecData& spec);  // for the debug menu, which sets CellReward::fxGradeChangeLock

}  // namespace Utils
