// Numbers as players read them, and texts with places for values: "{0:#,###} / {1}". Patterns come from the text table
// too, so a malformed one never fails: what cannot be read stands as written.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Enum.h"

// Any value that a text can show. It only looks at texts: use it within a call.
class TextValue {
public:
    template <class T>
        requires std::is_arithmetic_v<T>
    TextValue(T number) {
        if constexpr (std::is_same_v<T, bool>) value = std::string_view(number ? "True" : "False");
        else if constexpr (std::is_floating_point_v<T>) value = number;
        else if constexpr (std::is_unsigned_v<T>) value = uint64_t(number);
        else value = int64_t(number);
    }
    template <NamedEnum E>
    TextValue(E named) : value(NameOf(named)) {}
    TextValue(std::string_view text) : value(text) {}
    TextValue(const std::string& text) : value(std::string_view(text)) {}
    TextValue(const char* text) : value(std::string_view(text ? text : "")) {}

    // Formats: N0, D2, P1, F1 and so on, or a picture of the number: "#,###", "#0.#", "00". None: its shortest text,
    // for a float of at most seven digits. "," is the same with commas from 1,000 on, as players read numbers.
    std::string Text(std::string_view format = "") const;

private:
    std::variant<int64_t, uint64_t, float, double, std::string_view> value;
};

// `usual`: the format of places that name none.
std::string FormatList(std::string_view pattern, std::span<const TextValue> values, std::string_view usual = "");

template <class... T>
std::string Format(std::string_view pattern, const T&... values) {
    if constexpr (sizeof...(T) == 0) return FormatList(pattern, {});
    else return FormatList(pattern, std::initializer_list<TextValue>{TextValue(values)...});
}

// 1234.5 with "N0": "1,235".
inline std::string NumberText(TextValue number, std::string_view format = "") { return number.Text(format); }

namespace Utils {

// Grouped by thousands, without decimals. A fraction nearer to 0 than to 1 gives an empty text.
std::string GetThousandCommaText(TextValue number);
std::string GetDamageText(int64_t number);         // "1.2 K", "12.3 M", "2000 B"
std::string GetPrettyPercentString(double share);  // with up to two decimals: "12.5 %"
int ChangeFilterToInt(int filter);                 // the costume window's filter as a grade

}  // namespace Utils
