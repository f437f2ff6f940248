/*
 * Pins down how dates and lengths of time turn into text and back. Dates go through JSON records,
 * the lenient parser in Utils and the patterns of Text; lengths of time go through five formatters
 * that get the same values. DateTime() is the first moment of year 1 and also what a failed parse
 * leaves behind.
 */
#include <gtest/gtest.h>

#include "core/DateText.h"
#include "engine/base/Fields.h"

struct DatedRecord {
    DateTime end;
    FIELDS(end)
};

TEST(DateText, KeepsDatesInRecords) {
    // A quarter of a second has an exact binary value, so the result can be compared for equality.
    DatedRecord record{DateTime(2026, 3, 5, 14, 7, 9).AddSeconds(0.25)}, read;
    EXPECT_EQ(ToJson(record), R"({"end":"2026-03-05T14:07:09.25"})");
    FromJson(ToJson(record), read);
    EXPECT_EQ(read.end, record.end);
    EXPECT_EQ(ToJson(DatedRecord()), R"({"end":"0001-01-01T00:00:00"})");
}

TEST(DateText, ReadsWhatAnyVersionWrote) {
    const DateTime afternoon(2024, 3, 5, 14, 7, 9), morning(2024, 3, 5, 0, 7, 9), day(2024, 3, 5);
    // With slashes the month comes first unless the number cannot be a month: 03/05/2024 is 5
    // March, but 25/3/2024 is 25 March. With dots, 05.03.2024 has the day first. An offset such as
    // +09:00 is ignored and the written clock time kept; AddSeconds(-9) only takes off the seconds
    // that text lacks, not nine hours.
    const std::pair<const char*, DateTime> cases[] = {
        {"2024/03/05 14:07:09", afternoon},
        {"2024-03-05 14:07:09", afternoon},
        {"03/05/2024 14:07:09", afternoon},
        {"3/05/2024 14:07:09", afternoon},
        {"25/3/2024 14:07:09", DateTime(2024, 3, 25, 14, 7, 9)},
        {"05.03.2024 14:07:09", afternoon},
        {"2024-03-05", day},
        {"2024-03-05 4:07:09", DateTime(2024, 3, 5, 4, 7, 9)},
        {"3/5/2024 2:07:09 PM", afternoon},
        {"2024/3/5 下午 2:07:09", afternoon},
        {"2024/3/5 上午 12:07:09", morning},
        {"2024. 3. 5. 오후 2:07:09", afternoon},
        {"2024.03.05 14.07.09", afternoon},
        {"2024-03-05T14:07+09:00", afternoon.AddSeconds(-9)},
        {"2024-03-05T14:07:09Z", afternoon},
        {"2024-03-05T14:07:09+09:00", afternoon},
    };
    for (const auto& [text, date] : cases) EXPECT_EQ(Utils::ConvertStringToDateTime(text).Text(), date.Text()) << text;
    // Among these, 12:30:00 has no date, February 2024 ends on the 29th, and the last year does
    // not fit into an int.
    for (const char* text : {"", "soon", "12:30:00", "2024/02/30 00:00:00", "2024/03/05 25:00:00", "99999999999/1/1"}) {
        // Starts from a real date, so the test sees that a failure resets it.
        DateTime date = day;
        EXPECT_FALSE(Utils::TryConvertStringToDateTime(text, date)) << text;
        EXPECT_EQ(date, DateTime()) << text;
    }
}

TEST(DateText, StaysWithinTheCalendar) {
    // There is no 31 February, so the day is cut to the last of the month.
    EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(1), DateTime(2024, 2, 29));
    // Steps past either end of the calendar stop there instead of overflowing.
    EXPECT_EQ(DateTime::Latest().AddDays(1), DateTime::Latest());
    EXPECT_EQ(DateTime::Latest().Text(), "9999/12/31 23:59:59");
    EXPECT_EQ(DateTime().AddSeconds(-1), DateTime());
    // A Sunday, so weekdays count from Sunday as 0.
    EXPECT_EQ(DateTime(2026, 1, 4).DayOfWeek(), 0);
}

TEST(DateText, WritesADateAfterAPattern) {
    // hh and h count to 12, so hours 0 and 12 both give 12 and hour 20 gives 8. HH keeps the 24
    // hours.
    const std::tuple<int, const char*, const char*> cases[] = {{0, "hh:mm", "12:07"},
                                                               {12, "hh:mm", "12:07"},
                                                               {20, "h:mm", "8:07"},
                                                               {8, "dd.MM.yyyy HH:mm", "05.03.2024 08:07"}};
    for (const auto& [hour, pattern, text] : cases) EXPECT_EQ(DateTime(2024, 3, 5, hour, 7).Text(pattern), text);
}

TEST(DateText, WritesALengthOfTimeInEachForm) {
    // Negative lengths count as zero. From 86'400 seconds on, left and replace count days, while
    // the others go on with 24 hours and more. pretty drops a zero remainder, so 300 is "5m" but
    // 307 is "05m 07s".
    const struct {
        int seconds;
        const char *left, *pretty, *replace, *clock, *units;
    } cases[] = {
        {-5, "0S", "0h 0m 0s", "00:00", "00:00:00", "00h 00m 00s"},
        {7, "7S", "0h 0m 7s", "00:07", "00:00:07", "00h 00m 07s"},
        {300, "5M 0S", "5m", "05:00", "00:05:00", "00h 05m 00s"},
        {307, "5M 7S", "05m 07s", "05:07", "00:05:07", "00h 05m 07s"},
        {3599, "59M 59S", "59m 59s", "59:59", "00:59:59", "00h 59m 59s"},
        {3600, "1H 0M", "1h", "01:00:00", "01:00:00", "01h 00m 00s"},
        {7509, "2H 5M", "2h 05m", "02:05:09", "02:05:09", "02h 05m 09s"},
        {86'400, "1D 0H", "24h", "1:00:00:00", "24:00:00", "24h 00m 00s"},
        {90'061, "1D 1H", "25h 01m", "1:01:01:01", "25:01:01", "25h 01m 01s"},
    };
    for (const auto& [seconds, left, pretty, replace, clock, units] : cases) {
        const TimeSpan span = TimeSpan::Seconds(seconds);
        EXPECT_EQ(Utils::GetLeftTimeString(span), left);
        EXPECT_EQ(Utils::GetPrettyTimeSpanString(span), pretty);
        EXPECT_EQ(Utils::GetReplaceTime3(span), replace);
        EXPECT_EQ(Utils::GetClockText(span), clock);
        EXPECT_EQ(Utils::GetUnitsText(span), units);
    }
}
