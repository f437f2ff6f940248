// How the game's formulas turn fractions into whole numbers: toward zero, and held at the ends of the type.
#pragma once

#include <limits>

template <class Whole>
Whole Truncate(double value) {
    constexpr Whole least = std::numeric_limits<Whole>::min(), most = std::numeric_limits<Whole>::max();
    if (value != value) return 0;
    if (value <= double(least)) return least;
    if (value >= double(most)) return most;
    return static_cast<Whole>(value);
}
