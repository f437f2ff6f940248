// The biweekly event's words change with its theme.
#pragma once

#include <string>
#include <string_view>

class BiweeklyThemeLocalizer {
public:
    static std::string GetThemeKey(std::string_view key_id);  // the text key of the running theme; "": no such id
};
