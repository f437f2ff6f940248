// Which build of the game this is.
#pragma once

#include <cstdint>
#include <string>

namespace BuildVersion {
int32_t BUNDLE_VERSION();  // rises with every release; 0 when its resource is missing
}

namespace Utils {
std::string SetBuildName(bool needSpecVersion);  // "GPLive57_1.5.7", and then the versions of tables and texts
}
