// The older catalogue of analytics events, and the milestones for attribution. Raise an event after the action has
// taken effect.
#pragma once

#include "analytics/AnalyticsEvent.h"
#include "rules/StageType.h"

namespace AppEventManager {

using Analytics::Event, Analytics::Text;

// ---- Sessions and faults
inline constexpr Event FirstLogin{"FIRST_LOGIN"}, SessionStart{"SESSION_START"}, LoseFocus{"LOSE_FOCUS"},
    LinkedPlatformPaste{"LINKED_PLATFORM_PASTE"};
inline constexpr Event BUTTON_CLICKED_MIN{"BUTTON_CLICKED_MIN"};  // sends the counted clicks
void SPEC_OPTION_NULL(Text missingOption);
void Crash(Text message);

// ---- Stages and dungeons. A dungeon's `number` is its difficulty, counted from 0.
inline constexpr Event FirstEnterStage{"FIRST_ENTER_STAGE"};
void UpdateBestStage(uint64_t stage);
void StageFailed(uint64_t stage, Text reason);
void ReturningStage(uint64_t stage);  // the stage left by a rebirth
void EnterDungeon(eStageType type, int number);
void ExitDungeon(eStageType type, int number, Text dungeonResult);
void DUNGEON_END(eStageType dungeonType, int level, Text type, Text ad);

// ---- Growth and quests. The events in capitals take texts: pass a number as NumberText(n).
inline constexpr Event MissionComplete{"MISSION_COMPLETE"}, WeaponInfo{"WEAPON_INFO"};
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
inline constexpr Event Session{"Session"}, D1Retention{"D1_Retention"}, D7Retention{"D7_Retention"},
    RoyalUser{"loyal_5d"};
inline constexpr Event RewardedAdComplete{"Ad_Reward_Completed"}, InterstitialAdComplete{"Ad_Interstitial_Completed"};
inline constexpr Event StageClear200{"Stage_Clear_200"}, StageClear400{"Stage_Clear_400"},
    StageClear600{"Stage_Clear_600"}, StageClear800{"Stage_Clear_800"}, StageClear1000{"Stage_Clear_1000"};
inline constexpr Event Level3{"level_03"}, Level5{"level_05"}, Level6{"level_06"}, Level20{"level_20"},
    Level30{"level_30"}, Level60{"level_60"};
inline constexpr Event TutorialComplete{"Tutorial_Completed"}, ShopOpen{"first_shop_open"}, VisitShop{"Shop_Visit"},
    FairyUnlock{"ewk_fairy_unlock"}, MonsterCardUnlock{"ewk_monstercard_unlock"};
inline constexpr Event ArtifactB{"ewk_artifact_b"}, ArtifactA{"ewk_artifact_a"};  // relic grades 2 and 3
inline constexpr Event DungeonClear{"ewk_dungeon_clear"}, QuestClear{"ewk_quest_clear"}, Return{"return"};
}  // namespace AttributionCustomEvent

}  // namespace AppEventManager
