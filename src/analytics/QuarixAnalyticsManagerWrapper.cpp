#include "analytics/QuarixAnalyticsManagerWrapper.h"

#include "engine/scene/Resources.h"
#include "shop/model/StoreProduct.h"

namespace QuarixAnalyticsManagerWrapper {

using Analytics::Report;

void Init() { NotBuilt("analytics: start the platform brand's client"); }

void LogLevelClear(double secondsOnStage) { Report("level_clear", secondsOnStage); }

void LogLevelFailed(double secondsOnStage) { Report("level_fail", secondsOnStage); }

void LogDungeonStart(Text purpose) { Report("dungeon_start", purpose); }

void LogSkinEarned(Text key, Text source) { Report("skin_earned", key, source); }

void LogDailyQuestClear(int questId) {
    Report("daily_quest_clear", questId, DailyQuestClearCount, DailyQuestTotalCount);
}

void LogWeeklyQuestClear(int questId) {
    Report("weekly_quest_clear", questId, WeeklyQuestClearCount, WeeklyQuestTotalCount);
}

void LogBoardInfo(int movePos, int formerPos, int diceSum, bool startPass) {
    Report("board_info", movePos, formerPos, diceSum, startPass);
}

void LogCurrencyEarned(Text type, Text source, uint64_t quantity) { Report("currency_earned", type, source, quantity); }

void LogCurrencySpent(Text type, Text purpose, uint64_t quantity) { Report("currency_spent", type, purpose, quantity); }

void LogItemUsed(Text type, Text purpose, int quantity, int level) {
    Report("item_used", type, purpose, quantity, level);
}

void LogGoldErrorInfo(uint64_t value, Text at, Text detail) { Report("gold_error_info", value, at, detail); }

void LogStageGoldErrorInfo(uint64_t stage, double perValue, double playerFigure, double result, uint64_t resultUlong) {
    Report("gold_error_stage_info", stage, perValue, playerFigure, result, resultUlong);
}

void LogPurchaseInitiatedEvent(const StoreProduct& product) {
    Report("purchase_initiated", product.localizedPrice, product.isoCurrencyCode, product.storeSpecificId, product.id);
}

void LogPurchaseEvent(const StoreProduct& product) {
    Report("purchase", product.localizedPrice, product.isoCurrencyCode, product.storeSpecificId, product.id);
}

void LogRewardAdsImpression(Text source) { Report("reward_ads_impression", source); }

void LogRewardAdsFinished(Text source) { Report("reward_ads_finished", source); }

void LogInterstitialAdsImpression(Text source) { Report("interstitial_ads_impression", source); }

}  // namespace QuarixAnalyticsManagerWrapper
