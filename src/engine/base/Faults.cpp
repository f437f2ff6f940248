#include "engine/base/Faults.h"

#include <cstdio>
#include <exception>

namespace Faults {

std::vector<std::string> logged;

void Log(std::string text) {
    std::fprintf(stderr, "FAULT %s\n", text.c_str());
    if (logged.size() < kMostKept) logged.push_back(std::move(text));
}

void LogCurrent(std::string_view who, std::string_view what) {
    std::string text(who);
    if (!what.empty()) text.append(".").append(what);
    try {
        throw;
    } catch (const std::exception& error) {
        text += std::string(": ") + error.what();
    } catch (...) {
        text += ": unknown error";
    }
    Log(std::move(text));
}

}  // namespace Faults
