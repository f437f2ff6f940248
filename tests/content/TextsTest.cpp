/*
 * Checks the shipped texts in all their language columns: that placeholders survive translation,
 * that the names of the story stay the same, and that the fonts can draw each letter. These tests
 * read the shipped folder through `ContentFolder::ReadTexts`, which has already merged the tables
 * and filled gaps. The last test writes two small tables of its own to pin down that merging, on
 * which the others rest.
 */
#include <regex>
#include <set>
#include <span>

#include "GameTest.h"
#include "data/spec/ContentFolder.h"
#include "data/spec/SpecDataManager.h"
#include "data/spec/TextSpecs.h"
#include "engine/drawing/Fonts.h"
#include "engine/io/Storage.h"

using Texts = GameTest;

// A brace that is never closed gives the rest of the text, which no other language matches.
static std::set<std::string> PlaceholdersOf(const std::string& text) {
    // A set, so a translation may reorder or repeat placeholders. "{0} of {1}" and "{1}: {0}, {0}"
    // both give "{0" and "{1"; the closing brace is left out.
    std::set<std::string> found;
    for (size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1))
        found.insert(text.substr(at, text.find('}', at) - at));
    return found;
}

TEST_F(Texts, EveryTranslationHasThePlaceholdersOfItsEnglish) {
    for (const auto& row : ContentFolder::ReadTexts(ContentFolder::Shipped()))
        for (const auto language : kLanguageColumns)
            EXPECT_EQ(PlaceholdersOf(row.*language), PlaceholdersOf(row.en)) << row.key << ": " << row.*language;
}

// The patterns work on single bytes, so letters outside ASCII stand in alternatives such as (í|i).
// In square brackets each byte of such a letter would count as a character of its own.
TEST_F(Texts, TheStorysNamesAreTheSameInEveryLine) {
    // As `LocalizedTextSpecData`, with patterns of what no inflection changes.
    const LocalizedTextSpecData names[] = {
        {"", R"(\b[Ss]park\b)", "불티", "Funke", "[Cc]hisp", "[Ff]a(í|i)s", "(И|и)ск(р|ор)", "火花", "火花", "火の粉",
         "[Tt]ia [Ll]ửa"},
        {"", "Great Ember", "위대한 불씨", "Glut", "Gran Brasa", "Grande Brasa", "Плам", "火种", "火種", "大いなる火種",
         "Ngọn Lửa Lớn"},
        {"", "Tallow", "탈로", "Tallow", "Tallow", "Tallow", "Таллоу", "老烛", "老燭", "ロウ", "Tallow"},
        {"", "Ashen King", "잿빛 왕", "Aschenkönig", "Rey Ceniciento", "Rei das Cinzas", "Пепельн", "灰烬之王",
         "灰燼之王", "灰の王", "Vua Tro Tàn"},
        {"", R"(\bQuill\b)", "퀼", "Pieks", "Púa", "Espinho", "Колючк", "小刺", "小刺", "クイル", "Tua Tủa"},
        {"", "Mirejaw", "늪턱", "Moorrachen", "Faucefango", "Boca-de-Lodo", "Топезуб", "泥沼巨颚", "泥沼巨顎",
         "沼の大顎", "Hàm Bùn"},
    };
    const auto texts = ContentFolder::ReadTexts(ContentFolder::Shipped());
    for (const auto& name : names)
        for (const std::regex english(name.en); const auto& row : texts)
            for (const auto language : std::span(kLanguageColumns).subspan(1))
                if (std::regex_search(row.en, english))
                    EXPECT_TRUE(std::regex_search(row.*language, std::regex(name.*language)))
                        << row.key << ": " << row.*language;
}

TEST_F(Texts, TheFontsHaveEveryLetterOfEveryLanguage) {
    auto rows = ContentFolder::ReadTexts(ContentFolder::Shipped());
    // Both calls must refer to the same container, or the two iterators would not form a range.
    rows.insert(rows.end(), SpecDataManager::TitleTexts().begin(), SpecDataManager::TitleTexts().end());
    for (const auto& row : rows)
        for (const auto language : kLanguageColumns)
            for (std::string_view rest = row.*language; !rest.empty();) {
                // A line break is not drawn, so it is skipped. Both branches have to shorten
                // `rest`, or the loop would not end.
                if (rest.front() == '\n') rest.remove_prefix(1);
                else EXPECT_NE(Fonts::Take(rest, true, 0).code, U'\ufffd') << row.key << ": " << row.*language;
            }
}

TEST_F(Texts, HandKeptRowsWinOverGeneratedOnesAndGapsReadAsEnglish) {
    const std::string folder = Files::DataFolder();
    Files::Write(folder + "/spec_localizing.csv", "key,en,de\ntag,Best\\nvalue,\nskin_1,Hat,Hut\n");
    Files::Write(folder + "/spec_localizing_generated.csv", "key,en\nskin_1,Generated\nskin_2,Coat\n");

    const auto rows = ContentFolder::ReadTexts(folder);
    // An assert, since the lines below index three rows. There are four rows in the two files, but
    // skin_1 stands in both and counts once.
    ASSERT_EQ(rows.size(), 3u);
    EXPECT_EQ(rows[0].en, "Best\nvalue");
    // The German cell of this row is empty, so it takes the English text, with the written \n
    // already turned into a line break.
    EXPECT_EQ(rows[0].de, "Best\nvalue");
    EXPECT_EQ(rows[1].de, "Hut");
    // Neither file has a Japanese column, and the gap is filled all the same.
    EXPECT_EQ(rows[2].jp, "Coat");
}
