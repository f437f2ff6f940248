#include "data/spec/GameSpec.h"

bool GameSpec::CheckIsValid() const {
    bool filled = true;
    EachField(*this, [&](std::string_view name, const auto& table) {
        filled = filled && (!table.empty() || name == "spec_localizing");
    });
    return filled && spec_note.front().IsValid();
}
