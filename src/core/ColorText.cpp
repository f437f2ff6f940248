/*
 * Turns hexadecimal digits into a colour, checking their number and characters before the parser
 * sees them.
 */
#include "core/ColorText.h"

#include <string>

static constexpr Color kUnreadable{0, 0, 0, 0};

Color Utils::GetColorToString(std::string_view digits) {
    const bool doubled = digits.size() == 3 || digits.size() == 4;
    if (!doubled && digits.size() != 6 && digits.size() != 8) return kUnreadable;
    if (digits.find_first_not_of("0123456789abcdefABCDEF") != digits.npos) return kUnreadable;
    std::string text = "#";
    // Short forms double each digit: "F80" becomes "#FF8800".
    for (const char digit : digits) text.append(doubled ? 2 : 1, digit);
    Color color;
    Parse(text, color);
    return color;
}

Color Utils::GetHashColor(std::string_view hash) {
    return hash.starts_with('#') ? GetColorToString(hash.substr(1)) : kUnreadable;
}
