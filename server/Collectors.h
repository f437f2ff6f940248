// Stands in for the three analytics collectors: the maker's, the game's own and the platform brand's.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/io/Web.h"

struct CollectedReport {
    std::string path;
    RawJson body;  // one event, or a batch
    FIELDS(path, body)
};

struct Collectors {
    static constexpr size_t kMostKept = 200, kLargestReport = 4u << 20;

    static bool Serve(const WebRequest& request);  // it is meant for one of them
    static std::string_view AnswerTo(std::string_view path);
    bool Keep(std::string_view path, const std::string& body);  // false: it is too large, or no JSON

    std::vector<CollectedReport> latest;
    FIELDS(latest)
};
