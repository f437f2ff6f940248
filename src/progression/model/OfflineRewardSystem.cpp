/*
 * Turns the time since the last noted visit into gold, stones, experience and stages.
 * ProcessReward settles that time into secondsAway, Offer shows its reward once the listener can
 * take it, and Take pays it and sets the time back to zero. While nothing is offered, UpdateSystem
 * moves the noted visit forward, so InitializeSystem or OnResume has to run before it: otherwise
 * the visit is overwritten and the absence is lost. Leaving also schedules reminders, which the
 * return cancels.
 */
#include "progression/model/OfflineRewardSystem.h"

#include <algorithm>
#include <utility>

#include "analytics/notifications/NotificationManager.h"
#include "core/Timer.h"
#include "data/Localize.h"
#include "data/Stat.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Bonus.h"
#include "rules/MonsterFormulas.h"
#include "rules/RewardFormulas.h"
#include "rules/TimingFormulas.h"

namespace {

using Player = PlayerDataManager;

constexpr uint64_t kStagesPerBoss = 5;
constexpr int64_t kReminderLeadSeconds = 60;

bool IsUnlocked() {
    return Player::GetCurrentMission().step >= SpecDataManager::GetOptionValue("MIN_MISSION_STEP_FOR_OFFLINE_PROGRESS");
}

// At least one second, since RewardFor divides by it.
float SecondsPerStage() { return std::max(Utils::GetOfflineStageSec(), 1.f); }
// The larger of the two is taken first because the difference is unsigned: a stage beyond the best
// gives 0 and does not wrap.
uint64_t StagesToBest() { return std::max(Player::GetBestStage(), Player::GetStage()) - Player::GetStage(); }

// What is cleared beyond the best stage pays that stage's gold, and has no bosses.
OfflineReward RewardFor(double seconds) {
    OfflineReward reward;
    // The time comes in capped by ElapsedSecond, so an absence of ten hours arrives as exactly
    // kLongestSeconds and sets the flag.
    reward.isMaxReached = seconds >= OfflineRewardSystem::kLongestSeconds;
    reward.elapsedTime = TimeSpan::Seconds(seconds);
    reward.secondPerStage = SecondsPerStage();
    // At 25 seconds a stage, 600 seconds clear 24. From stage 90 with a best of 100 the hero ends
    // at 100: stages 90 to 100 pay their own gold, 101 to 113 that of stage 100, and the bosses
    // are at 90, 95 and 100.
    const auto cleared = uint64_t(seconds / reward.secondPerStage);
    reward.stageBefore = Player::GetStage();
    reward.stageAfter = reward.stageBefore + std::min(cleared, StagesToBest());

    const int64_t monsterExp = Utils::GetMonsterExp();
    const int64_t bossExp = Utils::GetBossExp();
    int64_t exp = 0;
    for (uint64_t stage = reward.stageBefore; stage < reward.stageBefore + cleared; stage++) {
        const int32_t monsters = Utils::GetWaveMonsterCnt(stage);
        const bool boss = stage <= reward.stageAfter && stage % kStagesPerBoss == 0;
        reward.gold += Utils::GetStageGold(monsters, std::min(stage, reward.stageAfter));
        exp += boss ? bossExp : monsterExp * monsters;
        if (boss) reward.skillPoint += Utils::GetSkillPoint(stage);
    }
    reward.exp = int32_t(std::min<int64_t>(exp, INT32_MAX));
    return reward;
}

double OwnAdBonus() { return 1 + Bonus::Cached().offline_ad_add_reward_per * 0.01; }

}  // namespace

// Experience gets only the hero's own bonus.
OfflineReward OfflineReward::WithAdBonus() const {
    const double factor = OfflineRewardSystem::AdBonusFactor();
    OfflineReward larger = *this;
    larger.exp = Truncate<int32_t>(OwnAdBonus() * exp);
    larger.gold = Truncate<uint64_t>(factor * double(gold));
    larger.skillPoint = Truncate<uint64_t>(factor * double(skillPoint));
    return larger;
}

// ---- Coming and going

void OfflineRewardSystem::InitializeSystem() {
    NotificationManager::CancelAllNotifications();
    ProcessReward();
}

