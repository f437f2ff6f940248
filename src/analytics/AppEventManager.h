// The older catalogue of analytics events, and the milestones for attribution.
#pragma once

#include "analytics/AnalyticsEvent.h"
#include "rules/StageType.h"

namespace AppEventManager {

using Analytics::Event, Analytics::Text;

inline constexpr Event<Text, Text, uint64_t, Text> UseJewel{"USE_JEWEL"};   // item, its detail, amount, category
inline constexpr Event<Text, uint64_t, Text> GetJewel{"GET_JEWEL"};         // from, amount, category
inline constexpr Event<uint64_t> ReturningStage{"RETURNING_STAGE"};         // the stage left by a rebirth
inline constexpr Event<eStageType, int, Text> ExitDungeon{"EXIT_DUNGEON"};  // dungeon, level, result
inline constexpr Event<Text> SPEC_OPTION_NULL{"SPEC_OPTION_NULL"};          // the missing option
inline constexpr Event<> LinkedPlatformPaste{"LINKED_PLATFORM_PASTE"};

namespace AttributionCustomEvent {
inline constexpr Event<> StageClear200{"Stage_Clear_200"}, StageClear400{"Stage_Clear_400"},
    StageClear600{"Stage_Clear_600"}, StageClear800{"Stage_Clear_800"}, StageClear1000{"Stage_Clear_1000"};
inline constexpr Event<> Level3{"level_03"}, Level5{"level_05"}, Level6{"level_06"}, Level20{"level_20"},
    Level30{"level_30"}, Level60{"level_60"};
inline constexpr Event<> TutorialComplete{"Tutorial_Completed"}, ShopOpen{"first_shop_open"},
    MonsterCardUnlock{"ewk_monstercard_unlock"}, RoyalUser{"loyal_5d"}, Return{"return"};
}  // namespace AttributionCustomEvent

}  // namespace AppEventManager
