// Lists as texts of their own. Some writers put them into an object: {"items": […]}.
#pragma once

#include "engine/base/JsonValues.h"

namespace JsonHelper {

template <class T>
struct Wrapper {
    std::optional<std::vector<T>> items;  // none: it is another object, as an error's
    FIELDS(items)
};

template <class T>
std::string ToJson(std::vector<T> items) {
    return JsonOf(Wrapper<T>{std::move(items)});
}

// Of either form. None: it is neither.
template <class T>
std::optional<std::vector<T>> FromJson(std::string_view text) {
    if (auto wrapped = TryFromJson<Wrapper<T>>(text)) return std::move(wrapped->items);
    return TryFromJson<std::vector<T>>(text);
}

}  // namespace JsonHelper
