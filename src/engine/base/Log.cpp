#include "engine/base/Log.h"

#include <cstdio>

static void Write(std::string_view text) { std::fprintf(stderr, "%.*s\n", int(text.size()), text.data()); }

void Log::Info(std::string_view text) { Write(text); }

void Log::Debug(std::string_view text) {
    if (verbose) Write(text);
}
