// The JSON form of the player's record and of the server's packets. Earlier versions wrote protected numbers as objects
// that hold the plain value under "fakeValue"; both readers take that form too.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"

namespace SaveJsonUtils {

template <Record T>
std::string SerializeObject(const T& value) {
    return ToJson(value);
}

// False: the text is "null". With `skipped`, a member that does not fit keeps its start value and is noted there.
bool Read(std::string_view text, const RecordType& type, void* record, std::vector<std::string>* skipped);

// Empty for the text "null". Throws when the text is no JSON object, or when any member does not fit.
template <Record T>
std::shared_ptr<T> DeserializeObject(std::string_view text) {
    auto record = std::make_shared<T>();
    return Read(text, RecordOf<T>(), record.get(), nullptr) ? record : nullptr;
}

// The same for a save, of which as much as possible must survive: what does not fit is left out and named in `skipped`.
template <Record T>
std::shared_ptr<T> DeserializeTolerantly(std::string_view text, std::vector<std::string>& skipped) {
    auto record = std::make_shared<T>();
    return Read(text, RecordOf<T>(), record.get(), &skipped) ? record : nullptr;
}

}  // namespace SaveJsonUtils
