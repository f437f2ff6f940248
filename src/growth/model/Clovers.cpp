/*
 * Works on the clover part of the saved player data: levels, experience, remaining buff time and
 * the chosen game speed. Time is kept as a number of seconds left, which CountOffSecond() lowers
 * by one per call, so its caller sets the pace of the clock. The speed slot has no time; raising
 * its level reloads the list of speeds and steps the chosen one up.
 */
#include "growth/model/Clovers.h"

#include <algorithm>

#include "analytics/NewAppEvent.h"
#include "data/Stat.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/CloverStatSystem.h"
#include "growth/model/GrowthSpecs.h"
#include "rules/Bonus.h"
#include "rules/CloverFormulas.h"

namespace {

Clover& Saved() { return PlayerDataManager::GetPlayerData().clover; }
int32_t& SpeedIndex() { return PlayerDataManager::GetPlayerData().gameSpeedIdx; }
int32_t Duration() { return SpecDataManager::GetOptionValue("CLOVER_BUFF_DURATION"); }
// A whole of zero or less counts as full, which also avoids a division by zero. Otherwise 30 of
// 120 gives 0.25.
float ShareOf(int32_t part, int32_t whole) { return whole > 0 ? std::clamp(float(part) / float(whole), 0.f, 1.f) : 1; }

int32_t SteppedSpeedIndex(int32_t step) {
    return std::clamp(SpeedIndex() + step, 0, int32_t(SpecDataManager::gameSpeedList.size()));
}

}  // namespace

bool Clovers::IsUnlocked() {
    return PlayerDataManager::GetBestStage() > SpecDataManager::GetStageOption("CLOVER_UNLOCK_STAGE");
}

// A lit one has time left, and gains experience by each monster.
bool Clovers::WereUsed() {
    const auto isUsed = [](int32_t amount) { return amount > 0; };
    return std::ranges::any_of(Saved().cloverExpList, isUsed) ||
           std::ranges::any_of(Saved().cloverEndTimeSecondsList, isUsed);
}

const CloverSpecData* Clovers::Row(int32_t slot) {
    return SpecDataManager::GetCloverSpecData(slot, Saved().GetLevel(slot));
}

float Clovers::ExpShare(int32_t slot) {
    const int32_t exp = Saved().GetExp(slot);
    const CloverSpecData *now = Row(slot), *next = SpecDataManager::GetCloverNeedExp(slot, exp);
    if (!now || !next || Utils::CloverLevelUpCheck(slot)) return 1;
    // Counted from the current level's own threshold: with 100 needed for this level, 300 for the
    // next and 150 gained, the share is 50 / 200 = 0.25.
    return ShareOf(exp - now->need_exp, next->need_exp - now->need_exp);
}

void Clovers::LevelUp(int32_t slot) {
    if (!Utils::CloverLevelUpCheck(slot)) return;
    Saved().LevelUp(slot);
    if (slot != kSpeedSlot) return;
    // The list must be loaded before the step, because StepSpeed() limits the index by its size.
    SpecDataManager::LoadGameSpeedList();
    StepSpeed(1);
}

// ---- Time

bool Clovers::AreEndless() { return Bonus::Cached().ad_remove != 0; }

int32_t Clovers::SecondsLeft(int32_t slot) { return Saved().GetBuffEndTimeSeconds(slot); }

float Clovers::GetEndTimePer(int32_t slot) {
    return AreEndless() || slot == kSpeedSlot ? 1 : ShareOf(SecondsLeft(slot), Duration());
}

void Clovers::ActivateBuff(int32_t slot) {
    Saved().SetBuffEndTime(slot, Duration());
    if (const CloverSpecData* row = Row(slot))
        NewAppEvent::BuffEarned(Duration(), "main", slot, row->stat_key, row->lv);
    CountOffSecond();  // the first one, at once
}

void Clovers::CountOffSecond() {
    // Stops before the speed slot. A slot at zero stays there, and nothing is taken off while the
    // buffs are endless.
    for (int32_t slot = 0; slot < kSpeedSlot; slot++)
        if (!AreEndless() && SecondsLeft(slot) > 0) Saved().SetBuffEndTime(slot, SecondsLeft(slot) - 1);
    // Sent on each call, even if no time was taken off, so ActivateBuff() needs no notice of its
    // own.
    CloverStatSystem::OnUpdateCloverStats();
}

// ---- The game speed

float Clovers::ChosenSpeed() {
    const float* speed = RowAt(SpecDataManager::gameSpeedList, SpeedIndex());
    return speed ? *speed : 1;
}

// A step is possible if the limits still let the index move: at index 0, a step of -1 stays at 0
// and gives false.
bool Clovers::CanStepSpeed(int32_t step) { return SteppedSpeedIndex(step) != SpeedIndex(); }

void Clovers::StepSpeed(int32_t step) { SpeedIndex() = SteppedSpeedIndex(step); }
