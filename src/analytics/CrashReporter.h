// What a crash report says about the device.
#pragma once

#include "engine/scene/Resources.h"

struct CrashReporter {
    static void SetCustomKey(std::string_view /*key*/, std::string_view /*value*/) {
        NotBuilt("analytics: label crash reports");
    }
};
