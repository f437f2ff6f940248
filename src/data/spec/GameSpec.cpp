/*
 * Holds the special members of the table document in one place, together with its record
 * description and the check that SetSpecData relies on.
 */
#include "data/spec/GameSpec.h"

GameSpec::GameSpec() = default;
GameSpec::GameSpec(const GameSpec&) = default;
GameSpec::GameSpec(GameSpec&&) noexcept = default;
GameSpec& GameSpec::operator=(const GameSpec&) = default;
GameSpec& GameSpec::operator=(GameSpec&&) noexcept = default;
GameSpec::~GameSpec() = default;

template const RecordType& RecordOf<GameSpec>();

bool GameSpec::CheckIsValid() const {
    bool filled = true;
    EachField(*this, [&](std::string_view name, const auto& table) {
        filled = filled && (!table.empty() || name == "spec_localizing");
    });
    // The order matters: front() is reached only when spec_note has a row.
    return filled && spec_note.front().IsValid();
}
