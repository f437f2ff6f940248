/*
 * Switches red dots on and off by path and checks both the stored values and the badges that
 * display them. Paths form a tree split at slashes: a lit dot lights those above it, and a badge
 * listens to the key it was built with. ActionArcadeSystem holds the values and NotificationUI
 * shows them, and the two may differ, which is why the fixture reads them through separate
 * helpers.
 */
#include "WindowTest.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/stack/NotificationUI.h"

namespace {

class RedDotsTest : public WindowTest {
protected:
    static void Set(std::string_view path, bool on) { ActionArcadeSystem::SetNotification(path, on); }
    // Needs a path inside the tree: GetNotification returns null for others, such as the empty
    // path, and the result is dereferenced unchecked.
    static bool On(std::string_view path) { return ActionArcadeSystem::GetNotification(path)->Value(); }

    NotificationUI& Badge(const std::string& key) {
        return *ShowXml("<canvas><use template='ui/RedDot' key='" + key + "'/></canvas>")
                    ->GetBelow<NotificationUI>()[0];
    }
    static bool Lit(const NotificationUI& badge) { return badge.notiImage->Active(); }
};

TEST_F(RedDotsTest, ADotLightsAllAboveItUntilTheLastOneBelowGoesOut) {
    const NotificationUI& menu = Badge("MainMenu");
    const struct {
        const char* path;
        bool on, posts, menu;
    } steps[] = {
        {"MainMenu/Posts/inbox", true, true, true},  {"MainMenu/Posts/Note", true, true, true},
        {"MainMenu/quest/1/7", true, true, true},    {"MainMenu/Posts/inbox", false, true, true},
        {"MainMenu/Posts/Note", false, false, true}, {"MainMenu/quest/1/7", false, false, false},
    };
    // Once inbox goes out, Note still keeps Posts lit. Once Note goes out as well, Posts is dark,
    // but quest/1/7 holds MainMenu until the last step.
    for (const auto& step : steps) {
        SCOPED_TRACE(step.path);
        Set(step.path, step.on);
        EXPECT_EQ(On("MainMenu/Posts"), step.posts);
        EXPECT_EQ(Lit(menu), step.menu);
    }
}

TEST_F(RedDotsTest, AScriptListsTheLitOnes) {
    Set("MainMenu/Posts/inbox", true);
    Set("MainMenu/Posts/Note", false);
    testing::internal::CaptureStdout();
    Play("dots");
    // Parents are listed before their children, and Note, set to false, is left out.
    EXPECT_EQ(testing::internal::GetCapturedStdout(), "MainMenu\nMainMenu/Posts\nMainMenu/Posts/inbox\n");
}

TEST_F(RedDotsTest, APutOutParentComesOnAgainWithoutItsBadge) {
    const NotificationUI& shop = Badge("shop");
    Set("shop/eqfree", true);
    Set("shop/gemfree", true);
    // Putting out the parent directly leaves both children lit. The next change below recomputes
    // it from gemfree, so its value returns to true while the badge stays dark.
    Set("shop", false);
    Set("shop/eqfree", false);
    EXPECT_TRUE(On("shop"));
    EXPECT_FALSE(Lit(shop));
}

TEST_F(RedDotsTest, APathOutsideTheTreeIsIgnoredAndLoggedOnce) {
    Set("sohp/eqfree", true);
    Set("sohp", true);
    EXPECT_FALSE(Lit(Badge("sohp/eqfree")));
    EXPECT_EQ(ActionArcadeSystem::GetNotification(""), nullptr);
    // Both calls fail on the same unknown root, yet one message is expected.
    EXPECT_EQ(TakeFault(), "no red dot begins with sohp");
}

TEST_F(RedDotsTest, ABadgeWaitsForTheGameAndThenPopsIn) {
    ActionArcadeSystem::Initialized = false;
    const NotificationUI& badge = Badge("hero");
    ActionArcadeSystem::OnLevelUp();
    EXPECT_FALSE(Lit(badge));

    ActionArcadeSystem::Initialized = true;
    ActionArcadeSystem::OnGameInitialized();
    EXPECT_FALSE(Visible("notiImage"));
    // The pop-in has to reach full size even while the popup manager holds the time scale.
    TimeScale::Hold(PopupManager::Instance.Get());
    Run(0.75);
    EXPECT_GE(Find("notiImage").scale.x, 1);

    badge.node->Destroy();
    Frame();
    // A change below hero after its badge was destroyed must not reach the dead widget.
    Set("hero/mastery", false);
}

TEST_F(RedDotsTest, HidingPutsOutOnlyADotThatStandsForNoOthers) {
    Set("pet/box/3", true);
    Badge("pet/box").Hide();
    EXPECT_TRUE(On("pet/box"));

    NotificationUI& badge = Badge("");
    badge.SetKeyMultiple({"pet/box/1", "pet/box/3", "pet"});
    EXPECT_TRUE(Lit(badge));
    // Of the three keys, pet/box/3 is the lit leaf. Hiding puts it out, and pet, lit through it,
    // follows.
    badge.Hide();
    EXPECT_FALSE(Lit(badge) || On("pet"));
}

}  // namespace
