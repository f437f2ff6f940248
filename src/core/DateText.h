// Dates of the game, and their texts. Every saved date is written as "yyyy/MM/dd HH:mm:ss", whatever the device's
// language is.
#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

// A length of time, in steps of 100 ns.
struct TimeSpan {
    static constexpr int64_t kSecond = 10'000'000, kDay = 86'400 * kSecond;

    int64_t ticks = 0;

    static TimeSpan Seconds(double seconds);
    double TotalSeconds() const { return double(ticks) / kSecond; }
    double TotalDays() const { return double(ticks) / kDay; }
    // Its parts, all cut toward zero: days, then 0 to 23 hours, 0 to 59 minutes and seconds.
    int Days() const { return int(ticks / kDay); }
    int Hours() const { return int(ticks / (3600 * kSecond) % 24); }
    int Minutes() const { return int(ticks / (60 * kSecond) % 60); }
    int WholeSeconds() const { return int(ticks / kSecond % 60); }
    int64_t TotalHours() const { return ticks / (3600 * kSecond); }
    auto operator<=>(const TimeSpan&) const = default;
};

// A date with its time of day and without a time zone, from year 1 to 9999. A sum beyond either end stays at that end.
class DateTime {
public:
    DateTime() = default;  // the earliest one: "not set"
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime Earliest() { return {}; }
    static DateTime Latest();
    static DateTime FromTicks(int64_t ticks);  // of 100 ns since the earliest

    int Year() const { return Calendar().year; }
    int Month() const { return Calendar().month; }
    int Day() const { return Calendar().day; }  // of the month
    int Hour() const { return int(ticks / (3600 * TimeSpan::kSecond) % 24); }
    int Minute() const { return int(ticks / (60 * TimeSpan::kSecond) % 60); }
    int Second() const { return int(ticks / TimeSpan::kSecond % 60); }
    int DayOfWeek() const { return int((ticks / TimeSpan::kDay + 1) % 7); }      // 0: Sunday
    DateTime Date() const { return FromTicks(ticks - ticks % TimeSpan::kDay); }  // its midnight
    static int DaysInMonth(int year, int month);

    DateTime AddSeconds(double seconds) const { return *this + TimeSpan::Seconds(seconds); }
    DateTime AddDays(double days) const { return AddSeconds(days * 86'400); }
    DateTime AddMonths(int months) const;  // the same day, or the last one of a shorter month
    DateTime operator+(TimeSpan span) const;
    TimeSpan operator-(DateTime other) const { return {ticks - other.ticks}; }
    auto operator<=>(const DateTime&) const = default;

    std::string Text() const;  // "yyyy/MM/dd HH:mm:ss"
    // Of yyyy, MM, M, dd, d, HH, H, hh or h (of 12 hours), mm and ss; all else stands as written.
    std::string Text(std::string_view pattern) const;

    int64_t Ticks() const { return ticks; }

private:
    struct YearMonthDay {
        int year, month, day;
    };
    YearMonthDay Calendar() const;
    int64_t ticks = 0;
};

// How a DateTime stands in saved records ("2026-01-05T12:00:00") and tables (any date text).
std::string SavedText(const DateTime& date);
void Parse(std::string_view text, DateTime& date);

namespace Utils {

// Reads any date text that the game, its tables or an older version on a device in another language has written.
bool TryConvertStringToDateTime(std::string_view text, DateTime& value);  // false: `value` is the earliest date
DateTime ConvertStringToDateTime(std::string_view text);                  // throws when it is none
DateTime DateOf(std::string_view text);                                   // the earliest date when it is none
DateTime ConvertFromUnixTimestamp(double seconds);                        // since 1970

// How screens write a countdown or a length of time. No form falls below zero, and without days the hours go on
// past 23.
std::string GetLeftTimeString(TimeSpan left);        // "1D 1H", "1H 0M", "59M 59S", "0S"; Korean has its own words
std::string GetPrettyTimeSpanString(TimeSpan span);  // "2h", "2h 05m", "5m", "05m 07s", "0h 0m 7s"
std::string GetReplaceTime3(TimeSpan left);          // "00:59", "01:00:00", "1:01:01:01"
std::string GetClockText(TimeSpan left);             // "01:05:09", "00:00:59"
std::string GetUnitsText(TimeSpan left);             // "01h 05m 09s"

}  // namespace Utils
