#include <gtest/gtest.h>

#include "core/DateText.h"
#include "engine/base/Fields.h"

struct DatedRecord {
    DateTime end;
    FIELDS(end)
};

TEST(DateText, KeepsDatesInRecords) {
    DatedRecord record{DateTime(2026, 3, 5, 14, 7, 9).AddSeconds(0.25)}, read;
    EXPECT_EQ(ToJson(record), R"({"end":"2026-03-05T14:07:09.25"})");
    FromJson(ToJson(record), read);
    EXPECT_EQ(read.end, record.end);
    EXPECT_EQ(ToJson(DatedRecord()), R"({"end":"0001-01-01T00:00:00"})");
}

TEST(DateText, ReadsWhatAnyVersionWrote) {
    const DateTime afternoon(2024, 3, 5, 14, 7, 9), morning(2024, 3, 5, 0, 7, 9), day(2024, 3, 5);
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
    for (const char* text : {"", "soon", "12:30:00", "2024/02/30 00:00:00", "2024/03/05 25:00:00", "99999999999/1/1"}) {
        DateTime date = day;
        EXPECT_FALSE(Utils::TryConvertStringToDateTime(text, date)) << text;
        EXPECT_EQ(date, DateTime()) << text;
    }
}

TEST(DateText, StaysWithinTheCalendar) {
    EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(1), DateTime(2024, 2, 29));
    EXPECT_EQ(DateTime::Latest().AddDays(1), DateTime::Latest());
    EXPECT_EQ(DateTime::Latest().Text(), "9999/12/31 23:59:59");
    EXPECT_EQ(DateTime().AddSeconds(-1), DateTime());
    EXPECT_EQ(DateTime(2026, 1, 4).DayOfWeek(), 0);
}

TEST(DateText, WritesADateAfterAPattern) {
    const std::tuple<int, const char*, const char*> cases[] = {{0, "h:mm tt", "12:07 AM"},
                                                               {12, "h:mm tt", "12:07 PM"},
                                                               {20, "h:mm tt", "8:07 PM"},
                                                               {8, "dd.MM.yyyy HH:mm", "05.03.2024 08:07"}};
    for (const auto& [hour, pattern, text] : cases) EXPECT_EQ(DateTime(2024, 3, 5, hour, 7).Text(pattern), text);
}
