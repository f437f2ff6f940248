/*
 * Checks that a shown name has no line break and no working tag.
 */
#include <gtest/gtest.h>

#include "core/PlayerName.h"

TEST(PlayerName, IsShownOnOneLineAndCanFormNoTag) {
    // Taking <b> out of the third name joins a new <size=300>, so a leftover bracket becomes ‹.
    const std::pair<const char*, const char*> cases[] = {
        {"불꽃 Fox_7", "불꽃 Fox_7"},
        {"<size=300><color=#f00>BIG\nNAME", "BIG NAME"},
        {"<<b>size=300>x", "‹size=300>x"},
        {"x<size=300", "x‹size=300"},
    };
    for (const auto& [name, shown] : cases) EXPECT_EQ(Utils::ShownName(name), shown);
}
