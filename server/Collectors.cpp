/*
 * Recognises a report by its method and the end of its path, answers it, and keeps the latest
 * bodies that are JSON.
 */
#include "server/Collectors.h"

#include "engine/base/JsonValues.h"

static constexpr std::string_view kEvents = "/index.php", kSettings = "/spec.php", kBrand = "/brand";

bool Collectors::Serve(const WebRequest& request) {
    if (request.method == "PUT") return request.url.ends_with(kBrand);
    return request.url.ends_with(kEvents) || request.url.ends_with(kSettings);
}

std::string_view Collectors::AnswerTo(std::string_view path) {
    return path.ends_with(kSettings) ? R"({"enabled":true,"delay":1,"buffer":10,"try":2})" : "{}";
}

bool Collectors::Keep(std::string_view path, const std::string& body) {
    // The size is tested first, so a body that is too large is never parsed.
    if (body.size() > kLargestReport || !TryFromJson<RawJson>(body)) return false;
    // The oldest makes room: the 201st report pushes out the first.
    if (latest.size() == kMostKept) latest.erase(latest.begin());
    latest.push_back({std::string(path), {body}});
    return true;
}
