// The rules around the training's levels: their reports, and the red dot.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Training {

inline constexpr std::string_view kRedDot = "reinforce";
uint64_t ResetPrice();  // gems, for the lasting levels

void ReportLevelUps(const std::string& key, bool permanent);  // the button's event, for a run of presses
void ReportSpentGold();                                       // of each stat, since the last call

// While it is registered, the red dot says whether the gold suffices for a level.
void RegisterNotificationEvent();
void UnregisterNotificationEvent();

}  // namespace Training
