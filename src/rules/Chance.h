// The draws of the rules. Their bounds and comparisons differ from rule to rule, so each name says its own form.
#pragma once

#include <functional>
#include <span>
#include <vector>

#include "engine/base/Random.h"

namespace Chance {

inline bool AtLeast1To100(float value) { return value >= float(Random::Within(1, 100)); }
inline bool Above1To100(float value) { return value > float(Random::Within(1, 100)); }
inline bool AtLeast0To99(float value) { return value >= float(Random::Within(0, 99)); }
inline bool Above0To99(float value) { return value > float(Random::Within(0, 99)); }
inline bool AtLeast0To100(int value) { return value >= Random::Within(0, 100); }
inline bool Above0To100(int value) { return value > Random::Within(0, 100); }
inline bool AtLeast1To1000(int value) { return value >= Random::Within(1, 1000); }
inline bool Above1To1000(int value) { return value > Random::Within(1, 1000); }

// A position, each as likely as its weight. -1: there is no weight above 0.
int Weighted(std::span<const double> weights);
// The same for rows, or pointers to rows: `Chance::Weighted(rows, &CageRow::probability)`. Null: there is none to draw.
template <class Rows, class Weight>
auto Weighted(const Rows& rows, Weight weightOf) -> decltype(&*std::begin(rows)) {
    std::vector<double> weights;
    for (const auto& row : rows) weights.push_back(double(std::invoke(weightOf, row)));
    const int drawn = Weighted(weights);
    return drawn < 0 ? nullptr : &*std::next(std::begin(rows), drawn);
}

}  // namespace Chance
