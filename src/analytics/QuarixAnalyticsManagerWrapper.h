// The events for the platform brand's analytics.
#pragma once

#include "analytics/AnalyticsEvent.h"

struct StoreProduct;

namespace QuarixAnalyticsManagerWrapper {

using Analytics::Text;

void Init();  // after the sign-in

// ---- Stages and dungeons
void GameReadyEvent();
void LogLevelStart();
void LogBestStgae();
void LogStageRush();
void LogLevelClear(double secondsOnStage);
void LogLevelFailed(double secondsOnStage);
void LogDungeonStart(Text purpose);
void LogDungeonClear();
void LogDungeonFail();  // of the last one started

// ---- Growth, quests and events
void LogPlayerLevelUp();
void LogVipLevelUp();
void LogCloverBuffLevel();
void LogSeasonPassClear();
void LogBiSeasonPassClear();
void LogSkinEarned(Text key, Text source);
// A quest writes these before it reports its claim.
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
