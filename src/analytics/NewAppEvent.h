// The newer catalogue of analytics events. Raise an event after the action has taken effect. `at` and `at_detail` name
// the place in the game; `type` and `type_detail` name a currency or a kind.
#pragma once

#include <span>

#include "analytics/AnalyticsEvent.h"
#include "data/StageType.h"

enum class eBiweeklyEventPassPointRewardType : int;
enum class eSeasonQuestType : int;
enum class eWeaponClass : int;

ENUM(eFunnel, APP_LAUNCHED, TITLE_SCREEN_IS_DISPLAYED, RESOURCE_LOADED, FIRST_CUTSCENE_STARTED, FIRST_CUTSCENE_ENDED,
     FIRST_DIALOGUE_STARTED, FIRST_DIALOGUE_ENDED, SWORD_SKILL_2_MISSION_FINISHED, STAGE_9_MISSION_FINISHED,
     BOW_PROFICIENCY_4_MISSION_FINISHED, DAGGER_EQUIP_MISSION_FINISHED, STAGE_22_MISSION_FINISHED,
     AUTO_PLAY_MISSION_FINISHED)

namespace NewAppEvent {

using Analytics::Text;

// ---- Sessions and state
inline bool funnelLocked = false;  // every guide mission is done: the first launch's steps are no longer reported
void AppLaunched();
void SessionConnect();
void StateInfo();
void InitialLaunchFunnel(eFunnel funnel, int stepNumber = -1);
void ReviewClosed(Text accepted);  // "true" or "false"
void ReportATT(bool allowed);
void DeepLinkRewarded(Text itemType, int amount);

// ---- The shop and advertisements
void OpenShop();
void ViewShopTime(int seconds);
void ViewShopTab(Text at);
void ViewShopBanner(int secondsSinceStart, Text product_id, float product_price);
void InAppPurchase(float price_usd, Text at, Text product_id);
void InAppPopupPurchase(Text product_id);
void PayReceipt(Text type, Text at, Text product_id);
void AdStart(Text at);
void AdRewarded(Text at);

// ---- Currencies
void HardCurrencyEarned(uint64_t amount, Text at, Text type, Text at_detail);
void HardCurrencySpent(uint64_t amount, Text at, Text type, Text at_detail);
void SoftCurrencyEarned(uint64_t amount, Text at, Text type, Text at_detail, Text type_detail);
void SoftCurrencySpent(uint64_t amount, Text at, Text type, Text at_detail, Text type_detail);
void CurrencyLack(uint64_t asked, Text at, Text type, Text at_detail, Text type_detail, uint64_t missing);
void VipPointEarned(int amount, Text at, Text at_detail);
void PlayingTicketEarned(int amount, Text at, Text at_detail, Text type);
void PlayingTicketSpent(int amount, Text at, Text at_detail, Text type);

// ---- Passes. `type`: "Activated" for a paid pass, else "Free". `key`: the pass's name and number.
void SeasonPassPurchased(int step);
void SeasonPassPointEarned(int amount, eSeasonQuestType at, eStageType at_detail);
void SeasonPassRewardEarned(Text type, Text key, int step);
void BiweeklyPassPurchased(int step);
void BiweeklyPassPointEarned(int amount, Text key, int event_theme, eBiweeklyEventPassPointRewardType rewardType);
void BiweeklyPassRewardEarned(Text type, Text key, int event_theme, int reward_id);
void BiweeklyPiggyRewardEarned(Text type, Text key, int event_theme, Text is_last, int points_over_100);

// ---- Stages and dungeons. A dungeon's `level` counts from 1; `ad` is "YES" unless the entry was free, then "NO".
void ReturnStart();
void BestStageUpdated(uint64_t stage);
inline void UpdateBestStageAppEvent(uint64_t stage) { BestStageUpdated(stage); }
void UserStageFailed(uint64_t stage, Text reason);
void BossClearRewardEarned(uint64_t stage, int worldId);
void BreakthroughStart(int rushes, int stages);
void DungeonStart(eStageType dungeonType, int level, Text ad);
void DungeonEnd(eStageType dungeonType, int level, Text result, Text ad, int64_t state, int64_t amount);
void MasterialStageClear(eWeaponClass type, int level, int used_weapon_id, std::span<const int64_t> used_monstercards,
                         std::span<const int64_t> used_fairy, int64_t clear_power, int64_t normal_power);

// ---- Growth. `cost` is what the player paid.
void HeroLevelUp();
void TrainingLevelUp(Text key, uint64_t level, uint64_t cost);
void MasteryLevelUp(int level, Text type, int mastery_id);  // type: "type_" and the tab's number
void SkillLevelUp(int level, int id, uint64_t cost, Text currency_type);
void RuneEarned(int rune_id, Text type, uint64_t cost);
void ProficiencyLevelUp(Text weaponClass, int level);
void RelicEarned(int relic_id, int level, int grade, uint64_t cost);
void HeroCostumeEarned(Text type, int skin_id, int grade, uint64_t cost, Text currency_type);
void BuffEarned(int seconds, Text at, int clover_id, Text statKey, int clover_level);

// ---- Equipment, pets and cards
void EquipmentEarned(Text at, Text at_detail, Text key, int equipment_id, int grade, int level);
void WeaponTranscendence(Text equipType, Text spec_1, Text spec_2, Text spec_3, Text spec_4, Text spec_5, int cost);
void FairyEarned(Text at, Text at_detail, int fairy_id, int grade);
void FairyAdventure(int questId, int level, Text type, int grade);  // type: "START" or "End"
void MonsterCardEarned(Text at, Text at_detail, int type, int monster_card_id, int grade, int star, Text spec_synergy_1,
                       Text spec_synergy_2, Text spec_synergy_3);

// ---- Missions and quests
void GuideMissionClear(int step, Text reward_key, Text reward_param);
void QuestCompleted(int id, Text questGroup);

}  // namespace NewAppEvent
