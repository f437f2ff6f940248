// Rushes for an advertisement, once in each cool-down. `Utils::IsRushAd` says whether the cool-down is over.
#pragma once

#include <cstdint>

#include "core/DateText.h"

namespace RushAd {

int32_t RechargeCount();
DateTime CoolDownEnd();
void Recharge();  // and begins the cool-down

}  // namespace RushAd
