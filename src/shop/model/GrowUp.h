// What the growth boost adds. Its time is in GamePlayData.
#pragma once

#include <cstdint>
#include <string_view>

namespace Utils {

int32_t GrowUpPercent(std::string_view of);  // "GOLD" or "EXP", at the hero's present level
int32_t GrowUpGoldGain();  // what it makes of this hero's gold, in percent: it also joins his other bonuses

}  // namespace Utils
