/*
 * Turns numbers into text by working on decimal digits instead of binary values. TextValue::Text
 * makes a Decimal of the number, and Written then picks a standard format such as N2 or reads the
 * format as a picture. Both ways end in Fixed, which rounds, pads and groups the digits.
 * FormatList fills the places of a pattern through the same Text, and the Utils functions are
 * short forms for particular displays.
 */
#include "core/NumberText.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace {

// A number as players see it: the shortest decimal digits that name it. Rounding these gives 2.68 for 2.675, whose
// binary value lies a little lower.
struct Decimal {
    bool negative = false;
    std::string digits;  // without leading zeros
    int whole = 0;       // how many of them stand before the point; may be negative or beyond their end

    template <class T>
    explicit Decimal(T number) {
        // Fixed notation writes out every zero, so a double such as 1e308 needs over 300
        // characters.
        char text[400];
        const auto end = [&] {
            if constexpr (std::is_floating_point_v<T>)
                return std::to_chars(text, text + sizeof text, number, std::chars_format::fixed).ptr;
            else return std::to_chars(text, text + sizeof text, number).ptr;
        }();
        std::string_view written(text, size_t(end - text));
        negative = written.starts_with('-');
        if (negative) written.remove_prefix(1);
        const size_t point = std::min(written.find('.'), written.size());
        digits = written;
        if (point < written.size()) digits.erase(point, 1);
        const size_t zeros = std::min(digits.find_first_not_of('0'), digits.size());
        digits.erase(0, zeros);
        // 12.5 gives the digits "125" with whole 2; 0.05 gives "5" with whole -1. Zero has no
        // digits left and whole 0.
        whole = int(point) - int(zeros);
    }

    void Hundredfold() {
        // Moving the point of a zero would make Fixed print it as "000"[0..2], that is with extra
        // leading zeros.
        if (!Zero()) whole += 2;
    }

    void Round(int decimals) {
        // The number of digits that stay. Below 0 the value is less than half of the last place
        // and becomes zero; at exactly 0 the first digit may still round up, as 0.05 to one
        // decimal gives 0.1.
        const int keep = whole + decimals;
        if (keep >= int(digits.size())) return;
        const bool up = keep >= 0 && digits[size_t(keep)] >= '5';
        digits.resize(size_t(std::max(keep, 0)));
        if (!up) return;
        size_t i = digits.size();
        while (i > 0 && digits[i - 1] == '9') digits[--i] = '0';
        // When all the digits were nines, the carry needs a new one in front: 9.96 to one decimal
        // goes from "99" to "00" to "100", with whole 2, so 10.0.
        if (i > 0) digits[i - 1]++;
        else digits.insert(0, "1"), whole++;
    }

    // The eighth digit of a float is the noise of its sums.
    void KeepDigits(int count) {
        Round(std::max(count - whole, 0));
        // Shortest counts decimals by the digits present, so trailing zeros must go: 0.30000001 is
        // cut to "3000000" and then to "3". Zeros lost before the point are filled in again by
        // Digit.
        digits.erase(digits.find_last_not_of('0') + 1);
    }

    bool Zero() const { return digits.find_first_not_of('0') == digits.npos; }
    char Digit(int place) const {  // 0: the first before the point, -1: the first after it
        const int i = whole - 1 - place;
        return i >= 0 && i < int(digits.size()) ? digits[size_t(i)] : '0';
    }
};

std::string Fixed(Decimal number, int decimals, int leastWhole, bool grouped) {
    number.Round(decimals);
    // Tested after rounding, so that -0.004 with two decimals reads "0.00" without a minus.
    std::string text = number.negative && !number.Zero() ? "-" : "";
    for (int place = std::max(number.whole, leastWhole) - 1; place >= 0; place--) {
        text += number.Digit(place);
        if (grouped && place > 0 && place % 3 == 0) text += ',';
    }
    if (decimals > 0) text += '.';
    for (int place = 1; place <= decimals; place++) text += number.Digit(-place);
    return text;
}

// What a picture like "#,##0.0#" asks for.
struct Picture {
    int whole = 0, leastWhole = 0, decimals = 0, leastDecimals = 0;
    bool grouped = false, percent = false;

    // "#,##0.0#" gives whole 4, leastWhole 1, decimals 2, leastDecimals 1 and grouped. A comma
    // counts only behind a first digit place.
    explicit Picture(std::string_view picture) {
        bool behindPoint = false;
        for (size_t i = 0; i < picture.size(); i++) {
            const char c = picture[i];
            if (c == '.') behindPoint = true;
            else if (c == ',' && whole > 0) grouped = true;
            else if (c == '%') percent = true;
            else if (c == '0' || c == '#') {
                int& count = behindPoint ? decimals : whole;
                count++;
                if (behindPoint && c == '0') leastDecimals = decimals;
                if (!behindPoint && (c == '0' || leastWhole > 0)) leastWhole++;  // all from the first 0 on
            }
        }
    }
};

