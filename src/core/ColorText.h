// Colours written as 3, 4, 6 or 8 hexadecimal digits. A text that is none gives transparent black.
#pragma once

#include <string_view>

#include "engine/base/Geometry.h"

namespace Utils {
Color GetColorToString(std::string_view digits);  // "FF8800"
Color GetHashColor(std::string_view hash);        // "#FF8800"
}  // namespace Utils
