/*
 * Turns what happens in the game into the newer events. Each public function pairs its arguments
 * with parameter names, and Log puts them over the common player facts and hands one and the same
 * table to the maker's collector and to the wrapper. The small helpers between them settle how
 * values are written, such as "-" for nothing, letters for a grade or a joined list of ids. Some
 * events are held back: by a lock for the launch steps, by empty places for soft currency, and by
 * an uninitialized host for the best stage.
 */
#include "analytics/NewAppEvent.h"

#include "analytics/AnalyticsNames.h"
#include "analytics/PlayerFacts.h"
#include "analytics/brand/BrandEvents.h"
#include "analytics/maker/WrenEvent.h"
#include "data/GameHost.h"
#include "data/player/AnalyticsRecords.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerDataManager.h"
#include "engine/io/Storage.h"
#include "events/model/BiweeklyRecords.h"

namespace NewAppEvent {

namespace {

using Analytics::Own, Analytics::ParameterTable;
using Player = PlayerDataManager;
using E = AnalyticsEventName;
using P = AnalyticsEventParameter;

bool UserConfigurated() { return GameHost::Initialized; }

ParameterTable GetNewCommonParametersDic() {
    // Before the host is initialized an event still goes out, with its own parameters alone.
    return UserConfigurated() ? ParameterTable{PlayerFacts::Newer()} : ParameterTable();
}

// An own parameter with the name of a common one takes its place.
void Log(Analytics::Name event, Own own = {}, void (*finish)(ParameterTable&) = nullptr) {
    // Captures by reference, so the work must be done before Log returns: texts such as those from
    // DungeonText or IdList are temporaries of the calling line.
    Analytics::Raise(event, own, [&] {
        ParameterTable table = GetNewCommonParametersDic();
        for (const Analytics::Parameter& parameter : own) table.Set(parameter);
        if (finish) finish(table);
        // The wrapper is called after the guarded report and gets the same entries, without the
        // widening of number types that the older catalogue does for its mobile service.
        Faults::Guard("the maker's analytics", [&] { WrenEvent::ReportCustom(event, table.entries); });
        QuarixAnalyticsManagerWrapper::LogEvent(event, table.entries);
    });
}

void AddHoldings(ParameterTable& table) {
    using enum CurrencyType;
    // Each pair joins a parameter name to the currency whose amount it reports. A further holding
    // is one more row, as the loop below does the rest.
    constexpr std::pair<P, CurrencyType> kHoldings[] = {{P::has_gold, GOLD},
                                                        {P::has_key1, CARD_POINT_1},
                                                        {P::has_key2, CARD_POINT_2},
                                                        {P::has_key3, CARD_POINT_3},
                                                        {P::has_equipment_scroll, EQUIPMENT_STONE},
                                                        {P::has_relic_piece, REINFORCE_STONE},
                                                        {P::has_skill_stone, SKILL_STONE},
                                                        {P::has_dice, TRANSCENDENCE_DICE}};
    // Without a player nothing is added at all, rather than a row of zeros.
    if (!Player::playerData) return;
    for (const auto& [name, currency] : kHoldings) table.Add({name, Player::GetCurrency(currency)});

    // Only looks: a record that still belongs to the event before has no tickets of the open one.
    const BiweeklyEventDataSet& event = Player::GetBiweeklyEventDataSet();
    // With event 12 open, a record of event 11 holding 40 tickets reports 0, while a record of
    // event 12 reports its 40. With no event open the parameter is left out, which keeps "none
    // open" apart from "no tickets".
    if (const int32_t open = BiweeklyEventDataSet::GetNowOpenedKeyId(); open > 0)
        table.Add({P::has_event_ticket, event._id == open ? event._obscuredCurrency : 0});
}

// Earned and spent differ only in the event, so both pass through here and keep the same keys.
void LogHardCurrency(E event, uint64_t amount, Text at, Text type, Text at_detail) {
    Log(event, {{P::amount, amount}, {P::at, at}, {P::type, type}, {P::at_detail, at_detail}});
}

void LogSoftCurrency(E event, uint64_t amount, Text at, Text type, Text at_detail, Text type_detail) {
    // Gold is left out whatever its amount; the comparison is exact, so "Gold" would pass. A
    // change must also say where it happened, so an empty at or at_detail drops the event, while
    // an empty type_detail does not.
    if (type == "gold" || at.empty() || at_detail.empty()) return;
    Log(event,
        {{P::amount, amount}, {P::at, at}, {P::type, type}, {P::at_detail, at_detail}, {P::type_detail, type_detail}});
}

// Takes at_detail before type, the other way round from LogHardCurrency. All three are texts, so
// the compiler accepts a wrong order.
void LogTickets(E event, int amount, Text at, Text at_detail, Text type) {
    Log(event, {{P::amount, amount}, {P::at, at}, {P::at_detail, at_detail}, {P::type, type}});
}

// ---- Values as the analysts know them

Text ResourceDungeonText(eStageType type, Text otherwise) {
    // The result is a view of a literal or of the caller's own otherwise, so that text must
    // outlive the result. Callers choose what an unlisted stage reads as: DungeonText wants an
    // empty text, the season pass "-".
    switch (type) {
        case eStageType::Gold:
            return "Gold";
        case eStageType::Eq:
            return "Equipment";
        case eStageType::Stone:
            return "Gem";
        case eStageType::Relics:
            return "Scroll";
        default:
            return otherwise;
    }
}

std::string DungeonText(eStageType type) {
    if (type == eStageType::Master) return Format("master_{0}", PlayerFacts::MasterWeapon());
    return std::string(ResourceDungeonText(type, ""));
}

Text PointSourceText(eBiweeklyEventPassPointRewardType source) {
    using enum eBiweeklyEventPassPointRewardType;
    // A point without a source reads "-", which differs from the empty text for a value that has
    // no case here.
    switch (source) {
        case None:
            return "-";
        case WaveBossClear:
            return "Boss";
        case DailyReward:
            return "DailyReward";
        case EquipmentSummon:
            return "EquipmentEarn";
        case EquipmentUpgrade:
            return "EquipmentUpgrade";
        case PetCageOpen:
            return "CageOpen";
        case PetUpgrade:
            return "FairyUpgrade";
        default:
            return "";
    }
}

Text GradeLetters(int grade) {
    constexpr Text kLetters[] = {"C", "B", "A", "S", "SS", "SSS"};
    // Grades count from 1 and the array from 0: 1 gives "C", 4 gives "S", 6 gives "SSS". The range
    // is tested before the index is formed, so 0 or 7 gives an empty text.
    return grade >= 1 && grade <= std::ssize(kLetters) ? kLetters[grade - 1] : "";
}

// Zero reads as no figure, so a caller cannot report a true zero through it.
std::string FigureText(int64_t figure) { return figure == 0 ? "-" : NumberText(figure); }

// An empty slot counts as 0.
std::string IdList(std::span<const int64_t> ids) {
    std::string text;
    // The comma depends on text already written, not on the position, so gaps leave no stray
    // commas: 0, 101, 0, 103 gives "101,103". With zeros alone, or no ids, the result is "-".
    for (const int64_t id : ids)
        if (id != 0) text += (text.empty() ? "" : ",") + NumberText(id);
    return text.empty() ? "-" : text;
}

}  // namespace

// ---- Sessions and state

void AppLaunched() { Log(E::APP_LAUNCHED); }
void SessionConnect() { Log(E::SESSION_CONNECT); }
// The one event with a finish step, which adds the holdings to the common facts.
void StateInfo() { Log(E::STATE_INFO, {}, AddHoldings); }
void ReviewClosed(Text accepted) { Log(E::REVIEW_POPUP, {{P::type, accepted}}); }
void ReportATT(bool allowed) { Log(E::ATT_POPUP, {{P::type, allowed ? "YES" : "NO"}}); }
void DeepLinkRewarded(Text itemType, int amount) { Log(E::DEEP_LINK, {{P::type, itemType}, {P::amount, amount}}); }

void InitialLaunchFunnel(eFunnel funnel, int /*stepNumber*/) {
    // A locked funnel neither stores the step nor raises the event.
    if (funnelLocked) return;
    // Overwrites the step stored before without comparing, so it is the latest step and not the
    // highest.
    Preferences().Set("last_initial_funnel", int32_t(funnel));
    // Two digits keep the steps in order as text: step 3 begins with "03." and so sorts before
    // "10.".
    Log(E::INITIAL_LAUNCH_FUNNEL, {{P::step, Format("{0:00}.{1}", int(funnel), funnel)}});
}

// ---- The shop and advertisements

void OpenShop() { Log(E::OPEN_SHOP); }
void ViewShopTime(int seconds) { Log(E::VIEW_SHOP_TIME, {{P::time, seconds}}); }
void ViewShopTab(Text at) { Log(E::VIEW_SHOP_TAB, {{P::at, at}}); }
void InAppPopupPurchase(Text product_id) { Log(E::IN_APP_POPUP_PURCHASE, {{P::product_id, product_id}}); }
void AdStart(Text at) { Log(E::AD_START, {{P::at, at}}); }
void AdRewarded(Text at) { Log(E::AD_REWARD, {{P::at, at}}); }

void ViewShopBanner(int secondsSinceStart, Text product_id, float product_price) {
    Log(E::VIEW_SHOP_BANNER,
        {{P::remaining_time, secondsSinceStart}, {P::product_id, product_id}, {P::product_price, product_price}});
}

void InAppPurchase(float price_usd, Text at, Text product_id) {
    Log(E::IN_APP_PURCHASE, {{P::price, price_usd}, {P::at, at}, {P::product_id, product_id}});
}

void PayReceipt(Text type, Text at, Text product_id) {
    Log(E::PAY_RECEIPT, {{P::type, type}, {P::at, at}, {P::product_id, product_id}});
}

// ---- Currencies

void HardCurrencyEarned(uint64_t amount, Text at, Text type, Text at_detail) {
    LogHardCurrency(E::HARD_CURRENCY_EARNED, amount, at, type, at_detail);
}

void HardCurrencySpent(uint64_t amount, Text at, Text type, Text at_detail) {
    LogHardCurrency(E::HARD_CURRENCY_SPENT, amount, at, type, at_detail);
}

void SoftCurrencyEarned(uint64_t amount, Text at, Text type, Text at_detail, Text type_detail) {
    LogSoftCurrency(E::SOFT_CURRENCY_EARNED, amount, at, type, at_detail, type_detail);
}

void SoftCurrencySpent(uint64_t amount, Text at, Text type, Text at_detail, Text type_detail) {
    LogSoftCurrency(E::SOFT_CURRENCY_SPENT, amount, at, type, at_detail, type_detail);
}

void CurrencyLack(uint64_t asked, Text at, Text type, Text at_detail, Text type_detail, uint64_t missing) {
    // The shortfall goes out as amount, not the price: a cost of 500 with 380 at hand is asked 500
    // and missing 120, so amount is 120 and original_amount 500. The caller works out the
    // difference.
    Log(E::CURRENCY_LACK, {{P::amount, missing},
                           {P::at, at},
                           {P::type, type},
                           {P::at_detail, at_detail},
                           {P::type_detail, type_detail},
                           {P::original_amount, asked}});
}

void VipPointEarned(int amount, Text at, Text at_detail) {
    Log(E::VIP_POINT_EARNED, {{P::amount, amount}, {P::at, at}, {P::at_detail, at_detail}});
}

void PlayingTicketEarned(int amount, Text at, Text at_detail, Text type) {
    LogTickets(E::PLAYING_TICKET_EARNED, amount, at, at_detail, type);
}

void PlayingTicketSpent(int amount, Text at, Text at_detail, Text type) {
    LogTickets(E::PLAYING_TICKET_SPENT, amount, at, at_detail, type);
}

// ---- Passes

void SeasonPassPurchased(int step) { Log(E::SEASON_PASS_PURCHASED, {{P::completed_pass_level, step}}); }
void BiweeklyPassPurchased(int step) { Log(E::BIWEEKLY_PASS_PURCHASED, {{P::completed_pass_level, step}}); }

void SeasonPassPointEarned(int amount, eSeasonQuestType at, eStageType at_detail) {
    // Master has a fixed name here, without the weapon that DungeonText adds. A stage that is no
    // listed dungeon reads "-".
    const Text stage = at_detail == eStageType::Master ? "Masterial" : ResourceDungeonText(at_detail, "-");
    Log(E::SEASON_PASS_POINT_EARNED, {{P::amount, amount}, {P::at, at}, {P::at_detail, stage}});
}

void SeasonPassRewardEarned(Text type, Text key, int step) {
    Log(E::SEASON_PASS_REWARD_EARNED, {{P::type, type}, {P::key, key}, {P::id, step}});
}

void BiweeklyPassPointEarned(int amount, Text key, int event_theme, eBiweeklyEventPassPointRewardType rewardType) {
    // The source of the points goes out under at, as a text from PointSourceText.
    Log(E::BIWEEKLY_PASS_POINT_EARNED,
        {{P::amount, amount}, {P::key, key}, {P::event_theme, event_theme}, {P::at, PointSourceText(rewardType)}});
}

void BiweeklyPassRewardEarned(Text type, Text key, int event_theme, int reward_id) {
    Log(E::BIWEEKLY_PASS_REWARD_EARNED,
        {{P::type, type}, {P::key, key}, {P::event_theme, event_theme}, {P::reward_id, reward_id}});
}

void BiweeklyPiggyRewardEarned(Text type, Text key, int event_theme, Text is_last, int points_over_100) {
    Log(E::BIWEEKLY_PIGGY_REWARD_EARNED, {{P::type, type},
                                          {P::key, key},
                                          {P::event_theme, event_theme},
                                          {P::is_last, is_last},
                                          {P::points_over_100, points_over_100}});
}

// ---- Stages and dungeons

void ReturnStart() { Log(E::RETURN_START); }

void BestStageUpdated(uint64_t stage) {
    // Dropped, not merely shortened, until the host is initialized; the other events would go out
    // without common parameters. The older catalogue's FirstLogin calls this as well, so the test
    // also covers that path.
    if (UserConfigurated()) Log(E::BEST_STAGE_UPDATED, {{P::best_stage, stage}});
}

void UserStageFailed(uint64_t stage, Text reason) { Log(E::USER_STAGE_FAILED, {{P::stage, stage}, {P::type, reason}}); }

void BossClearRewardEarned(uint64_t stage, int worldId) {
    Log(E::BOSS_CLEAR_REWARD_EARNED, {{P::stage, stage}, {P::id, worldId}});
}

void BreakthroughStart(int rushes, int stages) { Log(E::BREAKTHROUGH_START, {{P::count, rushes}, {P::stage, stages}}); }

void DungeonStart(eStageType dungeonType, int level, Text ad) {
    Log(E::DUNGEON_START, {{P::at, DungeonText(dungeonType)}, {P::level, level}, {P::ad, ad}});
}

void DungeonEnd(eStageType dungeonType, int level, Text result, Text ad, int64_t state, int64_t amount) {
    // Both state and amount go out as texts, since a zero becomes "-"; level stays a number.
    Log(E::DUNGEON_END, {{P::at, DungeonText(dungeonType)},
                         {P::level, level},
                         {P::type, result},
                         {P::ad, ad},
                         {P::state, FigureText(state)},
                         {P::amount, FigureText(amount)}});
}

void MasterialStageClear(eWeaponClass type, int level, int used_weapon_id, std::span<const int64_t> used_monstercards,
                         std::span<const int64_t> used_fairy, int64_t clear_power, int64_t normal_power) {
    // Empty slots are skipped in both lists, so a position in the text does not tell the slot.
    Log(E::MASTERIAL_STAGE_CLEAR, {{P::type, type},
                                   {P::level, level},
                                   {P::used_weapon_id, used_weapon_id},
                                   {P::used_monstercards, IdList(used_monstercards)},
                                   {P::used_fairy, IdList(used_fairy)},
                                   {P::clear_power, clear_power},
                                   {P::normal_power, normal_power}});
}

// ---- Growth

void HeroLevelUp() { Log(E::USER_LEVEL_UP); }

void TrainingLevelUp(Text key, uint64_t level, uint64_t cost) {
    // The key amount holds the cost paid, not the levels gained; the other growth events with a
    // cost use it in the same way.
    Log(E::TRAINING_LEVEL_UP, {{P::type, key}, {P::level, level}, {P::amount, cost}});
}

void MasteryLevelUp(int level, Text type, int mastery_id) {
    Log(E::MASTERY_LEVEL_UP, {{P::level, level}, {P::mastery_id, mastery_id}, {P::type, type}});
}

void SkillLevelUp(int level, int id, uint64_t cost, Text currency_type) {
    Log(E::SKILL_LEVEL_UP, {{P::level, level}, {P::id, id}, {P::amount, cost}, {P::currency_type, currency_type}});
}

void RuneEarned(int rune_id, Text type, uint64_t cost) {
    Log(E::RUNE_EARNED, {{P::rune_id, rune_id}, {P::type, type}, {P::amount, cost}});
}

void ProficiencyLevelUp(Text weaponClass, int level) {
    Log(E::PROFICIENCY_UP, {{P::type, weaponClass}, {P::level, level}});
}

void RelicEarned(int relic_id, int level, int grade, uint64_t cost) {
    Log(E::RELICS_EARNED, {{P::relic_id, relic_id}, {P::level, level}, {P::grade, grade}, {P::amount, cost}});
}

void HeroCostumeEarned(Text type, int skin_id, int grade, uint64_t cost, Text currency_type) {
    Log(E::HERO_COSTUME_EARNED, {{P::type, type},
                                 {P::skin_id, skin_id},
                                 {P::grade, grade},
                                 {P::amount, cost},
                                 {P::currency_type, currency_type}});
}

void BuffEarned(int seconds, Text at, int clover_id, Text statKey, int clover_level) {
    Log(E::BUFF_EARNED, {{P::time, seconds},
                         {P::at, at},
                         {P::clover_id, clover_id},
                         {P::type, statKey},
                         {P::clover_level, clover_level}});
}

// ---- Equipment, pets and cards

void EquipmentEarned(Text at, Text at_detail, Text key, int equipment_id, int grade, int level) {
    Log(E::EQUIPMENT_EARNED, {{P::at, at},
                              {P::at_detail, at_detail},
                              {P::type, key},
                              {P::equipment_id, equipment_id},
                              {P::grade, grade},
                              {P::level, level}});
}

void WeaponTranscendence(Text equipType, Text spec_1, Text spec_2, Text spec_3, Text spec_4, Text spec_5, int cost) {
    Log(E::WEAPON_TRANSCENDENCE, {{P::type, equipType},
                                  {P::spec_1, spec_1},
                                  {P::spec_2, spec_2},
                                  {P::spec_3, spec_3},
                                  {P::spec_4, spec_4},
                                  {P::spec_5, spec_5},
                                  {P::amount, cost}});
}

void FairyEarned(Text at, Text at_detail, int fairy_id, int grade) {
    Log(E::FAIRY_EARNED, {{P::at, at}, {P::at_detail, at_detail}, {P::fairy_id, fairy_id}, {P::grade, grade}});
}

void FairyAdventure(int questId, int level, Text type, int grade) {
    // Sends letters for the grade, so 4 becomes "S", while FairyEarned sends the number itself.
    Log(E::FAIRY_ADVENTURE, {{P::id, questId}, {P::level, level}, {P::type, type}, {P::grade, GradeLetters(grade)}});
}

void MonsterCardEarned(Text at, Text at_detail, int type, int monster_card_id, int grade, int star, Text, Text, Text) {
    Log(E::MONSTER_CARD_EARNED, {{P::at, at},
                                 {P::at_detail, at_detail},
                                 {P::type, type},
                                 {P::monster_card_id, monster_card_id},
                                 {P::grade, grade},
                                 {P::star, star}});
}

// ---- Missions and quests

void GuideMissionClear(int step, Text reward_key, Text reward_param) {
    // The key amount holds a text here, unlike in the currency events, where it is a number.
    Log(E::GUIDE_MISSION_CLEAR, {{P::id, step}, {P::type, reward_key}, {P::amount, reward_param}});
}

void QuestCompleted(int id, Text questGroup) { Log(E::QUEST_COMPLETED, {{P::id, id}, {P::type, questGroup}}); }

}  // namespace NewAppEvent

void DailyCurrencyAppevent::SendAndResetAppEvent() {
    // The date is renewed and the list emptied before the event is raised. StateInfo does not read
    // the list: it reports what the player holds, taken from the player data.
    UpdateCreatedDateString();
    _listDailyCurrency.clear();
    NewAppEvent::StateInfo();
}
