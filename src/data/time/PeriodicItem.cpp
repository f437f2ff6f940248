#include "data/time/PeriodicItem.h"

#include "core/Timer.h"
#include "data/spec/SpecDataManager.h"
#include "rules/TimerController.h"
#include "rules/TimingFormulas.h"

int PeriodicItem::Max() const { return SpecDataManager::GetOptionValue(key + "_FREE_ENTER_COUNT"); }
double PeriodicItem::Interval() const { return Utils::GetDungeonTime(key + "_TOKEN_INTERVAL_SEC"); }

void PeriodicItem::Init(const std::string& contentKey) {
    key = contentKey;
    count = Max();
    adFreeCount = 1;
}

// Without a due time it was never used: when its maximum has risen since, the new tokens are long overdue.
void PeriodicItem::Enroll() {
    if (!targetTimeStr.empty() && !Utils::TryConvertStringToDateTime(targetTimeStr, targetTime))
        SetTarget(Timer::Time().AddSeconds(Interval()));
    TimerController::AddPeriodicEvents(shared_from_this());
}

bool PeriodicItem::Use() { return Use(Timer::Time()); }

bool PeriodicItem::Use(DateTime time) {
    if (IsFull()) SetTarget(time.AddSeconds(Interval()));
    if (count <= 0) return false;
    count--;
    adFreeCount = 1;
    TimerController::AddPeriodicEvents(shared_from_this());
    return true;
}

bool PeriodicItem::Add() {
    if (count >= Max()) return false;
    count++;
    adFreeCount = 1;
    SetTarget(targetTime.AddSeconds(Interval()));
    return true;
}

void PeriodicItem::SetTarget(DateTime time) {
    targetTime = time;
    targetTimeStr = time.Text();
}
