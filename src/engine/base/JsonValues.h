// JSON of a record, a list or a map, for texts that come from outside and may be anything.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Fields.h"

template <class T>
std::string JsonOf(const T& value) {
    JsonWriter out;
    WriteValue(out, value);
    return std::string(out.Text());
}

// None: it is no JSON, or a part of it does not fit.
template <class T>
std::optional<T> TryFromJson(std::string_view text) try {
    T value;
    ReadValue(JsonText(text).Root(), value);
    return value;
} catch (const std::exception&) {
    return std::nullopt;
}
