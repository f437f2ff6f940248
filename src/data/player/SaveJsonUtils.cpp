/*
 * Fills a record from JSON text, strictly or, when `skipped` is given, tolerantly.
 */
#include "data/player/SaveJsonUtils.h"

bool SaveJsonUtils::Read(std::string_view text, const RecordType& type, void* record,
                         std::vector<std::string>* skipped) {
    constexpr std::string_view kProtectedValue = "fakeValue";
    JsonText json(text);
    // Must come before the read, so that the members meet plain values instead of objects.
    if (text.find(kProtectedValue) != text.npos) json.Unwrap(kProtectedValue);
    if (json.Root().IsNull()) return false;
    if (!json.Root().IsObject()) throw std::invalid_argument("a record expected");

    type.Read(skipped ? json.TolerantRoot() : json.Root(), record);
    if (skipped) *skipped = std::move(json.skipped);
    return true;
}
