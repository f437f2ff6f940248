/*
 * Keeps dates as ticks of 100 ns since the first day of year 1 and goes through chrono's calendar
 * only to split or build them. To read a text, DateScan collects its numbers,
 * TryConvertStringToDateTime decides which is the year, month and day, and the DateTime
 * constructor rejects impossible ones. The other readers wrap that one and differ in what they do
 * on failure. The last part writes lengths of time, each raised to zero first if negative.
 */
#include "core/DateText.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <stdexcept>
#include <tuple>
#include <vector>

#include "core/NumberText.h"
#include "core/UserConfiguration.h"

namespace {

constexpr int64_t kDaysTo1970 = 719'162;                    // from 0001/01/01
// One tick less than the full days, so the last moment still belongs to year 9999.
constexpr int64_t kEnd = (3'652'059 * TimeSpan::kDay) - 1;  // of year 9999

int64_t DayNumber(int year, int month, int day) {
    using namespace std::chrono;
    // Chrono counts days from 1970, negative before it; the sum makes 0001/01/01 day 0.
    return sys_days(std::chrono::year(year) / month / day).time_since_epoch().count() + kDaysTo1970;
}

// The width is a minimum: month 3 gives "03" at width 2 and "3" at width 1.
std::string Digits(int number, size_t width) { return NumberText(number, "D" + std::to_string(width)); }

// The numbers of a date text with what stands before each, and the half of the day it names.
struct DateScan {
    explicit DateScan(std::string_view text) {
        for (const char* morning : {"AM", "am", "上午", "午前", "오전"})
            if (text.find(morning) != text.npos) half = 0;
        for (const char* afternoon : {"PM", "pm", "下午", "午後", "오후"})
            if (text.find(afternoon) != text.npos) half = 12;
        for (size_t i = 0; i < text.size();) {
            const size_t begin = i;
            int number = 0;
            // Seven digits at most keep the number within an int. A longer run is split:
            // "20260105" gives 2026010 and 5.
            while (i < text.size() && text[i] >= '0' && text[i] <= '9' && i - begin < 7)
                number = number * 10 + text[i++] - '0';
            // The digit count tells a year from a day and scales fractions; the character before
            // tells a dot, a colon or a zone's sign.
            if (i > begin) parts.push_back({number, int(i - begin), begin > 0 ? text[begin - 1] : ' '});
            else i++;
        }
    }

    struct Part {
        int number, digits;
        char before;
    };
    std::vector<Part> parts;
    int half = -1;  // hours to add to a clock of twelve; below 0: a clock of 24
};

}  // namespace

TimeSpan TimeSpan::Seconds(double seconds) {
    const double ticks = std::round(seconds * kSecond);
    constexpr double kMost = 9e18;
    // The limit lies just below the largest int64_t, so the conversion cannot overflow. NaN
    // becomes no time at all.
    return {std::isnan(ticks) ? 0 : int64_t(std::clamp(ticks, -kMost, kMost))};
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    // The month is checked before DaysInMonth is asked about it.
    if (year < 1 || year > 9999 || month < 1 || month > 12 || day < 1 || day > DaysInMonth(year, month) || hour < 0 ||
        hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59)
        throw std::out_of_range("there is no such date");
    ticks = DayNumber(year, month, day) * TimeSpan::kDay + (hour * 3600 + minute * 60 + second) * TimeSpan::kSecond;
}

DateTime DateTime::Latest() { return FromTicks(kEnd); }

DateTime DateTime::FromTicks(int64_t ticks) {
    DateTime date;
    date.ticks = std::clamp<int64_t>(ticks, 0, kEnd);
    return date;
}

int DateTime::DaysInMonth(int year, int month) {
    return int(unsigned((std::chrono::year(year) / month / std::chrono::last).day()));
}

DateTime DateTime::operator+(TimeSpan span) const {
    // Compares with the room left instead of adding first, because a huge span would overflow the
    // sum. A sum below zero is raised to the earliest date by FromTicks.
    return span.ticks > kEnd - ticks ? Latest() : FromTicks(ticks + span.ticks);
}

