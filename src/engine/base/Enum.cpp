#include "engine/base/Enum.h"

#include <algorithm>
#include <charconv>
#include <numeric>
#include <stdexcept>
#include <string>

#include "engine/base/Text.h"

namespace {

// A number (decimal or 0x…), or the name of an earlier value.
int ReadValue(std::string_view text, const std::vector<EnumNames::Entry>& earlier) {
    const bool hex = text.starts_with("0x");
    const std::string_view digits = hex ? text.substr(2) : text;
    int value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, hex ? 16 : 10);
    if (error == std::errc() && end == digits.data() + digits.size()) return value;
    for (const auto& entry : earlier)
        if (entry.name == text) return entry.value;
    throw std::logic_error("ENUM: write '" + std::string(text) + "' as a number");
}

}  // namespace

EnumNames::EnumNames(std::string_view list) {
    int next = 0;
    for (std::string_view part : Split(list, ',')) {
        const size_t equals = part.find('=');
        if (equals != part.npos) next = ReadValue(Trim(part.substr(equals + 1)), entries);
        if (!part.empty()) entries.push_back({Trim(part.substr(0, equals)), next++});
    }
    byName.resize(entries.size());
    std::iota(byName.begin(), byName.end(), 0);
    byValue = byName;
    std::ranges::sort(byName, {}, [this](int i) { return entries[i].name; });
    std::ranges::stable_sort(byValue, {}, [this](int i) { return entries[i].value; });
}

std::string_view EnumNames::Name(int value) const {
    const auto found = std::ranges::lower_bound(byValue, value, {}, [this](int i) { return entries[i].value; });
    return found != byValue.end() && entries[*found].value == value ? entries[*found].name : std::string_view();
}

std::optional<int> EnumNames::Value(std::string_view name) const {
    const auto found = std::ranges::lower_bound(byName, name, {}, [this](int i) { return entries[i].name; });
    return found != byName.end() && entries[*found].name == name ? std::optional(entries[*found].value) : std::nullopt;
}

void EnumNames::ThrowUnknown(std::string_view name) {
    throw std::invalid_argument("no value is named '" + std::string(name) + "'");
}
