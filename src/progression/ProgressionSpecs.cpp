#include "progression/ProgressionSpecs.h"

bool NoteSpecData::IsValid() const {
    bool valid = true;
    NoteSpecData row = *this;
    EachField(row, [&](std::string_view, const auto& value) {
        if constexpr (std::is_same_v<std::decay_t<decltype(value)>, std::string>) valid = valid && !value.empty();
    });
    return valid;
}
