/*
 * Checks which language is in force, which text a widget shows, how the build label is put
 * together and which colour strings count. The language and widget tests run on the GameTest
 * fixture, while the label and colour tests need none.
 */
#include "GameTest.h"
#include "TestTables.h"
#include "core/ColorText.h"
#include "core/PlayerPrefEx.h"
#include "core/UserConfiguration.h"
#include "data/BuildVersion.h"
#include "data/Localize.h"
#include "engine/canvas/Widgets.h"
#include "engine/io/Storage.h"

using Language = GameTest;

TEST_F(Language, ThePlayersChoiceOutlivesAPauseAndZeroMeansTheDevices) {
    PlayerPrefEx::setInt("lang", 23);
    Loop::Pause();
    Files::SetDataFolder(folder);
    EXPECT_EQ(UserConfiguration::CurrentLanguage(), 23);
    PlayerPrefEx::setInt("lang", 0);
    // The stored zero counts only once the language is worked out again, and 10 comes out instead
    // of 23.
    UserConfiguration::Instance()->UpdateLangugageInfo();
    EXPECT_EQ(UserConfiguration::CurrentLanguage(), 10);
    EXPECT_NE(UserConfiguration::LanguageOf("zh_TW"), UserConfiguration::LanguageOf("zh_CN"));
}

TEST_F(Language, AReusedWidgetFollowsItsLatestText) {
    TestTables::Load();
    Text* widget = Make<Text>();
    Localize(widget, "first");
    Localize(widget, "second");
    // The row arrives after both Localize calls, so a leftover link to "first" could still decide
    // the text.
    TestTables::SetText("second", "Second");
    SpecDataManager::UpdateManagedTexts();
    EXPECT_EQ(widget->text, "Second");
}

TEST(BuildLabel, NamesTheBundleAndTheTables) {
    SpecDataManager::SetSpecVersion(31);
    SpecDataManager::SetLangaugeVersion(12);
    EXPECT_TRUE(
        Utils::SetBuildName(false).starts_with("GPLive" + std::to_string(BuildVersion::BUNDLE_VERSION()) + "_"));
    EXPECT_EQ(Utils::SetBuildName(true), Utils::SetBuildName(false) + "_31_12");
}

TEST(ColorText, HasThreeFourSixOrEightDigits) {
    // Each of three digits is doubled: f80 reads as FF8800, and a missing alpha becomes 255.
    EXPECT_EQ(Utils::GetColorToString("f80"), (Color{255, 136, 0, 255}));
    EXPECT_EQ(Utils::GetHashColor("#FF880040"), (Color{255, 136, 0, 64}));
    for (const char* wrong : {"", "12345", "GG8800", "#FF8800"})
        EXPECT_EQ(Utils::GetColorToString(wrong), (Color{0, 0, 0, 0})) << wrong;
}
