// Pays for the time that the player was away, as if the hero had gone on clearing stages: docs/quests.md.
#pragma once

#include <cstdint>
#include <optional>

#include "core/DateText.h"
#include "engine/base/Notice.h"

struct OfflineReward {
    bool isMaxReached = false;  // the player was away for longer than is paid
    float secondPerStage = 0;
    TimeSpan elapsedTime;
    uint64_t stageBefore = 0, stageAfter = 0;
    uint64_t gold = 0, skillPoint = 0;
    int32_t exp = 0;

    OfflineReward WithAdBonus() const;
};

class OfflineRewardSystem {
public:
    static constexpr double MIN_TIME_FOR_PROCESS_OFFLINE_PROGRESS = 120, kLongestSeconds = 8 * 3600;

    // ---- Coming and going
    static void InitializeSystem();        // first of all at a start: cancels the reminders of the last visit
    static void UpdateSystem(bool force);  // notes that the player is here; `force` schedules the reminders too
    static void OnLeave() { UpdateSystem(true); }
    static void OnResume();
    static DateTime LastLoginTime();
    static double ElapsedSecond();  // up to the longest time that is paid

    // ---- The reward. It grows with the time until it is taken, but not with what is played before it can be offered.
    static void ProcessReward();  // the player is back: settles the time away, and offers its reward
    static bool IsWaiting() { return secondsAway > 0; }
    // Grants gold, stones and stage, and answers what was paid. The experience is the stage controller's to add.
    static std::optional<OfflineReward> Take(bool adWatched);
    static double AdBonusFactor();  // of gold and stones, after an advertisement

    inline static Notice<const OfflineReward&> OnRewardReady;   // comes every second, until it is taken
    inline static bool (*CanBeTaken)() = [] { return false; };  // the listener's answer; until then the reward waits

private:
    static void Stamp();
    static void Offer();
    static void SendNotification();
    static void CancelNotification();

    inline static double secondsAway = 0;  // not paid yet
    inline static bool isOffered = false;  // the game stands still behind the reward's window
    inline static int32_t _beforeMaxStageId = -1, _beforeMaxRewardId = -1;  // of the reminders
};
