// A countdown that advertisements shorten and gems finish: a cage's purification, an expedition. Its record keeps the
// time from which the next advertisement may be watched, as a date text that is empty before the first.
#pragma once

#include <algorithm>
#include <limits>
#include <string>

#include "core/DateText.h"
#include "core/Timer.h"

namespace Hastening {

inline bool CanWatchAd(const std::string& nextAdTime) {
    return nextAdTime.empty() || Utils::DateOf(nextAdTime) < Timer::Time();
}

inline std::string NextAdTime(int intervalSeconds) { return Timer::Time().AddSeconds(intervalSeconds).Text(); }

// Finishing costs one unit for each full five minutes that are left, and at least one.
inline int PriceUnits(TimeSpan left, int most = std::numeric_limits<int>::max()) {
    return int(std::clamp<int64_t>(left.ticks / (300 * TimeSpan::kSecond), 1, most));
}

}  // namespace Hastening
