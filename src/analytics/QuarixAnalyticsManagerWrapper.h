// The events for the platform brand's analytics.
#pragma once

#include "analytics/AnalyticsEvent.h"

struct StoreProduct;

namespace QuarixAnalyticsManagerWrapper {

using Analytics::Event, Analytics::Text;

void Init();  // after the sign-in

// ---- Stages and dungeons
inline constexpr Event GameReadyEvent{"game_ready"}, LogLevelStart{"level_start"}, LogBestStgae{"best_stage"},
    LogStageRush{"stage_rush"};
void LogLevelClear(double secondsOnStage);
void LogLevelFailed(double secondsOnStage);
void LogDungeonStart(Text purpose);
inline constexpr Event LogDungeonClear{"dungeon_clear"}, LogDungeonFail{"dungeon_fail"};  // of the last one started

// ---- Growth, quests and events
inline constexpr Event LogPlayerLevelUp{"player_levelup"}, LogVipLevelUp{"vip_levelup"},
    LogCloverBuffLevel{"clover_buff_level"}, LogSeasonPassClear{"seasonpass_clear"},
    LogBiSeasonPassClear{"bi_seasonpass_clear"};
void LogSkinEarned(Text key, Text source);
// The quest window writes these whenever it shows a list.
inline int DailyQuestClearCount = 0, DailyQuestTotalCount = 0, WeeklyQuestClearCount = 0, WeeklyQuestTotalCount = 0;
void LogDailyQuestClear(int questId);
void LogWeeklyQuestClear(int questId);
void LogBoardInfo(int movePos, int formerPos, int diceSum, bool startPass);

// ---- Currencies and items
void LogCurrencyEarned(Text type, Text source, uint64_t quantity);
void LogCurrencySpent(Text type, Text purpose, uint64_t quantity);
void LogItemUsed(Text type, Text purpose, int quantity, int level);
void LogGoldErrorInfo(uint64_t value, Text at, Text detail);
void LogStageGoldErrorInfo(uint64_t stage, double perValue, double playerFigure, double result, uint64_t resultUlong);

// ---- Purchases and advertisements. `source` is the placement.
void LogPurchaseInitiatedEvent(const StoreProduct& product);
void LogPurchaseEvent(const StoreProduct& product);
void LogRewardAdsImpression(Text source);
void LogRewardAdsFinished(Text source);
void LogInterstitialAdsImpression(Text source);

}  // namespace QuarixAnalyticsManagerWrapper
