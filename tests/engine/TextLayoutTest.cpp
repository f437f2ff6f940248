#include <gtest/gtest.h>

#include "engine/canvas/TextLayout.h"

namespace {

const TextStyle kPlain{.size = 20};

double Width(std::string_view text) { return TextLayout::Measure(text, kPlain).x; }

std::vector<LaidText::Letter> Letters(std::string_view text) {
    return TextLayout::Lay(text, kPlain, {}).lines.at(0).letters;
}

std::vector<size_t> LettersPerLine(std::string_view text, double width, Align align = Align::Center) {
    TextStyle style = kPlain;
    style.wrap = true;
    style.align = align;
    std::vector<size_t> counts;
    for (const auto& line : TextLayout::Lay(text, style, {width, 0}).lines) counts.push_back(line.letters.size());
    return counts;
}

TEST(TextLayout, OnlyOurTagsAreTakenOut) {
    const std::pair<const char*, const char*> cases[] = {
        {"<color=#ff0000>a</color><size=30><b><i>b</i></b></size>", "ab"},
        {"</color></size></b>a<color=#zz>b", "ab"},
        {"1 < 2 > 0 <Sword> <", "1 < 2 > 0 <Sword> <"},
        {"cut <color=#ff", "cut <color=#ff"}};
    for (const auto& [text, plain] : cases) EXPECT_EQ(TextLayout::WithoutTags(text), plain);
}

TEST(TextLayout, TagsNest) {
    const auto letters = Letters(R"(a<color=#f00>b<size=40><color="white">c</color>d</size></color><size=50%>e)");
    const std::optional<Color> red = Color{255, 0, 0}, colors[] = {{}, red, Color(), red, {}};
    const double sizes[] = {20, 20, 40, 40, 10};
    ASSERT_EQ(letters.size(), 5u);
    for (size_t i = 0; i < letters.size(); i++) {
        EXPECT_EQ(letters[i].color, colors[i]) << i;
        EXPECT_EQ(letters[i].size, sizes[i]) << i;
    }
    EXPECT_GT(Width("<b>bold</b>"), Width("bold"));
    EXPECT_EQ(TextLayout::Measure("a\n<size=40>b</size>\n", kPlain).y, 25 + 50 + 25);
}

TEST(TextLayout, EveryScriptFindsAFont) {
    for (const auto& letter : Letters("aßñãệữЖяあ漢简한★→∞×…"))
        EXPECT_TRUE(letter.glyph.code != 0xfffd && !letter.glyph.emoji && letter.glyph.advance > 0.2)
            << int(letter.glyph.code);
    for (const char* emoji : {"🔥", "❤️", "👍🏽", "👨‍👩‍👧", "🇰🇷", "1️⃣"}) {
        ASSERT_EQ(Letters(emoji).size(), 1u) << emoji;
        EXPECT_TRUE(Letters(emoji)[0].glyph.emoji) << emoji;
    }
    EXPECT_EQ(Letters("a\xff\xe3\x81")[2].glyph.code, 0xfffdu);
}

TEST(TextLayout, LinesBreakWhereTheScriptAllows) {
    using Counts = std::vector<size_t>;
    EXPECT_EQ(LettersPerLine("one two three", Width("one two")), (Counts{6, 5}));
    EXPECT_EQ(LettersPerLine("one two three", Width("one two") - 1), (Counts{3, 3, 5}));
    EXPECT_EQ(LettersPerLine("mmmmm", Width("mm")), (Counts{2, 2, 1}));
    EXPECT_EQ(LettersPerLine("mm", 1), (Counts{1, 1}));
    EXPECT_EQ(LettersPerLine("日本語文章", 60), (Counts{3, 2}));
    EXPECT_EQ(LettersPerLine("日本語。文", 60), (Counts{2, 3}));
    EXPECT_EQ(LettersPerLine("日本「語」", 60), (Counts{2, 3}));
    EXPECT_EQ(LettersPerLine("打开“英雄”", Width("打开“")), (Counts{2, 2, 2}));
    EXPECT_EQ(LettersPerLine("한국 문장은", Width("한국 문장")), (Counts{2, 3}));
}

TEST(TextLayout, NoParagraphEndsInALineOfAFewLetters) {
    using Counts = std::vector<size_t>;
    const std::tuple<const char*, double, Counts> cases[] = {
        {"お祭りは3/28まで。コインの交換は3/31までです。", 460, {15, 12}},  // between phrases
        {"VIPレベルが上がると広告が消えます", 250, {11, 7}},                // not within 広告
        {"时间结束前打败守护者赢取装备吧", 280, {8, 7}},
        {"守护水晶十波，赢取宝石。", 200, {7, 5}},  // between phrases, though the last is short
        {"The pets rest now and so do you", Width("The pets rest now and so do y"), {14, 10}},
        {"Armor melts before the hug is over.", Width("Armor melts before the hug is "), {16, 13}},
        {"Armor melts before they part again and again", Width("Armor melts before they part "), {20, 17}},
        {"The pets rest now and\nyou", 1000, {17, 3}},
        {"<b>Saco de gemas</b>", Width("<b>Saco de gem</b>"), {4, 7}},  // the first may be that short
        {"Nicht genug Schmiederollen.", Width("Nicht genug Schmiederollen"), {10, 15}},
        {"六圈了！连灰烬之王都暖和了。", 218, {4, 10}},
        {"Erhalte 2,500 VIP-Punkte auf einmal.", Width("Erhalte 2,500 VIP-Punkte "), {12, 20}},
        {"That is all for today. Come back tomorrow.", Width("That is all for today. Come back tomorr"), {18, 17}},
        {"You start the road again and earn relic stones for how far you came",
         Width("You start the road again an"),
         {20, 18, 16}},  // all of its lines
    };
    for (const auto& [text, width, counts] : cases) EXPECT_EQ(LettersPerLine(text, width), counts) << text;
}

TEST(TextLayout, ATextAtTheLeftGivesItsLastLineNoMoreThanItNeeds) {
    using Counts = std::vector<size_t>;
    const std::tuple<const char*, double, Counts> cases[] = {
        {"Costumes change your look, and each one makes you better",
         Width("Costumes change your look, and each one makes you b"),
         {38, 9}},
        {"お祭りは3/28まで。コインの交換は3/31までです。", 460, {18, 9}},
        {"one two", Width("one tw"), {3, 3}},
        {"Dano de habilidade com montante +64%", Width("Dano de habilidade "), {6, 13, 12}},  // "com" not alone
    };
    for (const auto& [text, width, counts] : cases) EXPECT_EQ(LettersPerLine(text, width, Align::Left), counts) << text;
}

TEST(TextLayout, AJapaneseWordStaysWhole) {
    using Counts = std::vector<size_t>;
    const std::tuple<const char*, double, Counts> cases[] = {
        {"達成したクエスト", 130, {4, 4}},
        {"攻撃力+22,000", 120, {3, 7}},
        {"モンスターを倒して獲得した経験値", 300, {9, 7}},
        {"大剣のスキルダメージ+64%", 210, {3, 11}},
        {"結界が攻撃者に120%のダメージを与える。", 300, {12, 9}},
    };
    for (const auto& [text, width, counts] : cases)
        for (const Align align : {Align::Left, Align::Center})
            EXPECT_EQ(LettersPerLine(text, width, align), counts) << text;
}

TEST(TextLayout, ANumberKeepsItsUnit) {
    EXPECT_EQ(LettersPerLine("Faster for 5 s. Then rests", Width("Faster for 5 ")), (std::vector<size_t>{6, 6, 9}));
    EXPECT_EQ(LettersPerLine("速さ5秒アップする", 60), (std::vector<size_t>{2, 2, 3, 2}));
    EXPECT_EQ(LettersPerLine("12,000 gems", Width("12,000 ge")), (std::vector<size_t>{6, 4})) << "rather than shrink";
}

TEST(TextLayout, ShrinksToFitButNotBelowItsSmallestSize) {
    TextStyle style = kPlain;
    style.smallest = 10;
    const auto sizeIn = [&](Vec2 room) { return TextLayout::Lay("Enhancement", style, room).lines[0].letters[0].size; };
    const double width = Width("Enhancement");
    EXPECT_EQ(sizeIn({width, 25}), 20);
    EXPECT_EQ(sizeIn({width * 0.76, 25}), 15);
    EXPECT_EQ(sizeIn({width, 12.5}), 12);
    EXPECT_EQ(sizeIn({5, 25}), 10);
    style.wrap = true;
    EXPECT_EQ(sizeIn({width * 0.76, 500}), 15) << "smaller rather than split";
}

}  // namespace
