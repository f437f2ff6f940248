// The clips of assets/sounds.csv, written as notes (see docs/art.md).
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/sound/Synth.h"

namespace Sounds {
bool Exists(std::string_view clip);
double Length(std::string_view clip);         // seconds; 0: no such clip
const Score& ScoreOf(std::string_view clip);  // an unknown or malformed one throws with its name and the word
std::vector<std::string> Names();
void Load(std::string_view csv);  // adds to the table, or replaces rows of the same name
}  // namespace Sounds
