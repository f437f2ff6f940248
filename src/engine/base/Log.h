// Lines for the developer. Errors go through Faults.
#pragma once

#include <string_view>

namespace Log {
void Info(std::string_view text);
void Debug(std::string_view text);  // only with --verbose
inline bool verbose = false;
}  // namespace Log
