#include "analytics/AppEventManager.h"

namespace AppEventManager {

using Analytics::Report;

void SPEC_OPTION_NULL(Text missingOption) { Report("SPEC_OPTION_NULL", missingOption); }

void Crash(Text message) { Report("CRASH", message); }

void UpdateBestStage(uint64_t stage) { Report("UPDATE_BEST_STAGE", stage); }

void StageFailed(uint64_t stage, Text reason) { Report("STAGE_FAILED", stage, reason); }

void ReturningStage(uint64_t stage) { Report("RETURNING_STAGE", stage); }

void EnterDungeon(eStageType type, int number) { Report("ENTER_DUNGEON", type, number); }

void ExitDungeon(eStageType type, int number, Text dungeonResult) {
    Report("EXIT_DUNGEON", type, number, dungeonResult);
}

void DUNGEON_END(eStageType dungeonType, int level, Text type, Text ad) {
    Report("DUNGEON_END", dungeonType, level, type, ad);
}

void QUSET_CLEAR(Text questGroup, Text questType, Text rewardType, Text amount) {
    Report("QUEST_CLEAR", questGroup, questType, rewardType, amount);
}

void COSTUME_EARNED(Text key, Text costumeId, Text currency, Text price) {
    Report("COSTUME_EARNED", key, costumeId, currency, price);
}

void TRAINING_INFO(Text atk, Text hp, Text hpRecover) { Report("TRAINING_INFO", atk, hp, hpRecover); }

void UseJewel(Text itemId, Text itemDetail, uint64_t amount, Text category) {
    Report("USE_JEWEL", itemId, itemDetail, amount, category);
}

void GetJewel(Text acquisitionFrom, uint64_t amount, Text category) {
    Report("GET_JEWEL", acquisitionFrom, amount, category);
}

void ShowRewardAd(Text adType) { Report("SHOW_REWARD_AD", adType); }

void InAppPurchase(Text purchaseId) { Report("IN_APP_PURCHASE_SUCCESS", purchaseId); }

void SHOW_SPECIAL_PACKAGE(Text shopSpecPid) { Report("SHOW_SPECIAL_PACKAGE", shopSpecPid); }

void PURCHASE_SPECIAL_PACKAGE(Text shopSpecPid, Text time_to_purchase, int64_t equipment_type_1,
                              int64_t equipment_type_2, int64_t fairy_area_1, int64_t fairy_area_2) {
    Report("PURCHASE_SPECIAL_PACKAGE", shopSpecPid, time_to_purchase, equipment_type_1, equipment_type_2, fairy_area_1,
           fairy_area_2);
}

void EVENT_CURRENCY_EARNED(Text category, Text categoryDetail, Text amount) {
    Report("EVENT_CURRENCY_EARNED", category, categoryDetail, amount);
}

void EVENT_CURRENCY_SPENT(Text category, Text categoryDetail, Text amount) {
    Report("EVENT_CURRENCY_SPENT", category, categoryDetail, amount);
}

void EVENT_GAME(Text count, Text reward, Text amount, Text restart) {
    Report("EVENT_GAME", count, reward, amount, restart);
}

void EVENT_PASS_GET_GIFT(Text stepId, Text itemType, Text amount, Text days, Text event_key, Text paidPass) {
    Report("EVENT_PASS_GET_GIFT", stepId, itemType, amount, days, event_key, paidPass);
}

void PURCHASED_EVENT_SHOP(Text productId, Text passStep, Text days, Text event_key, Text paidPass) {
    Report("PURCHASED_EVENT_SHOP", productId, passStep, days, event_key, paidPass);
}

void EVENT_RANDOM_BOARD_GET_GIFT(Text itemType, Text amount, Text reset_count, Text days, Text event_key,
                                 Text paidPass) {
    Report("EVENT_RANDOM_BOARD_GET_GIFT", itemType, amount, reset_count, days, event_key, paidPass);
}

}  // namespace AppEventManager
