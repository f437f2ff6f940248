/*
 * Refills entry tokens from a list ordered by due time, and saves or resumes the game's state when
 * the app is paused or comes back. Items join the list when they are enrolled or used; a routine
 * looks at the front once a real second.
 */
#include "rules/TimerController.h"

#include <algorithm>

#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/player/GamePlayData.h"
#include "data/player/LocalRecord.h"
#include "data/player/PlayerDataManager.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "pets/model/PetQuestSystem.h"
#include "progression/model/OfflineRewardSystem.h"
#include "rules/SavedTimes.h"
#include "rules/TimingFormulas.h"

COMPONENT(TimerController)

static void SortByNextRefill() {
    std::ranges::stable_sort(TimerController::periodicItems, {}, &PeriodicItem::TargetTime);
}

void TimerController::AddPeriodicEvents(std::shared_ptr<PeriodicItem> item) {
    // A full item waits for nothing, so it stays out of the list.
    if (item->IsFull()) return;
    periodicItems.push_back(std::move(item));
    SortByNextRefill();
}

void TimerController::CheckPeriodicEvents() {
    // With the earliest item in front, nothing else can be due when it is not.
    if (periodicItems.empty() || Timer::GetRemained(periodicItems.front()->TargetTime()) > 0) return;
    // One call handles one item, so three due items take three rounds of the routine. An item
    // whose Add returns false leaves the list; otherwise it is sorted in again by its next time.
    if (!periodicItems.front()->Add()) periodicItems.erase(periodicItems.begin());
    SortByNextRefill();
}

void TimerController::Created() {
    node->kept = true;
    Loop::onPause.Add(this, [](bool pause) {
        // A pause before the clock has started is ignored, as both handlers work with the time.
        if (Timer::Started()) pause ? Leave() : Return();
    });
    Refill();
}

Routine TimerController::Refill() {
    co_await Until([] { return GameHost::Initialized && Timer::Started(); });
    while (true) {
        co_await RealSeconds(1);
        CheckPeriodicEvents();
    }
}

// The system may end a game in the background without a word, so the record is written now.
void TimerController::Leave() {
    if (GameHost::Initialized) {
        OfflineRewardSystem::OnLeave();
        PlayerDataManager::Save();
    }
    // Set after saving, because the record is not written while this is true. Return clears it
    // first for the same reason.
    paused = true;
}

void TimerController::Return() {
    paused = false;
    LocalRecord::WarnAgain();
    if (!GameHost::Initialized) return;
    GameHost::ForceSaveUserData();
    OfflineRewardSystem::OnResume();
    PetQuestSystem::OnResume();
    PlayerDataManager::GetGamePlayData().CheckGrowUpPackageTime();
    PlayerDataManager::GetGamePlayData().UpdateCardDailyPack();
}

double PeriodicItem::Interval() const { return Utils::GetDungeonTime(key + "_TOKEN_INTERVAL_SEC"); }

// Without a due time it was never used: when its maximum has risen since, the new tokens are long overdue.
void PeriodicItem::Enroll() {
    SavedTimes::Limit(targetTimeStr, Timer::Time().AddSeconds(Interval()));
    // A saved time that cannot be read starts a full interval from now.
    if (!targetTimeStr.empty() && !Utils::TryConvertStringToDateTime(targetTimeStr, targetTime))
        SetTarget(Timer::Time().AddSeconds(Interval()));
    TimerController::AddPeriodicEvents(shared_from_this());
}

bool PeriodicItem::Use() { return Use(Timer::Time()); }

bool PeriodicItem::Use(DateTime time) {
    // Only the first use of a full stock starts the countdown; later uses leave it running. The
    // check has to come before the count drops, when the stock would no longer be full.
    if (IsFull()) SetTarget(time.AddSeconds(Interval()));
    if (count <= 0) return false;
    count--;
    adFreeCount = 1;
    TimerController::AddPeriodicEvents(shared_from_this());
    return true;
}
