// The country of the device's network address.
#pragma once

#include <optional>
#include <string>

struct CountryCode {
    static inline std::optional<std::string> Code;  // two letters; none until a lookup has succeeded
};
