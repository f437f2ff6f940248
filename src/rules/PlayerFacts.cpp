/*
 * Collects what analytics events tell about the player, as lists of names and values. `Older`,
 * `Newer` and `Brand` each build a set with its own names, while `Stats` and `Equipment` add the
 * hero's numbers and gear. Events can be sent before the record is loaded, so each reader first
 * tests `playerData` and falls back to zeros, empty values or an empty list. Power is added only
 * once the game is initialized.
 */
#include "analytics/PlayerFacts.h"

#include "analytics/AnalyticsNames.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/GameSession.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/io/Storage.h"
#include "growth/model/GrowthSpecs.h"
#include "rules/HeroStatSystem.h"
#include "rules/SkillFormulas.h"

namespace PlayerFacts {

namespace {

using Player = PlayerDataManager;
using P = AnalyticsEventParameter;

// Calls `read` only when there is a record, and otherwise gives a default value: 0 for numbers,
// null for pointers. `Args` is deduced from the function and from the arguments, so their types
// must match exactly.
template <class T, class... Args>
T OrZero(T (*read)(Args...), Args... args) {
    return Player::playerData ? read(args...) : T();
}

Profile PlayerProfile() { return Player::playerData ? Player::playerData->profile : Profile(); }
// `playtime` goes up by one each second, and the division drops the rest: 119 seconds are 1
// minute.
int32_t MinutesPlayed() { return Player::playerData ? Player::GetGamePlayData().playtime / 60 : 0; }
int32_t MissionStep() { return Player::playerData ? Player::GetCurrentMission().step : 0; }

// An empty slot becomes the text "null", so its parameter is still sent. A filled one joins four
// numbers or names, such as class 2, id 105, grade 3 and level 40 to 2_105_3_40.
std::string TextOf(const Player::EquipmentPtr& item) {
    return item ? Format("{0}_{1}_{2}_{3}", item->weaponClass, item->id, item->grade, item->level) : "null";
}

}  // namespace

Parameters Older() {
    const Profile profile = PlayerProfile();
    Parameters facts{{P::ID, Player::UID},
                     {P::TOTAL_PLAY_TIME, MinutesPlayed()},
                     {P::CURRENT_TIME, Timer::TimeString()},
                     {P::DEVICE_INFO, Files::DeviceId()},
                     {P::HERO_LEVEL, int64_t(Player::GetLevel())},
                     {P::BEST_STAGE, OrZero(Player::GetBestStage)},
                     {P::MISISON_STEP, MissionStep()},
                     {P::GOLD, OrZero(Player::GetCurrency, CurrencyType::GOLD)},
                     {P::JEWEL, OrZero(Player::GetCurrency, CurrencyType::GEM)},
                     {P::VISIT_COUNT, profile.dayCount},
                     {P::PAYMENT_COUNT, profile.payCount},
                     {P::PAYMENT_AMOUNT, profile.totalPayment}};
    if (GameHost::Initialized) facts.emplace_back(P::STAT_POWER, Power());
    // Unlike in `Equipment`, an empty weapon slot leaves its parameter out altogether.
    if (const auto weapon = OrZero(Player::Weapon1)) facts.emplace_back(P::EQ_WEAPON_TYPE_1, weapon->weaponClass);
    if (const auto weapon = OrZero(Player::Weapon2)) facts.emplace_back(P::EQ_WEAPON_TYPE_2, weapon->weaponClass);
    constexpr P kPetNames[] = {P::EQ_FAIRY_1, P::EQ_FAIRY_2, P::EQ_FAIRY_3};
    // Returns before the pets are asked for when there is no record or no preset. Facts added
    // below this line would be missing in those cases, so common ones belong above it.
    if (!OrZero(Player::GetCurrentPetPreset)) return facts;
    const auto pets = Player::GetCurrentEquippedPetDatas();
    // The names go by position in the list, and pets beyond the third are not reported.
    for (size_t i = 0; i < std::min(pets.size(), std::size(kPetNames)); i++)
        facts.emplace_back(kPetNames[i], pets[i]->Name());
    return facts;
}

Parameters Newer() {
    const Profile profile = PlayerProfile();
    Parameters facts{{P::user_id, Player::UID},
                     {P::pay_count, profile.payCount},
                     {P::pay_amount, profile.totalPayment},
                     {P::total_play_time, MinutesPlayed()},
                     {P::daily_visit_count, profile.dayCount}};
    // Counts the days from sign-up to the profile's last day, not to the present moment. A date
    // that cannot be parsed leaves the parameter out.
    if (DateTime lastDay; Utils::TryConvertStringToDateTime(profile.lastDay, lastDay))
        facts.emplace_back(P::since_join_date, (lastDay - Player::signUpDate).Days());
    facts.emplace_back(P::user_level, int64_t(Player::GetLevel()));
    facts.emplace_back(P::total_session_count, profile.sessionCount);
    if (GameHost::Initialized) facts.emplace_back(P::user_power, Power());
    facts.emplace_back(P::best_stage, OrZero(Player::GetBestStage));
    facts.emplace_back(P::current_stage, OrZero(Player::GetStage));
    facts.emplace_back(P::vip_level, OrZero(Player::GetVipLevel));
    facts.emplace_back(P::current_hard_currency, OrZero(Player::GetCurrency, CurrencyType::GEM));
    return facts;
}

Parameters Brand() {
    // This one test covers all the reads below, which therefore need no `OrZero`.
    if (!Player::playerData) return {};
    return {{"player_level", int64_t(Player::GetLevel())},
            {"stage_level", Player::GetStage()},
            {"stage_level_max", Player::GetNowBestStage()},
            {"vip", Player::GetVipLevel()},
            {"homing", Player::GetReturnCnt()}};
}

Parameters Stats() {
    if (!Player::playerData || !HeroStatSystem::Instance) return {};
    // Taken once, so the values read by key all belong to the same state of the hero. The skill
    // critical values and the swap time come from `Utils` instead.
    const Stat stat = HeroStatSystem::Instance->IndependentStat();
    return {{P::STAT_ATTCK_DAMAGE, stat.GetValueByKey("attack_damage")},
            {P::STAT_ATTACK_SPEED, stat.GetValueByKey("attack_speed")},
            {P::STAT_DEFENSE, stat.GetValueByKey("defense")},
            {P::STAT_HP, stat.GetValueByKey("hp")},
            {P::STAT_HP_RECOVER_RATE, stat.GetValueByKey("hp_recover_rate")},
            {P::STAT_CRITICAL_RATE, stat.GetValueByKey("critical_rate")},
            {P::STAT_CRITICAL_POWER, stat.GetValueByKey("critical_power")},
            {P::STAT_SKILL_CRITICAL_RATE, Utils::GetSkillCriticalRate()},
            {P::STAT_SKILL_CRITICAL_POWER, Utils::GetSkillCriticalDamage()},
            {P::STAT_SKILL_DAMAGE, stat.GetValueByKey("skill_damage")},
            {P::STAT_SKILL_COOLTIME, stat.GetValueByKey("skill_cooltime_reduce")},
            {P::STAT_WEAPON_CHANGE_COOLTIME, Utils::GetSwapCoolTime()},
            {P::STAT_MOVE_SPEED, stat.GetValueByKey("move_speed")}};
}

// The list has all seven slots even without a record; they then all read "null".
Parameters Equipment() {
    return {{"equip_weapon_1", TextOf(OrZero(Player::Weapon1))}, {"equip_weapon_2", TextOf(OrZero(Player::Weapon2))},
            {"equip_helmet", TextOf(OrZero(Player::Helmet))},    {"equip_armor", TextOf(OrZero(Player::Armor))},
            {"equip_shoes", TextOf(OrZero(Player::Shoes))},      {"equip_necklace", TextOf(OrZero(Player::Neckless))},
            {"equip_ring", TextOf(OrZero(Player::Rings))}};
}

// The last value stored by the stat system; nothing is recalculated here.
int64_t Power() { return HeroStatSystem::LastHeroForce; }

eWeaponClass MasterWeapon() {
    // The class comes from the title selected for the master dungeon, not from the weapon in hand.
    const TitleSpecData* title = GameSession::_sellectedMasterDungeonTitleSpec;
    return title ? eWeaponClass(title->weapon_class) : eWeaponClass::None;
}

}  // namespace PlayerFacts
