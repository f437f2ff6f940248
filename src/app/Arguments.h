// What the command line asks for.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"

struct Arguments {
    static Arguments Read(const std::vector<std::string_view>& words);  // throws with what is wrong
    static std::string Usage();

    bool WantsWindow() const { return window.value_or(!script); }

    std::optional<bool> window;
    std::optional<std::string> data, script;
    std::optional<uint64_t> seed;
    std::optional<double> now;  // seconds since 1970
    std::optional<Vec2> size;
    std::string scene = "Title";
    std::string server;  // empty: the one inside the program
    std::string link;    // the deep link that launched the game
    bool debugMenu = false, verbose = false, help = false;
};
