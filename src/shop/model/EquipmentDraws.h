// The shop's gear: random draws, and the two kits of grade A.
#pragma once

#include <vector>

#include "data/player/RewardData.h"
#include "engine/base/Notice.h"

struct ShopSpecData;

namespace Utils {

inline constexpr int32_t kBestDrawGrade = 5, kDrawRoll = 1000;

int32_t EqDrawChance(int32_t grade);  // out of kDrawRoll: what the odds show and what is drawn
RewardData DrawEq();                  // not granted

bool IsEqDraw(const ShopSpecData& spec);  // for gems, which its grant takes itself
bool IsLessonDrawLeft();                  // the tutorial pays for the smallest one, once
void EqBuy(const ShopSpecData& spec);     // a full bag or too few gems take nothing
inline Notice<> OnGemsShortForDraw;
void RewardEq(const ShopSpecData& spec);  // the draw without its price

std::vector<RewardData> EqPackageContents(const ShopSpecData& spec);  // empty: it is no kit
void EqPackageBuy(const ShopSpecData& spec);

}  // namespace Utils
