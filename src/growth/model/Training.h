// The rules around the training's levels: their reports, and the red dot.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Training {

inline constexpr std::string_view kRedDot = "reinforce";
uint64_t ResetPrice();  // gems, for the lasting levels

// For a run of level-ups of one stat: the button's event, the quests and the festival's pass.
void ReportLevelUps(const std::string& key, bool permanent, int32_t count);
void ReportSpentGold();  // of each stat, since the last call

// While it is registered, the red dot says whether the gold suffices for a level.
void RegisterNotificationEvent();
void UnregisterNotificationEvent();

}  // namespace Training