std::string Pictured(Decimal number, std::string_view picture) {
    const Picture asked(picture);
    if (asked.percent) number.Hundredfold();
    number.Round(asked.decimals);
    // Drops zeros that only a '#' asked for: 12.5 with "#0.0#" gives "12.5", while 12 keeps its
    // one required zero as "12.0".
    int decimals = asked.decimals;
    while (decimals > asked.leastDecimals && number.Digit(-decimals) == '0') decimals--;

    const std::string digits = [&] {
        std::string text = Fixed(number, decimals, asked.leastWhole, asked.grouped);
        // The minus is taken off here because it belongs before the picture's own leading text: -5
        // with "+0" gives "-+5".
        if (number.negative && !number.Zero()) text.erase(0, 1);
        return text;
    }();
    // The digits replace everything from the first to the last of these signs; the text around
    // them stays, including a '%'.
    const size_t begin = picture.find_first_of("#0."), end = picture.find_last_of("#0.");
    std::string text = number.negative && !number.Zero() ? "-" : "";
    if (begin == picture.npos) return text + std::string(picture);
    return text + std::string(picture.substr(0, begin)) + digits + std::string(picture.substr(end + 1));
}

std::string Shortest(const Decimal& number, bool grouped) {
    return Fixed(number, std::max(0, int(number.digits.size()) - number.whole), 1, grouped);
}

std::string Written(const Decimal& number, std::string_view format) {
    if (format == ",") return Shortest(number, true);
    const char kind = format.empty() ? 'G' : char(std::toupper(static_cast<unsigned char>(format[0])));
    int places = -1;
    const std::string_view rest = format.substr(std::min<size_t>(1, format.size()));
    // Without digits places stays -1, which selects the default of two decimals for N, F and P. If
    // anything else follows the letter, the whole format is read as a picture.
    const auto read = std::from_chars(rest.data(), rest.data() + rest.size(), places);
    const bool standard = std::string_view("GNFDP").find(kind) != std::string_view::npos &&
                          read.ptr == rest.data() + rest.size() && places <= 99;
    if (!standard) return Pictured(number, format);
    switch (kind) {
        case 'N':
            return Fixed(number, places < 0 ? 2 : places, 1, true);
        case 'F':
            return Fixed(number, places < 0 ? 2 : places, 1, false);
        case 'D':
            return Fixed(number, 0, std::max(places, 1), false);
        case 'P': {
            Decimal hundredfold = number;
            hundredfold.Hundredfold();
            return Fixed(hundredfold, places < 0 ? 2 : places, 1, true) + " %";
        }
        default:
            return Shortest(number, false);
    }
}

}  // namespace

std::string TextValue::Text(std::string_view format) const {
    return std::visit(
        [&](auto number) -> std::string {
            if constexpr (std::is_same_v<decltype(number), std::string_view>) return std::string(number);
            else {
                // Infinity and NaN have no digits for Decimal to take apart, so they leave here.
                if constexpr (std::is_floating_point_v<decltype(number)>)
                    if (!std::isfinite(number)) return std::isnan(number) ? "NaN" : number > 0 ? "∞" : "-∞";
                Decimal decimal(number);
                if (std::is_same_v<decltype(number), float> && (format.empty() || format == ",")) decimal.KeepDigits(7);
                return Written(decimal, format);
            }
        },
        value);
}

std::string FormatList(std::string_view pattern, std::span<const TextValue> values, std::string_view usual) {
    std::string text;
    for (size_t i = 0; i < pattern.size();) {
        const char c = pattern[i];
        // A doubled brace stands for one literal brace.
        if ((c == '{' || c == '}') && pattern.substr(i + 1).starts_with(c)) {
            text += c;
            i += 2;
            continue;
        }
        const size_t end = c == '{' ? pattern.find('}', i) : pattern.npos;
        if (end == pattern.npos) {
            text += c;
            i++;
            continue;
        }
        const std::string_view place = pattern.substr(i + 1, end - i - 1);
        size_t index = 0;
        const auto [stop, error] = std::from_chars(place.data(), place.data() + place.size(), index);
        // For "{0:N0}" this is ":N0". An empty rest takes the usual format, while "{0:}" asks for
        // the shortest text. A place with an unreadable or too high index is copied unchanged.
        const std::string_view rest = place.substr(size_t(stop - place.data()));
        if (error == std::errc() && index < values.size() && (rest.empty() || rest[0] == ':'))
            text += values[index].Text(rest.empty() ? usual : rest.substr(1));
        else text += pattern.substr(i, end - i + 1);
        i = end + 1;
    }
    return text;
}

// "#,###" requires no digit, so a zero would come out empty without the separate case.
std::string Utils::GetThousandCommaText(TextValue number) { return number.Text() == "0" ? "0" : number.Text("#,###"); }

std::string Utils::GetDamageText(int64_t number) {
    struct Unit {
        int64_t size;
        const char* name;
    };
    static constexpr Unit kUnits[] = {{1'000'000'000, " B"}, {1'000'000, " M"}, {1000, " K"}};
    for (const auto& [size, name] : kUnits) {
        if (number < size) continue;
        // The tenth is cut off, not rounded: 1250 leaves 250, and 250 / 100 is 2, so "1.2 K".
        // Values below 1000, negative ones included, are written in full.
        const int64_t tenth = number % size / (size / 10);
        return std::to_string(number / size) + (tenth ? "." + std::to_string(tenth) : "") + name;
    }
    return std::to_string(number);
}

std::string Utils::GetPrettyPercentString(double share) {
    // Rounding to whole hundredths first decides how many decimals are needed: 0.125 gives 1250,
    // which divides by 10 but not by 100, so P1 and "12.5 %".
    const int64_t hundredths = std::llround(share * 10'000);  // of a percent
    return NumberText(share, hundredths % 100 == 0 ? "P0" : hundredths % 10 == 0 ? "P1" : "P2");
}

// 1 to 5 map to 7 down to 3; other values give 0.
int Utils::ChangeFilterToInt(int filter) { return filter >= 1 && filter <= 5 ? 8 - filter : 0; }