DateTime DateTime::AddMonths(int months) const {
    const auto [year, month, day] = Calendar();
    // Months since year 0: January of year 1 is 12 and December 9999 is 119,999, which gives the
    // two limits below.
    const int64_t count = int64_t(year) * 12 + month - 1 + months;
    if (count < 12) return Earliest();
    if (count >= 120'000) return Latest();
    const int newYear = int(count / 12), newMonth = int(count % 12) + 1;
    // One month after 2026/01/31 is count 24,313, so year 2026 and month 2, and the day drops from
    // 31 to 28. The time of day is then added back.
    return DateTime(newYear, newMonth, std::min(day, DaysInMonth(newYear, newMonth))) + (*this - Date());
}

DateTime::YearMonthDay DateTime::Calendar() const {
    using namespace std::chrono;
    // The division cuts off the time of day, and the subtraction undoes the shift made in
    // DayNumber.
    const year_month_day date(sys_days(days(ticks / TimeSpan::kDay - kDaysTo1970)));
    return {int(date.year()), int(unsigned(date.month())), int(unsigned(date.day()))};
}

std::string DateTime::Text() const {
    const auto [year, month, day] = Calendar();
    char text[48];
    std::snprintf(text, sizeof text, "%04d/%02d/%02d %02d:%02d:%02d", year, month, day, Hour(), Minute(), Second());
    return text;
}

std::string DateTime::Text(std::string_view pattern) const {
    const auto [year, month, day] = Calendar();
    std::string text;
    for (size_t i = 0, end; i < pattern.size(); i = end) {
        // Takes a run of one repeated character: "yyyy/MM" falls into runs of 4, 1 and 2. The last
        // run has no end to find, hence the minimum.
        end = std::min(pattern.find_first_not_of(pattern[i], i), pattern.size());
        const size_t width = end - i;
        switch (pattern[i]) {
            case 'y':
                text += Digits(year, width);
                break;
            case 'M':
                text += Digits(month, width);
                break;
            case 'd':
                text += Digits(day, width);
                break;
            case 'H':
                text += Digits(Hour(), width);
                break;
            case 'h':
                // Hour 0 gives 12, hour 12 stays 12 and hour 13 gives 1.
                text += Digits((Hour() + 11) % 12 + 1, width);
                break;
            case 'm':
                text += Digits(Minute(), width);
                break;
            case 's':
                text += Digits(Second(), width);
                break;
            default:
                text += pattern.substr(i, width);
        }
    }
    return text;
}

std::string SavedText(const DateTime& date) {
    // The T is not a pattern letter, so it passes through as written.
    std::string text = date.Text("yyyy-MM-ddTHH:mm:ss");
    if (const int64_t fraction = date.Ticks() % TimeSpan::kSecond) {
        text += "." + NumberText(fraction, "D7");
        // Half a second is ".5000000" and is cut to ".5". The fraction is not 0 here, so the cut
        // stops at one of its own digits.
        text.erase(text.find_last_not_of('0') + 1);
    }
    return text;
}

void Parse(std::string_view text, DateTime& date) {
    // A blank text means "not set"; any other text that is no date throws.
    date = Trim(text).empty() ? DateTime() : Utils::ConvertStringToDateTime(text);
}

bool Utils::TryConvertStringToDateTime(std::string_view text, DateTime& value) {
    // Set first, so that a return of false leaves the earliest date.
    value = {};
    const DateScan scan(text);
    const auto& parts = scan.parts;
    if (parts.size() < 3 || parts.size() == 4) return false;  // a date, or a date and at least hours and minutes

    int year = parts[0].number, month = parts[1].number, day = parts[2].number;
    if (parts[0].digits < 3) {  // month first, unless that cannot be, or dots say otherwise
        std::tie(month, day, year) = std::tuple(parts[0].number, parts[1].number, parts[2].number);
        // "03/04/2026" is March 4. "25/12/2026" has no month 25 and "05.01.2026" has dots, so both
        // are read with the day first.
        if (month > 12 || parts[1].before == '.') std::swap(month, day);
    }
    const auto at = [&](size_t i) { return i < parts.size() ? parts[i].number : 0; };
    int hour = at(3);
    // 12 AM becomes hour 0, 12 PM stays 12 and 3 PM becomes 15. An hour above 12 is already on the
    // clock of 24 and is kept.
    if (scan.half >= 0 && hour <= 12) hour = hour % 12 + scan.half;
    const bool hasSeconds = parts.size() > 5 && parts[5].before == parts[4].before;  // and not a zone: "14:07+09:00"
    try {
        // The constructor is the range check: for 2026/02/30 it throws before anything is
        // assigned.
        value = DateTime(year, month, day, hour, at(4), hasSeconds ? at(5) : 0);
    } catch (const std::out_of_range&) {
        return false;
    }
    // The number of digits sets the scale: ".25" is 25 / 100 and ".025" is 25 / 1000 of a second.
    if (parts.size() > 6 && parts[6].before == '.') value = value.AddSeconds(at(6) / std::pow(10, parts[6].digits));
    return true;
}

DateTime Utils::ConvertStringToDateTime(std::string_view text) {
    DateTime value;
    if (!TryConvertStringToDateTime(text, value))
        throw std::invalid_argument("can't find culture info: '" + std::string(text) + "' is no date");
    return value;
}

DateTime Utils::DateOf(std::string_view text) {
    DateTime value;
    TryConvertStringToDateTime(text, value);
    return value;
}

DateTime Utils::ConvertFromUnixTimestamp(double seconds) { return DateTime(1970, 1, 1).AddSeconds(seconds); }

// ---- Lengths of time

std::string Utils::GetLeftTimeString(TimeSpan left) {
    left = std::max(left, TimeSpan());
    const bool korean = UserConfiguration::CurrentLanguage() == Languages::kKorean;
    // Only the two largest units are written and the rest is cut: 1 day, 1 hour and 59 minutes
    // reads "1D 1H".
    if (left.Days() >= 1) return Format(korean ? "{0}일 {1}시간" : "{0}D {1}H", left.Days(), left.Hours());
    if (left.Hours() >= 1) return Format(korean ? "{0}시간 {1}분" : "{0}H {1}M", left.Hours(), left.Minutes());
    if (left.Minutes() >= 1) return Format(korean ? "{0}분 {1}초" : "{0}M {1}S", left.Minutes(), left.WholeSeconds());
    return Format(korean ? "{0}초" : "{0}S", left.WholeSeconds());
}

std::string Utils::GetPrettyTimeSpanString(TimeSpan span) {
    span = std::max(span, TimeSpan());
    const int64_t hours = span.TotalHours();
    const int minutes = span.Minutes(), seconds = span.WholeSeconds();
    // Total hours are used, so a day and an hour reads "25h". Seconds are dropped from one hour
    // on.
    if (hours >= 1) return minutes < 1 ? Format("{0}h", hours) : Format("{0}h {1:D2}m", hours, minutes);
    if (minutes >= 1) return seconds < 1 ? Format("{0}m", minutes) : Format("{0:D2}m {1:D2}s", minutes, seconds);
    return Format("0h 0m {0}s", seconds);
}

// With days the hours are always there: one day would read "1:00:00", and so would an hour.
std::string Utils::GetReplaceTime3(TimeSpan left) {
    left = std::max(left, TimeSpan());
    const bool hasDays = left.Days() > 0, hasHours = hasDays || left.Hours() > 0;
    return (hasDays ? Format("{0}:", left.Days()) : "") + (hasHours ? Format("{0:D2}:", left.Hours()) : "") +
           Format("{0:D2}:{1:D2}", left.Minutes(), left.WholeSeconds());
}

static std::string WithHours(std::string_view pattern, TimeSpan left) {
    left = std::max(left, TimeSpan());
    // Days go into the hours: 25 hours reads "25:00:00" on the clock.
    return Format(pattern, left.TotalHours(), left.Minutes(), left.WholeSeconds());
}

std::string Utils::GetClockText(TimeSpan left) { return WithHours("{0:D2}:{1:D2}:{2:D2}", left); }

std::string Utils::GetUnitsText(TimeSpan left) { return WithHours("{0:D2}h {1:D2}m {2:D2}s", left); }
