// The country of the device's network address.
#pragma once

#include <optional>
#include <string>

#include "engine/scene/Routine.h"

struct CountryCode {
    static constexpr const char* DefaultCode = "US";

    // Asks the geolocation service unless the code is known. A failure answers the default and keeps nothing.
    static Reply<std::string> AsyncGetCountryCode();

    static inline std::optional<std::string> Code;  // two letters; none until a lookup has succeeded
};
