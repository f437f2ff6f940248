#include "analytics/NewAppEvent.h"

#include "equipment/model/WeaponClass.h"
#include "events/model/BiweeklyRecords.h"
#include "shop/model/SeasonPass.h"

namespace NewAppEvent {

using Analytics::Report;

namespace {

std::string IdList(std::span<const int64_t> ids) {
    std::string text;
    for (const int64_t id : ids) text += (text.empty() ? "" : ",") + NumberText(id);
    return text.empty() ? "-" : text;
}

}  // namespace

void InitialLaunchFunnel(eFunnel funnel, int stepNumber) {
    if (!funnelLocked) Report("INITIAL_LAUNCH_FUNNEL", funnel, stepNumber);
}

void ReviewClosed(Text accepted) { Report("REVIEW_POPUP", accepted); }

void ReportATT(bool allowed) { Report("ATT_POPUP", allowed ? "YES" : "NO"); }

void DeepLinkRewarded(Text itemType, int amount) { Report("DEEP_LINK", itemType, amount); }

void ViewShopTime(int seconds) { Report("VIEW_SHOP_TIME", seconds); }

void ViewShopTab(Text at) { Report("VIEW_SHOP_TAB", at); }

void ViewShopBanner(int secondsSinceStart, Text product_id, float product_price) {
    Report("VIEW_SHOP_BANNER", secondsSinceStart, product_id, product_price);
}

void InAppPurchase(float price_usd, Text at, Text product_id) { Report("IN_APP_PURCHASE", price_usd, at, product_id); }

void InAppPopupPurchase(Text product_id) { Report("IN_APP_POPUP_PURCHASE", product_id); }

void PayReceipt(Text type, Text at, Text product_id) { Report("PAY_RECEIPT", type, at, product_id); }

void AdStart(Text at) { Report("AD_START", at); }

void AdRewarded(Text at) { Report("AD_REWARD", at); }

void HardCurrencyEarned(uint64_t amount, Text at, Text type, Text at_detail) {
    Report("HARD_CURRENCY_EARNED", amount, at, type, at_detail);
}

void HardCurrencySpent(uint64_t amount, Text at, Text type, Text at_detail) {
    Report("HARD_CURRENCY_SPENT", amount, at, type, at_detail);
}

void SoftCurrencyEarned(uint64_t amount, Text at, Text type, Text at_detail, Text type_detail) {
    Report("SOFT_CURRENCY_EARNED", amount, at, type, at_detail, type_detail);
}

void SoftCurrencySpent(uint64_t amount, Text at, Text type, Text at_detail, Text type_detail) {
    Report("SOFT_CURRENCY_SPENT", amount, at, type, at_detail, type_detail);
}

void CurrencyLack(uint64_t asked, Text at, Text type, Text at_detail, Text type_detail, uint64_t missing) {
    Report("CURRENCY_LACK", asked, at, type, at_detail, type_detail, missing);
}

void VipPointEarned(int amount, Text at, Text at_detail) { Report("VIP_POINT_EARNED", amount, at, at_detail); }

void PlayingTicketEarned(int amount, Text at, Text at_detail, Text type) {
    Report("PLAYING_TICKET_EARNED", amount, at, at_detail, type);
}

void PlayingTicketSpent(int amount, Text at, Text at_detail, Text type) {
    Report("PLAYING_TICKET_SPENT", amount, at, at_detail, type);
}

void SeasonPassPurchased(int step) { Report("SEASON_PASS_PURCHASED", step); }

void SeasonPassPointEarned(int amount, eSeasonQuestType at, eStageType at_detail) {
    Report("SEASON_PASS_POINT_EARNED", amount, at, at_detail);
}

void SeasonPassRewardEarned(Text type, Text key, int step) { Report("SEASON_PASS_REWARD_EARNED", type, key, step); }

void BiweeklyPassPurchased(int step) { Report("BIWEEKLY_PASS_PURCHASED", step); }

void BiweeklyPassPointEarned(int amount, Text key, int event_theme, eBiweeklyEventPassPointRewardType rewardType) {
    Report("BIWEEKLY_PASS_POINT_EARNED", amount, key, event_theme, rewardType);
}

void BiweeklyPassRewardEarned(Text type, Text key, int event_theme, int reward_id) {
    Report("BIWEEKLY_PASS_REWARD_EARNED", type, key, event_theme, reward_id);
}

void BiweeklyPiggyRewardEarned(Text type, Text key, int event_theme, Text is_last, int points_over_100) {
    Report("BIWEEKLY_PIGGY_REWARD_EARNED", type, key, event_theme, is_last, points_over_100);
}

void BestStageUpdated(uint64_t stage) { Report("BEST_STAGE_UPDATED", stage); }

void UserStageFailed(uint64_t stage, Text reason) { Report("USER_STAGE_FAILED", stage, reason); }

void BossClearRewardEarned(uint64_t stage, int worldId) { Report("BOSS_CLEAR_REWARD_EARNED", stage, worldId); }

void BreakthroughStart(int rushes, int stages) { Report("BREAKTHROUGH_START", rushes, stages); }

void DungeonStart(eStageType dungeonType, int level, Text ad) { Report("DUNGEON_START", dungeonType, level, ad); }

void DungeonEnd(eStageType dungeonType, int level, Text result, Text ad, int64_t state, int64_t amount) {
    Report("DUNGEON_END", dungeonType, level, result, ad, state, amount);
}

void MasterialStageClear(eWeaponClass type, int level, int used_weapon_id, std::span<const int64_t> used_monstercards,
                         std::span<const int64_t> used_fairy, int64_t clear_power, int64_t normal_power) {
    Report("MASTERIAL_STAGE_CLEAR", type, level, used_weapon_id, IdList(used_monstercards), IdList(used_fairy),
           clear_power, normal_power);
}

void TrainingLevelUp(Text key, uint64_t level, uint64_t cost) { Report("TRAINING_LEVEL_UP", key, level, cost); }

void MasteryLevelUp(int level, Text type, int mastery_id) { Report("MASTERY_LEVEL_UP", level, type, mastery_id); }

void SkillLevelUp(int level, int id, uint64_t cost, Text currency_type) {
    Report("SKILL_LEVEL_UP", level, id, cost, currency_type);
}

void RuneEarned(int rune_id, Text type, uint64_t cost) { Report("RUNE_EARNED", rune_id, type, cost); }

void ProficiencyLevelUp(Text weaponClass, int level) { Report("PROFICIENCY_UP", weaponClass, level); }

void RelicEarned(int relic_id, int level, int grade, uint64_t cost) {
    Report("RELICS_EARNED", relic_id, level, grade, cost);
}

void HeroCostumeEarned(Text type, int skin_id, int grade, uint64_t cost, Text currency_type) {
    Report("HERO_COSTUME_EARNED", type, skin_id, grade, cost, currency_type);
}

void BuffEarned(int seconds, Text at, int clover_id, Text statKey, int clover_level) {
    Report("BUFF_EARNED", seconds, at, clover_id, statKey, clover_level);
}

void EquipmentEarned(Text at, Text at_detail, Text key, int equipment_id, int grade, int level) {
    Report("EQUIPMENT_EARNED", at, at_detail, key, equipment_id, grade, level);
}

void WeaponTranscendence(Text equipType, Text spec_1, Text spec_2, Text spec_3, Text spec_4, Text spec_5, int cost) {
    Report("WEAPON_TRANSCENDENCE", equipType, spec_1, spec_2, spec_3, spec_4, spec_5, cost);
}

void FairyEarned(Text at, Text at_detail, int fairy_id, int grade) {
    Report("FAIRY_EARNED", at, at_detail, fairy_id, grade);
}

void FairyAdventure(int questId, int level, Text type, int grade) {
    Report("FAIRY_ADVENTURE", questId, level, type, grade);
}

void MonsterCardEarned(Text at, Text at_detail, int type, int monster_card_id, int grade, int star, Text, Text, Text) {
    Report("MONSTER_CARD_EARNED", at, at_detail, type, monster_card_id, grade, star);
}

void GuideMissionClear(int step, Text reward_key, Text reward_param) {
    Report("GUIDE_MISSION_CLEAR", step, reward_key, reward_param);
}

void QuestCompleted(int id, Text questGroup) { Report("QUEST_COMPLETED", id, questGroup); }

}  // namespace NewAppEvent
