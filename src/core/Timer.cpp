/*
 * Adds the device clock's seconds since Start to the server time stored there; until then Time
 * falls back on the device's date.
 */
#include "core/Timer.h"

#include <ctime>

#include "engine/base/Clock.h"

void Timer::Start(DateTime now) {
    serverTime = now;
    since = Clock::Device();
    started = true;
}

DateTime Timer::Time() {
    return started ? serverTime.AddSeconds(Clock::Device() - since) : Utils::ConvertFromUnixTimestamp(Clock::Date());
}

DateTime Timer::LocalTime() {
    const auto now = std::time_t(Clock::Date());
    std::tm local{};
    // Skipped in a driven run, where the zeroed offset leaves the time in UTC.
    if (!Clock::Driven()) localtime_r(&now, &local);
    return Utils::ConvertFromUnixTimestamp(Clock::Date() + double(local.tm_gmtoff));
}

double Timer::TimeSecond() { return double(Time().Ticks()) * 1e-7; }
