// The newer catalogue of analytics events. `at` and `detail` name the place in the game.
#pragma once

#include "analytics/AnalyticsEvent.h"
#include "rules/StageType.h"

ENUM(eFunnel, APP_LAUNCHED, TITLE_SCREEN_IS_DISPLAYED, RESOURCE_LOADED, FIRST_CUTSCENE_STARTED, FIRST_CUTSCENE_ENDED,
     FIRST_DIALOGUE_STARTED, FIRST_DIALOGUE_ENDED, SWORD_SKILL_2_MISSION_FINISHED, STAGE_9_MISSION_FINISHED,
     BOW_PROFICIENCY_4_MISSION_FINISHED, DAGGER_EQUIP_MISSION_FINISHED, STAGE_22_MISSION_FINISHED,
     AUTO_PLAY_MISSION_FINISHED)

namespace NewAppEvent {

using Analytics::Event, Analytics::Text;

inline constexpr Event<> AppLaunched{"APP_LAUNCHED"}, StateInfo{"STATE_INFO"}, HeroLevelUp{"USER_LEVEL_UP"};
inline constexpr Event<eFunnel, int> InitialLaunchFunnel{"INITIAL_LAUNCH_FUNNEL"};  // step, -1
inline constexpr Event<Text> ReviewClosed{"REVIEW_POPUP"};                          // "true": accepted

// Amount, at, currency, detail; then the currency's detail; then how much was missing.
inline constexpr Event<uint64_t, Text, Text, Text> HardCurrencyEarned{"HARD_CURRENCY_EARNED"},
    HardCurrencySpent{"HARD_CURRENCY_SPENT"};
inline constexpr Event<uint64_t, Text, Text, Text, Text> SoftCurrencyEarned{"SOFT_CURRENCY_EARNED"},
    SoftCurrencySpent{"SOFT_CURRENCY_SPENT"};
inline constexpr Event<uint64_t, Text, Text, Text, Text, uint64_t> CurrencyLack{"CURRENCY_LACK"};

// Amount, at, detail; then the kind of ticket.
inline constexpr Event<int, Text, Text> VipPointEarned{"VIP_POINT_EARNED"};
inline constexpr Event<int, int, int> SeasonPassPointEarned{"SEASON_PASS_POINT_EARNED"};
inline constexpr Event<int, Text, Text, Text> PlayingTicketEarned{"PLAYING_TICKET_EARNED"},
    PlayingTicketSpent{"PLAYING_TICKET_SPENT"};
// Amount, the pass's key, its theme, the source of the points.
inline constexpr Event<int, Text, int, int> BiweeklyPassPointEarned{"BIWEEKLY_PASS_POINT_EARNED"};
// The step reached.
inline constexpr Event<int> SeasonPassPurchased{"SEASON_PASS_PURCHASED"},
    BiweeklyPassPurchased{"BIWEEKLY_PASS_PURCHASED"};

// At, detail, key, series, grade, level.
inline constexpr Event<Text, Text, Text, int, int, int> EquipmentEarned{"EQUIPMENT_EARNED"};
inline constexpr Event<Text, Text, int, int> FairyEarned{"FAIRY_EARNED"};         // at, detail, pet, grade
inline constexpr Event<int, int, uint64_t, Text> SkillLevelUp{"SKILL_LEVEL_UP"};  // level, skill, cost, currency
inline constexpr Event<Text, int> ProficiencyLevelUp{"PROFICIENCY_UP"};           // weapon class, level

inline constexpr Event<uint64_t> UpdateBestStageAppEvent{"BEST_STAGE_UPDATED"};
inline constexpr Event<uint64_t, Text> UserStageFailed{"USER_STAGE_FAILED"};              // stage, reason
inline constexpr Event<uint64_t, int> BossClearRewardEarned{"BOSS_CLEAR_REWARD_EARNED"};  // stage, area
inline constexpr Event<int, int> BreakthroughStart{"BREAKTHROUGH_START"};                 // rushes, stages
// Dungeon, level, result, "YES" when an advertisement paid the entry, and the run's two end figures.
inline constexpr Event<eStageType, int, Text, Text, int64_t, int64_t> DungeonEnd{"DUNGEON_END"};

}  // namespace NewAppEvent
