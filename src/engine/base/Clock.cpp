#include "engine/base/Clock.h"

#include <ctime>
#include <vector>

#include "engine/scene/Node.h"

static double driven = -1;      // the date at which the driven clock began; below 0: the device's own clocks
static double drivenSince = 0;  // in real time
static double slept = 0;

static double Read(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

bool Clock::Driven() { return driven >= 0; }

void Clock::Drive(double date) {
    driven = date;
    drivenSince = real;
    slept = 0;
}

void Clock::Sleep(double seconds) { slept += seconds; }

double Clock::Device() {
#ifdef CLOCK_BOOTTIME
    constexpr clockid_t kAlways = CLOCK_BOOTTIME;  // the monotonic one stops while the device sleeps
#else
    constexpr clockid_t kAlways = CLOCK_MONOTONIC;
#endif
    return Driven() ? real + slept : Read(kAlways);
}

double Clock::Date() { return Driven() ? driven + (real - drivenSince) + slept : Read(CLOCK_REALTIME); }

static double wanted = 1;
static std::vector<Ref<Component>> holders;

static void Apply() { Clock::scale = TimeScale::Held() ? 0 : wanted; }

void TimeScale::Set(double scale) {
    wanted = scale < 0 ? 0 : scale;
    Apply();
}

void TimeScale::Hold(Component* who) {
    Release(who);
    holders.push_back(who);
    Apply();
}

void TimeScale::Release(Component* who) {
    std::erase(holders, Ref(who));
    Apply();
}

bool TimeScale::Held() {
    std::erase_if(holders, [](const auto& holder) { return !holder; });
    return !holders.empty();
}

void TimeScale::Refresh() { Apply(); }
