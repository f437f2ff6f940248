/*
 * Pins down how values turn into text: one value by a format, a whole pattern with numbered
 * places, and the short forms for damage, thousands and percents. The longer tests walk tables of
 * input and expected text, so a new rule needs just a new row.
 */
#include <gtest/gtest.h>

#include <limits>

#include "core/NumberText.h"

TEST(NumberText, WritesNumbersByTheirFormats) {
    struct Case {
        TextValue number;
        const char *format, *text;
    };
    // Halves round away from zero by their decimal digits: 2.675 under F2 gives 2.68, although the
    // double lies slightly below that half. Zero vanishes under #,### but stays under formats with
    // a 0 in them. 0.3f * 100 is a little above 30 as a float and must still print as 30.
    const Case cases[] = {
        {1234567, "N0", "1,234,567"},
        {1234.5, "n0", "1,235"},
        {999.995, "N2", "1,000.00"},
        {-0.2, "N0", "0"},
        {2.675, "F2", "2.68"},
        {5, "D2", "05"},
        {-5, "D3", "-005"},
        {0.125, "P1", "12.5 %"},
        {0.07f, "P0", "7 %"},
        {0.0, "P0", "0 %"},
        {0.0, "P1", "0.0 %"},
        {0.0, "0%", "0%"},
        {1234567, "#,###", "1,234,567"},
        {12, "#,###", "12"},
        {0, "#,###", ""},
        {2.5, "0", "3"},
        {7, "0#", "07"},
        {12.0, "##.#", "12"},
        {12.34f, "##.#", "12.3"},
        {0.5, "##.#", ".5"},
        {3, "#0.0", "3.0"},
        {0.05, "0.##", "0.05"},
        {-3.14159, "0.####", "-3.1416"},
        {0.1f, "", "0.1"},
        {0.3f * 100, "", "30"},
        {8.0, "", "8"},
        {1e15, "", "1000000000000000"},
        {1234567, ",", "1,234,567"},
        {1234.5f, ",", "1,234.5"},
        {std::numeric_limits<uint64_t>::max(), "N0", "18,446,744,073,709,551,615"},
        {std::numeric_limits<int64_t>::min(), "", "-9223372036854775808"},
        {std::numeric_limits<double>::quiet_NaN(), "N0", "NaN"},
        {"a name", "N0", "a name"},
    };
    for (const auto& [number, format, text] : cases) EXPECT_EQ(NumberText(number, format), text) << format;
}

TEST(NumberText, FillsPatternsAndToleratesBrokenOnes) {
    EXPECT_EQ(Format("{1} of {0:#,###}", 12345, "Ann"), "Ann of 12,345");
    EXPECT_EQ(Format("{0:0}D {1:0}H", 1, 2), "1D 2H");
    EXPECT_EQ(Format("<size={0}>{{x}}", 14), "<size=14>{x}");
    // A pattern that cannot be filled comes back whole. {1:N0} is among them because the only
    // argument has index 0.
    for (const char* broken : {"{0", "{", "}", "{2}", "{-1}", "{x}", "{}", "{99999999999999999999}", "{1:N0}"})
        EXPECT_EQ(Format(broken, 7), broken);
    EXPECT_EQ(Format("{0:D999999}", 7), "D999999");
}

TEST(NumberText, ShortensDamage) {
    // One decimal is kept and halves do not go up: 1250 gives 1.2 K, and 1050000 gives 1 M.
    // Negative numbers are not shortened, and B is the last unit.
    const std::pair<int64_t, const char*> cases[] = {
        {999, "999"},     {-5000, "-5000"},     {1000, "1 K"},       {1250, "1.2 K"},
        {1050000, "1 M"}, {12345678, "12.3 M"}, {5000000000, "5 B"}, {2000000000000, "2000 B"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(Utils::GetDamageText(number), text);
}

TEST(NumberText, GroupsThousandsAndShortensPercents) {
    EXPECT_EQ(Utils::GetThousandCommaText(0), "0");
    EXPECT_EQ(Utils::GetThousandCommaText(0.3f), "");
    EXPECT_EQ(Utils::GetThousandCommaText(1234567), "1,234,567");
    EXPECT_EQ(Utils::GetPrettyPercentString(0.25), "25 %");
    // 0.07 * 100 is slightly more than 7 as a double, and that excess must not show.
    EXPECT_EQ(Utils::GetPrettyPercentString(0.07), "7 %");
    EXPECT_EQ(Utils::GetPrettyPercentString(0.125), "12.5 %");
    EXPECT_EQ(Utils::GetPrettyPercentString(0.1234), "12.34 %");
}
