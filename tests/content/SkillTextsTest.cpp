// The descriptions of runes and skills are filled from their rows by fixed rules; a text that does not fit them would
// show its placeholders, or nothing.
#include <gtest/gtest.h>

#include "data/spec/ContentFolder.h"
#include "data/spec/GameSpec.h"

TEST(Content, RuneAndSkillTextsFitTheNumbersOfTheirRows) {
    const GameSpec spec = ContentFolder::ReadTables(ContentFolder::Shipped());
    const auto texts = ContentFolder::ReadTexts(ContentFolder::Shipped());
    const auto names = [&](const std::string& key, std::string_view placeholder) {
        const auto text = std::ranges::find(texts, key, &LocalizedTextSpecData::key);
        return text != texts.end() && text->en.find(placeholder) != std::string::npos;
    };
    for (const RuneSpecData& rune : spec.spec_rune) {
        const std::string key = "rune_desc_" + std::to_string(rune.id);
        EXPECT_EQ(names(key, "{1}"), rune.value_2 != 0) << key;
        EXPECT_TRUE(names(key, "{0}") || rune.value_1 == 1) << key;  // 1: a rune that only switches something on
    }
    for (const SkillSpecData& skill : spec.spec_skill) {
        const std::string key = skill.key + "_desc";
        EXPECT_EQ(names(key, "{1}"), skill.value_1 != 0) << key;
        EXPECT_TRUE(!names(key, "{2}") || skill.value_2 != 0) << key;
    }
}
