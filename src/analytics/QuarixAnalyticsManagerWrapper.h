// The events for the platform brand's analytics.
#pragma once

#include "analytics/AnalyticsEvent.h"
#include "engine/scene/Resources.h"

namespace QuarixAnalyticsManagerWrapper {

using Analytics::Event, Analytics::Text;

inline void Init() { NotBuilt("analytics: start the platform brand's client"); }  // after the sign-in

inline constexpr Event<> GameReadyEvent{"game_ready"}, LogLevelStart{"level_start"}, LogBestStgae{"best_stage"},
    LogStageRush{"stage_rush"}, LogDungeonClear{"dungeon_clear"}, LogDungeonFail{"dungeon_fail"},
    LogPlayerLevelUp{"player_levelup"}, LogVipLevelUp{"vip_levelup"}, LogCloverBuffLevel{"clover_buff_level"};
inline constexpr Event<double> LogLevelClear{"level_clear"}, LogLevelFailed{"level_fail"};  // seconds on the stage
// Currency, its source or purpose, amount.
inline constexpr Event<Text, Text, uint64_t> LogCurrencyEarned{"currency_earned"}, LogCurrencySpent{"currency_spent"};
inline constexpr Event<Text, Text> LogSkinEarned{"skin_earned"};                   // key, source
inline constexpr Event<uint64_t, Text, Text> LogGoldErrorInfo{"gold_error_info"};  // amount, at, detail
// Stage, percent, the player's factor, the result, the result as a whole number.
inline constexpr Event<uint64_t, double, double, double, uint64_t> LogStageGoldErrorInfo{"gold_error_stage_info"};

}  // namespace QuarixAnalyticsManagerWrapper
