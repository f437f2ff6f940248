// Texts in the player's language.
#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <string_view>
#include <utility>

#include "core/NumberText.h"
#include "data/TextKeys.h"

class Text;

// A text of the table. Numbers that `Format` fills into it have commas from 1,000 on.
struct LocalText : std::string {
    LocalText(const char* text) : std::string(text) {}
    explicit LocalText(std::string text) : std::string(std::move(text)) {}
};

template <std::same_as<LocalText> Pattern, class... T>
std::string Format(const Pattern& pattern, const T&... values) {
    return FormatList(pattern, std::initializer_list<TextValue>{TextValue(values)...}, ",");
}

LocalText ToLocalizedString(std::string_view key);          // the key itself when there is no text
std::string ToLocalizedSeasonString(std::string_view key);  // as the running season event names it, else the key

// The description of an effect, with its numbers highlighted.
template <class... T>
std::string DescribeWith(std::string_view key, T... numbers) {
    return Format(ToLocalizedString(key), Format("<color=#fff3eb>{0:,}</color>", numbers)...);
}

// Shows the getter's text now and after every change of the language, until the widget is given another getter.
void Localize(Text* widget, std::function<std::string()> getter);
void Localize(Text* widget, std::string key);
