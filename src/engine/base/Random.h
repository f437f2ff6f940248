// The one random source. Tests and script mode seed it.
#pragma once

#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <vector>

#include "engine/base/Geometry.h"

namespace Random {

void Seed(uint64_t seed);
int Below(int from, int end);    // whole numbers, `end` left out; from when end <= from
int Within(int from, int last);  // whole numbers, `last` included
double Real(double from = 0, double to = 1);
inline bool Coin() { return Below(0, 2) == 1; }
Vec2 InDisc();  // a point of the unit disc

template <class T>
T& Pick(std::vector<T>& list) {
    if (list.empty()) throw std::out_of_range("nothing to pick from");
    return list[size_t(Below(0, int(list.size())))];
}
template <class T>
const T& Pick(const std::vector<T>& list) {
    return Pick(const_cast<std::vector<T>&>(list));
}

}  // namespace Random
