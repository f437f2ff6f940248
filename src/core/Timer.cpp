#include "core/Timer.h"

#include "engine/base/Clock.h"

void Timer::Start(DateTime now) {
    serverTime = now;
    since = Clock::Device();
    started = true;
}

DateTime Timer::Time() {
    return started ? serverTime.AddSeconds(Clock::Device() - since) : Utils::ConvertFromUnixTimestamp(Clock::Date());
}

double Timer::TimeSecond() { return double(Time().Ticks()) * 1e-7; }
