// How the bot shares one currency among many things: always the next step that is cheapest for what it brings.
#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

inline constexpr double kNotWanted = std::numeric_limits<double>::infinity();

// `weighedPrice(thing)` is its price divided by its worth, or `kNotWanted`. It ends when `buy(thing)` answers false, so
// it saves up for the best step and takes no worse one meanwhile. Answers how many steps it bought.
template <class Things, class WeighedPrice, class Buy>
int BuyCheapestFirst(Things&& things, WeighedPrice weighedPrice, Buy buy) {
    for (int bought = 0;; bought++) {
        const auto best = std::ranges::min_element(things, {}, weighedPrice);
        if (best == std::ranges::end(things) || weighedPrice(*best) == kNotWanted || !buy(*best)) return bought;
    }
}
