// The draws of the rules. Their bounds and comparisons differ from rule to rule, so each name says its own form.
#pragma once

#include "engine/base/Random.h"

namespace Chance {

inline bool AtLeast1To100(float value) { return value >= float(Random::Within(1, 100)); }
inline bool Above1To100(float value) { return value > float(Random::Within(1, 100)); }
inline bool AtLeast0To99(float value) { return value >= float(Random::Within(0, 99)); }
inline bool Above0To99(float value) { return value > float(Random::Within(0, 99)); }
inline bool AtLeast0To100(int value) { return value >= Random::Within(0, 100); }
inline bool AtLeast1To1000(int value) { return value >= Random::Within(1, 1000); }
inline bool Above1To1000(int value) { return value > Random::Within(1, 1000); }

}  // namespace Chance
