/*
 * Checks how numbers, names and table rows are turned into pictures, and how refused words are
 * masked. The lookups answer with an empty sprite, name or colour when nothing fits, so most tests
 * pair a good request with one just out of range. Where a picture depends on a table, the test
 * changes the row first and asks afterwards.
 */
#include "PlayerTest.h"
#include "data/WordFilter.h"
#include "ui/widgets/GameResourceManager.h"

using Registry = GameResourceManager;
using GameResourceManagerTest = PlayerTest;

TEST_F(GameResourceManagerTest, AnswersNothingAndNoFaultForWhatHasNoPicture) {
    // Numbers are not counted alike: grade letters start at 1, while event point 0 gives
    // biweekly_point_1. Equipment 4 takes its golden picture at 5 as the second number, but not at
    // 4.
    const std::pair<Sprite, const char*> cases[] = {
        {Registry::GetGradeAlfabatIcon(5), "grade_letter_5"},
        {Registry::GetGradeAlfabatIcon(0), ""},
        {Registry::GetGradeAlfabatIcon(8), ""},
        {Registry::GetSkinBgIcon(7), "skin_bg_7"},
        {Registry::GetbiweeklyEventPoint(0), "biweekly_point_1"},
        {Registry::GetbiweeklyEventPoint(-1), ""},
        {Registry::GetCurrencyIcon(CurrencyType(3)), ""},
        {Registry::GetSkinIcon(0), ""},
        {Registry::GetEquipmentIcon(4, 4), "eq_4"},
        {Registry::GetEquipmentIcon(4, 5), "eq_4_gold"},
        {Registry::GetEquipmentIcon(0, 6), ""},
        {Registry::GetPetSprite(""), ""},
        {Registry::GetAddressableSpriteByName("EQ_1"), "eq_1"},
        {Registry::GetSeasonEventSprite(SeasonAutomationType(99)), ""},
    };
    // Several cases expect an empty name, so the case number is printed to tell which one failed.
    for (int i = 0; const auto& [sprite, name] : cases) EXPECT_EQ(sprite.Name(), name) << "case " << i++;
    EXPECT_EQ(Registry::GetGradeColor(7), Color());
}

TEST_F(GameResourceManagerTest, ACostumeWithoutAPictureOfItsNumberShowsTheOneItsRowNames) {
    TestTables::Change([](GameSpec& spec) {
        spec.spec_skin.resize(5000);
        // Both costumes name the same picture. The first has one of its own number and must keep
        // it; 5000 has none and falls back to its row.
        spec.spec_skin.front().key = spec.spec_skin.back().key = "lock";
    });
    EXPECT_EQ(Registry::GetSkinIcon(1).Name(), "skin_1");
    EXPECT_EQ(Registry::GetSkinIcon(5000).Name(), "lock");
}

TEST_F(GameResourceManagerTest, SeasonArtComesFromTheGivenRowOrFromThatOfTheRunningEvent) {
    SeasonAutomationSpecData given;
    // The name is found despite its capital letter. Face 4 has no picture in this row and stays
    // empty, while 7 gives the blank die.
    given.dice_3_image = "Star";
    EXPECT_EQ(Registry::GetDiceNumber(3, &given).Name(), "star");
    EXPECT_EQ(Registry::GetDiceNumber(4, &given).Name(), "");
    EXPECT_EQ(Registry::GetDiceNumber(7, &given).Name(), "dice_blank");

    TestTables::Change([](GameSpec& spec) { spec.spec_season_automation[1].event_coin = "Winter_Event_Coin"; });
    EXPECT_EQ(Registry::GetSeasonEventSprite(SeasonAutomationType::event_coin).Name(), "winter_event_coin");
    // With another event id the row no longer belongs to the running event, so no picture may come
    // from it.
    TestTables::Change([](GameSpec& spec) { spec.spec_season_automation[1].event_id = 77; });
    EXPECT_FALSE(Registry::GetSeasonEventSprite(SeasonAutomationType::event_coin));
}

TEST_F(GameResourceManagerTest, NamesOnlyPuppetsThatExist) {
    EXPECT_EQ(Registry::GetSkeletonDataAsset(4), "Hero4");
    // Capitals do not matter in the request, but the answer has the spelling of the existing
    // puppet.
    EXPECT_EQ(Registry::GetSkeleton("hERO4"), "Hero4");
    EXPECT_EQ(Registry::GetSkeletonDataAsset(0), "");
}

TEST(WordFilter, MasksEachLetterOfARefusedWord) {
    // The list mixes both kinds of line end and has an empty line, which must not count as a word.
    // In "toadder" the words toad and adder overlap, so all seven letters are masked. The Korean
    // word gives two stars, one for each letter and not for each byte.
    const WordFilter filter("toad\r\n\r\nadder\r\n바보\n");
    for (const auto& [text, masked] :
         {std::pair{"Flick", "Flick"}, {"xToAdx", "x****x"}, {"toadder", "*******"}, {"큰바보1", "큰**1"}, {"", ""}})
        EXPECT_EQ(filter.Mask(text), masked);
    EXPECT_EQ(Registry::TextFilter().Mask("Admin7"), "*****7");
}
