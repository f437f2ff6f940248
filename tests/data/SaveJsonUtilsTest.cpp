/*
 * Checks how records and lists are read from JSON and written back. DeserializeObject throws at
 * the first member that does not fit, while DeserializeTolerantly keeps the default, names the
 * member and goes on.
 */
#include <gtest/gtest.h>

#include "core/JsonHelper.h"
#include "data/player/PlayerRecords.h"
#include "data/player/SaveJsonUtils.h"

using namespace SaveJsonUtils;

TEST(SaveJson, ProtectedValuesOfEarlierVersionsAreReadAsPlainOnes) {
    // The largest 64-bit value must survive exactly, which a detour through a double or a signed
    // number would spoil.
    const auto currency = DeserializeObject<Currency>(R"({
        "_goldObscuredULong": {"key": 7, "fakeValue": 18446744073709551615, "active": true},
        "_gemObscuredULong": {"key": 7, "fakeValue": 5}})");
    EXPECT_EQ(currency->_goldObscuredULong, UINT64_MAX);
    EXPECT_EQ(currency->_gemObscuredULong, 5u);

    std::string levels = R"({"cloverLevelList": [0)";
    for (int i = 1; i <= 2000; i++) levels += R"(,{"fakeValue":)" + std::to_string(i) + "}";
    EXPECT_EQ(DeserializeObject<Clover>(levels + "]}")->cloverLevelList.at(2000), 2000);
}

TEST(SaveJson, ANicknameMayLookLikeAProtectedValue) {
    Profile profile;
    // Quotes, braces and the trailing comma belong to the name, so unwrapping must not touch text
    // inside strings.
    profile.nickname = R"({"fakeValue":1,})";
    EXPECT_EQ(DeserializeObject<Profile>(SerializeObject(profile))->nickname, profile.nickname);
}

TEST(SaveJson, OnlyTheTolerantReaderGoesOnPastAMemberThatDoesNotFit) {
    const std::string text = R"({"payCount": [1], "unknown": 1, "dayCount": {"fakeValue": "12"}})";
    EXPECT_THROW(DeserializeObject<Profile>(text), std::invalid_argument);

    std::vector<std::string> skipped;
    const auto profile = DeserializeTolerantly<Profile>(text, skipped);
    EXPECT_EQ(profile->payCount, 0);
    EXPECT_EQ(profile->dayCount, 12);
    // The unknown member is ignored without being listed, and the wrapped text "12" is read as a
    // number.
    EXPECT_EQ(skipped, std::vector<std::string>{"payCount: a whole number expected"});
}

TEST(SaveJson, WhatIsNoRecordNeverPassesForABlankOne) {
    std::vector<std::string> skipped;
    // Only null gives a null pointer; broken or foreign text throws even here.
    EXPECT_EQ(DeserializeTolerantly<Profile>("null", skipped), nullptr);
    for (const char* text : {"", "[]", "7", R"({"dayCount": 1)"})
        EXPECT_THROW(DeserializeTolerantly<Profile>(text, skipped), std::invalid_argument) << text;
}

TEST(SaveJson, AListIsReadBareOrFromItsWrapper) {
    using Numbers = std::vector<int>;
    EXPECT_EQ(JsonHelper::ToJson(Numbers{1, 2}), R"({"items":[1,2]})");
    for (const char* text : {"[1,2]", R"({"items":[1,2]})"})
        EXPECT_EQ(JsonHelper::FromJson<int>(text), Numbers({1, 2})) << text;
    // A failed read has to differ from an empty list, so an error reply is not taken for one.
    for (const char* text : {"", "7", "[1,", "{}", R"({"code":500})", R"({"items":7})"})
        EXPECT_FALSE(JsonHelper::FromJson<int>(text)) << text;
}
