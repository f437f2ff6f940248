// The door to the crash reports.
#pragma once

#include <string_view>

struct CrashReporter {
    static void SetCustomKey(std::string_view key, std::string_view value);  // stands in every report
    // An error that the game has outlived, with the device, the build and the language.
    static void ReportError(std::string_view error);
};
