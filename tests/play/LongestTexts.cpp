/*
 * Rewrites the localization table so that the texts of a listed kind all become the widest among
 * them. Rows are grouped by their key with its numbers masked, the filled-in texts are measured,
 * and the winner is copied into the rows of its kind. Texts are read through SpecDataManager in
 * the language in force, so tables and language must be set before the call.
 */
#include "LongestTexts.h"

#include <map>
#include <regex>

#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Theme.h"

namespace {

using Row = LocalizedTextSpecData;

// Keys, with # for each number.
constexpr std::string_view kKinds[] = {
    "bg_title_#",
    "boss_#",
    "card_set_name_#",
    "costume_set_name_#",
    "dialogue_#_#",
    "eq_#",
    "master_name_#",
    "mastery_desc_#",
    "mastery_name_#",
    "monster_card_name_#",
    "pack#",
    "pack#_Title",
    "package_starter_#_desc",
    "package_starter_#_title",
    "pet_box_desc_#",
    "pet_box_kind_#",
    "pet_box_name_#",
    "pet_element_desc_#",
    "pet_element_name_#",
    "pet_name_#",
    "pet_quest_item_name_#",
    "pet_stats_desc_#",
    "pet_story_desc_#",
    "relics_desc_#",
    "relics_name_#",
    "rune_#",
    "rune_desc_#",
    "skill_#",
    "skill_#_desc",
    "skin_#",
    "skin_quest_#",
    "skin_skill_#",
    "special_package_#",
    "story_seq_#_#",
    "synergy_desc_#",
    "synergy_name_#",
    "title_#",
};

// A run of digits becomes one #, so dialogue_12_3 turns into dialogue_#_#.
std::string KindOf(std::string_view key) {
    std::string kind;
    for (const char letter : key)
        if (letter < '0' || letter > '9') kind += letter;
        else if (!kind.ends_with('#')) kind += '#';
    return kind;
}

// With numbers of its own, since not every row's caller has as many to give. No number in a long text is wider.
std::string Filled(const Row& row) {
    static const std::regex placeholder(R"(\{\d+[^}]*\})");
    return std::regex_replace(SpecDataManager::GetLocalizedText(row.key), placeholder, "88.88");
}

double WidthOf(const std::string& text) { return TextLayout::Measure(text, Theme::Text("normal")).x; }

}  // namespace

void UseLongestTexts() {
    std::vector<Row> table = SpecDataManager::Spec().spec_localizing;
    std::map<std::string, std::vector<Row*>> rowsByKind;
    // The map points into table, which must not grow or move until the last row is written.
    for (Row& row : table) rowsByKind[KindOf(row.key)].push_back(&row);
    for (const std::string_view kind : kKinds) {
        // A listed kind without a row throws here, so a renamed key does not go unnoticed.
        const std::vector<Row*>& rows = rowsByKind.at(std::string(kind));
        std::vector<std::string> texts;
        for (const Row* row : rows) texts.push_back(Filled(*row));
        Row longest;
        longest.en = std::ranges::max(texts, {}, WidthOf);  // the empty cells read as English
        for (Row* row : rows) {
            longest.key = row->key;
            *row = longest;
        }
    }
    SpecDataManager::SetLanguageData(std::move(table));
}
