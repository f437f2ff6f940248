/*
 * Raises the platform brand's events. An event function passes its own parameters to Log, which
 * goes through Analytics::Raise, so listeners hear of the event first; the sending step then calls
 * LogEvent, which adds the brand's common parameters and hands the whole to the client. Init makes
 * that client, and until then events still reach the listeners but go no further. The purpose of a
 * dungeon is kept from its start, because the events for its end are not given one.
 */
#include "analytics/QuarixAnalyticsManagerWrapper.h"

#include "analytics/PlayerFacts.h"
#include "analytics/PlayerPlace.h"
#include "analytics/brand/BrandEvents.h"
#include "analytics/brand/QuarixAnalyticsManager.h"
#include "analytics/services/AnalyticsServices.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/StoreProduct.h"
#include "engine/io/Storage.h"

namespace QuarixAnalyticsManagerWrapper {

namespace {

using Analytics::Own;
using Player = PlayerDataManager;

// Null until Init has made it; both sending paths test this.
Ref<Quarix::QuarixAnalyticsManager> client;
// A copy of its own, since a Text only looks at characters that may be gone when the dungeon ends.
// It is empty before the first start and is not cleared at the end.
std::string lastDungeonPurpose;

// The lambda holds `event` and `own` by reference, and the list's elements live only as long as
// the caller's expression. The sending must therefore be over when Raise returns; a send put off
// until later would need copies.
void Log(Text event, Own own = {}) {
    Analytics::Raise(event, own, [&] { LogEvent(event, own); });
}

// Shared by both purchase events, so that they carry the same fields. The source is the window
// opened last, not a placement given by the caller.
void LogProduct(Text event, const StoreProduct& product) {
    Log(event, {{"price", product.localizedPrice},
                {"currency", product.isoCurrencyCode},
                {"sku", product.storeSpecificId},
                {"internal_sku", product.id},
                {"source", Analytics::lastWindow}});
}

// Without a player record the level is 0, so the buff event still carries all its fields.
int32_t CloverLevel(CloverType type) {
    return Player::playerData ? Player::playerData->clover.GetLevel(int32_t(type)) : 0;
}

}  // namespace

void Init() {
    // A second call changes nothing. A call made before the services run leaves no client behind,
    // so a later call can still make it.
    if (client || !AnalyticsServices::Instance) return;
    client = AnalyticsServices::Instance->node->Add<Quarix::QuarixAnalyticsManager>(
        Quarix::UserInformation{NumberText(Player::UID), Files::DeviceId()});
    // The client is initialized from the callback of its configuration, not directly after it is
    // added.
    client->LoadConfig("services", [] { client->Initialize(); });
}

// The event's own parameters come first and the common ones after them. Nothing looks for
// duplicates here, so a name used in both lists would be passed on twice.
void LogEvent(Text key, const Analytics::Parameters& parameters) {
    if (!client) return;
    // Read at the moment of sending, so these facts describe the player as of now; with no client
    // they are not gathered at all.
    const Analytics::Parameters common = PlayerFacts::Brand();
    // Building this vector converts each Parameter to an EventParam, which holds either a text or
    // a double.
    std::vector<Quarix::EventParam> all(parameters.begin(), parameters.end());
    all.insert(all.end(), common.begin(), common.end());
    client->LogEvent(key, std::move(all));
}

// ---- Stages and dungeons

void GameReadyEvent() { Log("game_ready"); }
void LogLevelStart() { Log("level_start"); }
void LogBestStgae() { Log("best_stage"); }
void LogStageRush() { Log("stage_rush"); }
void LogLevelClear(double secondsOnStage) { Log("level_clear", {{"passed_time", secondsOnStage}}); }
void LogLevelFailed(double secondsOnStage) { Log("level_fail", {{"passed_time", secondsOnStage}}); }
// Reports the purpose that LogDungeonStart kept, so a start must come first. A second start
// replaces the purpose of the one before.
void LogDungeonClear() { Log("dungeon_clear", {{"purpose", lastDungeonPurpose}}); }
void LogDungeonFail() { Log("dungeon_fail", {{"purpose", lastDungeonPurpose}}); }

void LogDungeonStart(Text purpose) {
    // Stored before the event is raised, so a listener that reports the end at once would already
    // find the new purpose.
    lastDungeonPurpose = purpose;
    Log("dungeon_start", {{"purpose", purpose}});
}

// ---- Growth, quests and events

void LogPlayerLevelUp() { Log("player_levelup"); }
void LogVipLevelUp() { Log("vip_levelup"); }
void LogSeasonPassClear() { Log("seasonpass_clear"); }
void LogBiSeasonPassClear() { Log("bi_seasonpass_clear"); }
void LogSkinEarned(Text key, Text source) { Log("skin_earned", {{"key", key}, {"source", source}}); }

void LogCloverBuffLevel() {
    Log("clover_buff_level", {{"buff_attack", CloverLevel(CloverType::Attack_damage_per)},
                              {"buff_critical", CloverLevel(CloverType::Critical_power)},
                              {"buff_boss", CloverLevel(CloverType::Boss_monster_damage_per)},
                              {"buff_skill", CloverLevel(CloverType::Skill_damage)},
                              {"buff_speed", CloverLevel(CloverType::Game_speed)}});
}

// Only the quest's id is passed in; both counts are read from the shared variables at this moment,
// so they must be up to date before the call.
void LogDailyQuestClear(int questId) {
    Log("daily_quest_clear",
        {{"quest_id", questId}, {"quest_clear", DailyQuestClearCount}, {"quest_count", DailyQuestTotalCount}});
}

void LogWeeklyQuestClear(int questId) {
    Log("weekly_quest_clear",
        {{"quest_id", questId}, {"quest_clear", WeeklyQuestClearCount}, {"quest_count", WeeklyQuestTotalCount}});
}

// The flag goes out as the text "True" or "False", while the positions and the sum stay numbers.
void LogBoardInfo(int movePos, int formerPos, int diceSum, bool startPass) {
    Log("board_info", {{"move_position", movePos},
                       {"former_position", formerPos},
                       {"event_dice_sum", diceSum},
                       {"start_pass", startPass}});
}

// ---- Currencies and items

void LogCurrencyEarned(Text type, Text source, uint64_t quantity) {
    Log("currency_earned", {{"type", type}, {"quantity", quantity}, {"source", source}});
}

void LogCurrencySpent(Text type, Text purpose, uint64_t quantity) {
    Log("currency_spent", {{"type", type}, {"purpose", purpose}, {"quantity", quantity}});
}

// The one event without the common parameters.
void LogItemUsed(Text type, Text purpose, int quantity, int level) {
    // A named list keeps its elements alive until the function ends, so both the listeners and the
    // lambda can read them. It calls the client directly because LogEvent would add the common
    // parameters.
    const Own own{{"type", type}, {"purpose", purpose}, {"quantity", quantity}, {"level", level}};
    Analytics::Raise("item_used", own, [&] {
        if (client) client->LogEvent("item_used", std::vector<Quarix::EventParam>(own.begin(), own.end()));
    });
}

void LogGoldErrorInfo(uint64_t value, Text at, Text detail) {
    Log("gold_error_info", {{"quantity", value}, {"at", at}, {"at_detail", detail}});
}

void LogStageGoldErrorInfo(uint64_t stage, double perValue, double playerFigure, double result, uint64_t resultUlong) {
    // The three fractions are narrowed to float and keep about seven significant digits: 123456789
    // goes out as 123456792. The whole-number result beside them is not narrowed this way.
    Log("gold_error_stage_info", {{"stage", stage},
                                  {"per_value", float(perValue)},
                                  {"player_figure", float(playerFigure)},
                                  {"result", float(result)},
                                  {"result_ulong", resultUlong}});
}

// ---- Purchases and advertisements

void LogPurchaseInitiatedEvent(const StoreProduct& product) { LogProduct("purchase_initiated", product); }
void LogPurchaseEvent(const StoreProduct& product) { LogProduct("purchase", product); }
void LogRewardAdsImpression(Text source) { Log("reward_ads_impression", {{"source", source}}); }
void LogRewardAdsFinished(Text source) { Log("reward_ads_finished", {{"source", source}}); }
void LogInterstitialAdsImpression(Text source) { Log("interstitial_ads_impression", {{"source", source}}); }

}  // namespace QuarixAnalyticsManagerWrapper
