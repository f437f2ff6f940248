// The server's clock may once have run ahead, as it does when the date of this device is set wrong. What was stored
// then would keep its player waiting until that date.
#pragma once

#include <string>

#include "core/DateText.h"

namespace KZ {
struct PlayerData;
}

namespace SavedTimes {

void Limit(std::string& time, DateTime latest);  // an unreadable one stays
void LimitAll(KZ::PlayerData& record);           // at every start: none lies further ahead than its own interval

}  // namespace SavedTimes
