// What a crash report says about the device.
#pragma once

#include <string_view>

struct CrashReporter {
    static void SetCustomKey(std::string_view key, std::string_view value);
};
