// The game clock: the server's time at sign-in, carried on by the device clock. Changing the date of the device does
// not move it.
#pragma once

#include "core/DateText.h"

class Timer {
public:
    static void Start(DateTime serverTime);  // at every sign-in
    static bool Started() { return started; }

    static DateTime Time();      // before the first sign-in: the date of the device
    static double TimeSecond();  // seconds since the earliest date
    static std::string TimeString() { return Time().Text(); }
    static std::string TextAfter(double seconds) { return Time().AddSeconds(seconds).Text(); }
    static double GetRemained(DateTime time) { return GetRemainedSpan(time).TotalSeconds(); }  // below 0: passed
    static TimeSpan GetRemainedSpan(DateTime time) { return time - Time(); }

    // As the device shows it. A driven run knows no time zone, so that it ends alike on every machine.
    static DateTime LocalTime();

private:
    inline static bool started = false;
    inline static DateTime serverTime;  // at the sign-in
    inline static double since = 0;     // the device clock then
};
