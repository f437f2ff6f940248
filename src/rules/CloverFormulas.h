// The clover buffs, by the slots of CloverType, and the game speed that the fifth of them allows.
#pragma once

#include <cstdint>

namespace Utils {

bool IsCloverActive(int32_t slot);
void CloverAddExp(int32_t exp);  // to every active slot
bool CloverLevelUpCheck(int32_t slotIdx);
float GetTimeScaleGameSpeed();

}  // namespace Utils