void OfflineRewardSystem::UpdateSystem(bool force) {
    if (isOffered) {
        ProcessReward();  // nothing is played behind the window, so the noted visit stands
    } else {
        Stamp();
        Offer();
    }
    if (force && IsUnlocked()) SendNotification();
}

// The noted visit lies back by the time that is still unpaid. So a game that ends before the reward is taken finds it
// again, without what was played since.
void OfflineRewardSystem::Stamp() { Player::GetPlayerData().lastLoginTimeStr = Timer::TextAfter(-secondsAway); }

void OfflineRewardSystem::OnResume() {
    CancelNotification();
    ProcessReward();
}

// A text that cannot be read counts as now, so the time away is about zero and no reward comes of
// it.
DateTime OfflineRewardSystem::LastLoginTime() {
    DateTime seen;
    return Utils::TryConvertStringToDateTime(Player::GetPlayerData().lastLoginTimeStr, seen) ? seen : Timer::Time();
}

double OfflineRewardSystem::ElapsedSecond() {
    return std::min((Timer::Time() - LastLoginTime()).TotalSeconds(), kLongestSeconds);
}

// ---- The reward

void OfflineRewardSystem::ProcessReward() {
    const double elapsed = ElapsedSecond();
    // Exactly 120 seconds are paid, 119 are not. A negative time, from a clock set back, also ends
    // as 0 here.
    secondsAway = IsUnlocked() && elapsed >= MIN_TIME_FOR_PROCESS_OFFLINE_PROGRESS ? elapsed : 0;
    Offer();
}

void OfflineRewardSystem::Offer() {
    isOffered = IsWaiting() && CanBeTaken();
    if (isOffered) OnRewardReady(RewardFor(secondsAway));
}

std::optional<OfflineReward> OfflineRewardSystem::Take(bool adWatched) {
    if (!IsWaiting()) return {};
    isOffered = false;
    // secondsAway is emptied before Stamp below, which would otherwise note a visit in the past
    // and have the same time paid again. The reward is reckoned before SetStage, since it starts
    // from the current stage.
    const OfflineReward reward = RewardFor(std::exchange(secondsAway, 0));
    const OfflineReward paid = adWatched ? reward.WithAdBonus() : reward;
    const std::string source = "offline_reward", detail = adWatched ? "ad_rewarded" : "normal";
    Player::AddGold(paid.gold, source, detail);
    Player::AddSkillStone(paid.skillPoint, source, detail);
    Stamp();
    Player::SetStage(paid.stageAfter);
    Player::GetCurrentMission().OnUpdateCurrentValue();
    Player::saveCalled = true;
    return paid;
}

// With the option at 200 and the hero's own bonus at 20, this is 2 * 1.2 = 2.4.
double OfflineRewardSystem::AdBonusFactor() {
    return SpecDataManager::GetOptionValue("OFFLINE_BONUS_PER") * 0.01 * OwnAdBonus();
}

// ---- Reminders

void OfflineRewardSystem::SendNotification() {
    CancelNotification();
    const float secondsToBest = SecondsPerStage() * float(StagesToBest());
    // Ten stages of 25 seconds take 250, so the first reminder comes after 190. Below 120 seconds,
    // and so at the best stage too, neither reminder is set.
    if (secondsToBest < MIN_TIME_FOR_PROCESS_OFFLINE_PROGRESS) return;
    if (secondsToBest <= kLongestSeconds)  // or the hero stops before he is there
        _beforeMaxStageId = NotificationManager::SendNotification("", ToLocalizedString(TextKey::kNearBestStage),
                                                                  int64_t(secondsToBest) - kReminderLeadSeconds);
    _beforeMaxRewardId = NotificationManager::SendNotification("", ToLocalizedString(TextKey::kOfflineBagIsFull),
                                                               int64_t(kLongestSeconds));
}

void OfflineRewardSystem::CancelNotification() {
    for (int32_t* id : {&_beforeMaxStageId, &_beforeMaxRewardId})
        if (*id != NotificationManager::kNone)
            NotificationManager::CancelNotificationId(std::exchange(*id, NotificationManager::kNone));
}
