// Finds what is wrong with a set of tables before a player does. Each check answers its problems, a line each.
#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "data/spec/GameSpec.h"

namespace Validator {

using Problems = std::vector<std::string>;

// Files that no table reads, and columns that are missing or there twice. Unknown columns stop the reader itself.
Problems CheckFiles(const std::string& folder);

// Texts with an empty cell. The game would show English there.
Problems CheckTranslations(std::string_view textsCsv);

// Unique keys, references between tables, and the counts and orders that the code relies on.
Problems CheckRows(const GameSpec& spec);

// Named bonuses and stats that no row grants, so that the code which reads them is dead; and effects without a name.
Problems CheckBonuses(const GameSpec& spec);
// Discounts and weakenings of relics and mastery that reach 100 % at their highest levels.
Problems CheckDiscounts(const GameSpec& spec);

// What the picture registry has no answer for: rows of the tables, grades and currencies.
Problems CheckPictures(const GameSpec& spec);
Problems CheckPictureNames(std::string_view spritesCsv);  // a second row of one name would hide the first

// A text, option, sound, picture or pool item that something asks for.
struct Need {
    std::string name;
    std::string by;
    bool partial = false;  // the code completes it: some name must hold this piece
    bool operator==(const Need&) const = default;
};
using Needs = std::vector<Need>;
using Names = std::set<std::string, std::less<>>;

Needs TextsOfTables(const GameSpec& spec);
Needs TargetsOfDialogues(const GameSpec& spec);
Needs OptionsOfTables(const GameSpec& spec);  // the numbered ones, as far as the tables and other options count

// These see what is written out in the call, not what reaches it through a variable.
Needs TextsOfCode(const std::string& file, std::string_view code);
Needs OptionsOfCode(const std::string& file, std::string_view code);
Needs PicturesOfCode(const std::string& file, std::string_view code);
Needs PoolItemsOfCode(const std::string& file, std::string_view code);
Needs SoundsOfCode(const std::string& file, std::string_view code);  // known by their names, wherever they stand
Needs TextsOfTemplate(const std::string& file, std::string_view xml);

// `find` on every file with that ending, in the folder and below.
Needs InFiles(const std::string& folder, std::string_view ending, Needs (*find)(const std::string&, std::string_view));
Needs InCode(Needs (*find)(const std::string&, std::string_view));  // in all of src/

Problems Unmet(const Needs& needs, const Names& provided);

}  // namespace Validator
