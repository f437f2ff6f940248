// GoogleTest reads this file in place of its own empty one: a failed comparison of an ENUM's values names them.
#pragma once

#include <ostream>

#include "engine/base/Enum.h"

template <NamedEnum E>
void PrintTo(const E& value, std::ostream* out) {
    *out << NameOf(value) << " (" << int(value) << ')';
}
