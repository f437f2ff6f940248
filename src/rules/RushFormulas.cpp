/*
 * Works out the charges, waiting times and stages of the rush, and the stage at which a rebirth
 * starts, by adding the bonuses of relics, masteries and cached stats to the options of the spec
 * tables. UpdateRushCool drives the rush: it refills the saved charges from the time that has
 * passed, then builds the display from the new state and sends it out. The times live in the
 * player's record as text.
 */
#include "rules/RushFormulas.h"

#include <algorithm>
#include <cmath>

#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Bonus.h"
#include "rules/Mastery.h"
#include "rules/Relic.h"

namespace {

constexpr Color kNoChargeColor{208, 192, 189}, kChargedColor{249, 248, 113};

// A saved time that cannot be read is replaced, or it would stop the rush for good.
DateTime ReadOrReplace(std::string& text, DateTime replacement) {
    DateTime time;
    if (Utils::TryConvertStringToDateTime(text, time)) return time;
    text = replacement.Text();
    // Read back from the text, so that this result equals what later calls will read, even if the
    // text drops part of the time.
    return Utils::ConvertStringToDateTime(text);
}

int64_t SecondsCooling(KZ::PlayerData& record) {
    const DateTime start = ReadOrReplace(record.rushCoolStartTime, Timer::Time());
    return Truncate<int64_t>((Timer::Time() - start).TotalSeconds());
}

// What is left over of a period is dropped.
void Refill(KZ::PlayerData& record) {
    // With a cool time of 600, 1500 seconds give 2 charges. GetRushCoolTime never falls below 1,
    // so the division is sound.
    const int64_t charges = SecondsCooling(record) / Utils::GetRushCoolTime();
    if (charges <= 0) return;
    // The limit is applied in 64 bits, before the cast, so a very long absence cannot overflow the
    // count.
    record.rushCnt = int32_t(std::min<int64_t>(record.rushCnt + charges, Utils::GetRushMaxCnt()));
    record.rushCoolStartTime = Timer::TimeString();
}

RushDisplay DisplayOf(KZ::PlayerData& record) {
    const int32_t count = record.rushCnt, most = Utils::GetRushMaxCnt();
    return {
        .count = count,
        .countText = Format("{0}/{1}", count, most),
        .countColor = count < 1 ? kNoChargeColor : kChargedColor,
        .coolText = count < most
                        ? Utils::GetReplaceTime3(TimeSpan::Seconds(Utils::GetRushCoolTime() - SecondsCooling(record)))
                        : "",
        .adOffered = Utils::IsRushAd() && count == 0 && !record.IsCurMaxStage(),
    };
}

int32_t OwnCharges() { return SpecDataManager::GetOptionValue("RUSH_MAX_CNT"); }

}  // namespace

void KZ::PlayerData::StartRushTimes() {
    // Starts with the option's charges alone; the bonuses raise only the limit.
    rushCnt = OwnCharges();
    rushCoolStartTime = Timer::TimeString();
    // The earliest time lets IsRushAd say yes from the start.
    rushAdTime = DateTime::Earliest().Text();
}

int32_t Utils::GetRushCoolTime() {
    const int32_t cut = Bonus::Of(Relic::RushCooldown).Whole() + Bonus::Of(Mastery::RushCooldown).Whole() +
                        Truncate<int32_t>(Bonus::Cached().rush_cooltime);
    // However large the bonuses grow, one second remains, which Refill needs as a divisor.
    return std::max(SpecDataManager::GetOptionValue("RUSH_COOL_TIME") - cut, 1);
}

int32_t Utils::GetRushMaxCnt() {
    return Bonus::Of(Mastery::RushTickets).Whole() + Bonus::Cached().rush_add_cnt + OwnCharges();
}

int32_t Utils::GetRushStageCnt() {
    return Bonus::Of(Relic::RushStages).Whole() + Bonus::Of(Mastery::RushStages).Whole() +
           Bonus::Cached().rush_add_stage + SpecDataManager::GetOptionValue("RUSH_STAGE");
}

int32_t Utils::GetRushAdCoolTime() { return SpecDataManager::GetOptionValue("RUSH_AD_COOL_TIME_SEC"); }

bool Utils::IsRushAd() {
    // An unreadable time turns into the earliest one, so the advertisement is offered instead of
    // being held back.
    const DateTime last = ReadOrReplace(PlayerDataManager::GetPlayerData().rushAdTime, DateTime::Earliest());
    return Timer::Time() > last.AddSeconds(GetRushAdCoolTime());
}

void Utils::UpdateRushCool() {
    if (!GameHost::Initialized) return;
    KZ::PlayerData& record = PlayerDataManager::GetPlayerData();
    // Left alone here, or ReadOrReplace would fill the empty time with the present one and start
    // the clock.
    if (record.rushCoolStartTime.empty()) return;
    // Must come before DisplayOf, which subtracts the seconds passed from the cool time and relies
    // on full periods being settled.
    Refill(record);
    const RushDisplay display = DisplayOf(record);
    GameHost::SetNotification("RushAd", display.adOffered);
    OnUpdateRush(display);
}

uint64_t Utils::RebirthStartStage() {
    const Stat& stat = Bonus::Cached();
    // The stat loses its fraction first: 5.9 counts as 5 percent, a share of 0.05.
    const float share = Bonus::Of(Mastery::RebirthStartPercent).Share() +
                        std::trunc(stat.rebirth_start_stage_per) * 0.01f +
                        Bonus::Of(Relic::RebirthStartPercent).Share();
    // With 5 added stages, a share of 0.1 and a stage of 250 this gives 1 + 5 + 25 = 31.
    const int64_t stage = 1 + Bonus::Of(Mastery::RebirthStartStages).Whole() +
                          Bonus::Of(Relic::RebirthStartStages).Whole() + stat.rebirth_add_stage +
                          Truncate<int64_t>(share * float(PlayerDataManager::GetNowBestStage()));
    // The lower limit is applied last, so a best stage of 0 still gives 1.
    return uint64_t(std::max<int64_t>(std::min(stage, int64_t(PlayerDataManager::GetBestStage())), 1));
}
