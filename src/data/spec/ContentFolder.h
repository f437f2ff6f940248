// The designers' source of the tables: a folder with one CSV file for each table, named after it (spec_skill.csv).
#pragma once

#include <string>
#include <vector>

#include "data/spec/GameSpec.h"

// Both readers throw with the file, the line and the column of what does not fit.
namespace ContentFolder {

std::string Shipped();  // the game's own content/, beside assets/

GameSpec ReadTables(const std::string& folder);  // without the texts

// The hand-kept texts, then those of spec_localizing_generated.csv that they lack. A language without a text of its own
// gets the English one; \n in a cell is a line break.
std::vector<LocalizedTextSpecData> ReadTexts(const std::string& folder);

}  // namespace ContentFolder
