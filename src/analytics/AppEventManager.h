// The older catalogue of analytics events, and the milestones for attribution. Raise an event after the action has
// taken effect.
#pragma once

#include "analytics/AnalyticsEvent.h"
#include "data/StageType.h"

namespace AppEventManager {

using Analytics::Text;

// ---- Sessions and faults
void FirstLogin();
void SessionStart();
void LoseFocus();
void LinkedPlatformPaste();
void BUTTON_CLICKED_MIN();  // sends the counted clicks
void SPEC_OPTION_NULL(Text missingOption);
void Crash(Text message);

// ---- Stages and dungeons. A dungeon's `number` is its difficulty, counted from 0.
void FirstEnterStage();
void UpdateBestStage(uint64_t stage);
void StageFailed(uint64_t stage, Text reason);
void ReturningStage(uint64_t stage);  // the stage left by a rebirth
void EnterDungeon(eStageType type, int number);
void ExitDungeon(eStageType type, int number, Text dungeonResult);
void DUNGEON_END(eStageType dungeonType, int level, Text type, Text ad);

// ---- Growth and quests. The events in capitals take texts: pass a number as NumberText(n).
void MissionComplete();
void WeaponInfo();
void QUSET_CLEAR(Text questGroup, Text questType, Text rewardType, Text amount);
void COSTUME_EARNED(Text key, Text costumeId, Text currency, Text price);  // key: "normal", "normal_sale", "event"
void TRAINING_INFO(Text atk, Text hp, Text hpRecover);

// ---- Gems, purchases and advertisements
void UseJewel(Text itemId, Text itemDetail, uint64_t amount, Text category);
void GetJewel(Text acquisitionFrom, uint64_t amount, Text category);
void ShowRewardAd(Text adType);
void InAppPurchase(Text purchaseId);
void SHOW_SPECIAL_PACKAGE(Text shopSpecPid);
void PURCHASE_SPECIAL_PACKAGE(Text shopSpecPid, Text time_to_purchase, int64_t equipment_type_1,
                              int64_t equipment_type_2, int64_t fairy_area_1, int64_t fairy_area_2);

// ---- Season and biweekly events. `days`: whole days since the event began. `event_key`: "event_" and its id.
// `paidPass`: "YES" or "NO".
void EVENT_CURRENCY_EARNED(Text category, Text categoryDetail, Text amount);
void EVENT_CURRENCY_SPENT(Text category, Text categoryDetail, Text amount);
void EVENT_GAME(Text count, Text reward, Text amount, Text restart);
void EVENT_PASS_GET_GIFT(Text stepId, Text itemType, Text amount, Text days, Text event_key, Text paidPass);
void PURCHASED_EVENT_SHOP(Text productId, Text passStep, Text days, Text event_key, Text paidPass);
void EVENT_RANDOM_BOARD_GET_GIFT(Text itemType, Text amount, Text reset_count, Text days, Text event_key,
                                 Text paidPass);

namespace AttributionCustomEvent {

// It is called like a function, and can stand in a table. Its name finds its token in the settings.
struct Milestone {
    Text name;
    bool paired = false;  // the mobile analytics service hears of it too
    void operator()() const;
};
inline constexpr bool kPaired = true;

// Each once on a device, when that long has passed since the first start.
void D1Retention();
void D7Retention();
inline constexpr Milestone Session{"Session"}, RoyalUser{"loyal_5d", kPaired};
inline constexpr Milestone RewardedAdComplete{"Ad_Reward_Completed", kPaired},
    InterstitialAdComplete{"Ad_Interstitial_Completed", kPaired};
inline constexpr Milestone StageClear200{"Stage_Clear_200", kPaired}, StageClear400{"Stage_Clear_400", kPaired},
    StageClear600{"Stage_Clear_600", kPaired}, StageClear800{"Stage_Clear_800", kPaired},
    StageClear1000{"Stage_Clear_1000", kPaired};
inline constexpr Milestone Level3{"level_03", kPaired}, Level5{"level_05", kPaired}, Level6{"level_06", kPaired},
    Level20{"level_20"}, Level30{"level_30"}, Level60{"level_60"};
inline constexpr Milestone TutorialComplete{"Tutorial_Completed", kPaired}, ShopOpen{"first_shop_open", kPaired},
    VisitShop{"Shop_Visit", kPaired}, FairyUnlock{"ewk_fairy_unlock"}, MonsterCardUnlock{"ewk_monstercard_unlock"};
inline constexpr Milestone ArtifactB{"ewk_artifact_b"}, ArtifactA{"ewk_artifact_a"};  // relic grades 2 and 3
inline constexpr Milestone DungeonClear{"ewk_dungeon_clear"}, QuestClear{"ewk_quest_clear"}, Return{"return"};

}  // namespace AttributionCustomEvent

}  // namespace AppEventManager
