/*
 * Follows a pointing hand along routes of navigation keys, where a tap on the current target moves
 * the hand to the next. The fixture offers three tabs and a Hero window that the first tab opens,
 * so a route can lead into a window and out again. PointsAt lets the scene settle and then
 * compares the hand's place with the centre of the named node.
 */
#include "WindowTest.h"
#include "engine/scene/Blueprint.h"
#include "ui/frame/Navigator.h"

namespace {

class NavigatorTest : public WindowTest {
protected:
    NavigatorTest() {
        // The twin button shares the key tab1 with the first tab. While the Hero window is closed,
        // the hand must choose the tab that can be seen.
        Blueprints::Define("ui/Hero", R"(<use template="equipment/Hero">
            <button name="equip" with="Navigation" navigationKey="equip" size="100"/>
            <button name="twin" with="Navigation" navigationKey="tab1" size="100" anchor="left"/>
        </use>)");
        ShowXml(R"(<canvas with="NavigationHelper">
            <row anchor="bottom"><button name="tab{n}" with="Navigation" navigationKey="tab{n}" size="80" repeat="3"/></row>
        </canvas>)");
        PopupManager::GetPopup(PopupType::Hero);
        Find("tab1").Get<Button>()->onClick += [] { PopupManager::Open(PopupType::Hero); };
    }

    bool PointsAt(std::string_view name) {
        Settle();
        // Within one unit counts as pointing at the centre.
        return Visible("hand") &&
               (Vec2(Find("navigator/image").WorldPosition()) - Find(name).Bounds().Center()).Length() < 1;
    }

    Navigator& navigator = *root.GetBelow<Navigator>()[0];
};

TEST_F(NavigatorTest, LeadsTapByTapIntoAWindowAndEndsHidden) {
    navigator.StartNavigate({"tab1", "equip", "tab3"});
    for (const char* target : {"tab1", "equip", "tab3"}) {
        EXPECT_TRUE(PointsAt(target)) << target;
        Tap(target);
    }
    EXPECT_FALSE(Visible("hand"));
}

TEST_F(NavigatorTest, AnotherControlEndsTheRouteButAWindowsBodyDoesNot) {
    Open(PopupType::Hero);
    navigator.StartNavigate({"equip", "tab3"});
    // This drag touches the window's body and no control, so the route goes on.
    Drag({850, 300}, {850, 400});
    EXPECT_TRUE(PointsAt("equip"));
    Tap("tab2");
    // Had the tap on tab2 not ended the route, this one would move the hand on to tab3.
    Tap("equip");
    EXPECT_FALSE(Visible("hand"));
}

TEST_F(NavigatorTest, ADoubleClickOnATargetIsOne) {
    navigator.StartNavigate({"tab2", "tab3"});
    // The first tap moves the target on to tab3, so the second lands on a control that is no
    // longer the target, and is forgiven.
    for (int click = 0; click < 2; click++) Tap("tab2");
    EXPECT_TRUE(PointsAt("tab3"));
    navigator.StartNavigate({"tab3"});
    Tap("tab2");
    Frame();
    EXPECT_FALSE(Visible("hand")) << "on another route it is a control like any other";
}

TEST_F(NavigatorTest, WaitsWhileTheTargetsWindowIsClosed) {
    Open(PopupType::Hero).Close();
    navigator.StartNavigate({"equip"});
    Frame();
    EXPECT_FALSE(Visible("hand"));
    Open(PopupType::Hero);
    EXPECT_TRUE(PointsAt("equip"));
}

TEST_F(NavigatorTest, HidesWhileAWindowCoversTheTarget) {
    navigator.StartNavigate({"tab2"});
    EXPECT_TRUE(PointsAt("tab2"));
    PopupModel& question = Open(PopupType::Exit);
    Settle();
    EXPECT_FALSE(Visible("hand"));
    question.Close();
    EXPECT_TRUE(PointsAt("tab2"));
}

TEST_F(NavigatorTest, AHandThatNobodyFollowsHoldsBackNothingForLong) {
    navigator.StartNavigate({"tab2"});
    Run(20);
    EXPECT_TRUE(Navigator::IsPointing());
    // After 31 seconds IsPointing gives up, so whatever waits for it can go on, though the hand
    // itself stays.
    Run(11);
    EXPECT_FALSE(Navigator::IsPointing());
    EXPECT_TRUE(PointsAt("tab2"));
}

TEST_F(NavigatorTest, WhoeverTurnsAwayFromAWindowThatNeverOpenedIsNotLedThereLater) {
    navigator.StartNavigate({"late"});
    Frame();
    // The route still waits for a key that no node has; this tap drops it, so the button that
    // appears later attracts no hand.
    Tap("tab2");
    Frame();
    ShowXml(R"(<canvas with="NavigationHelper">
        <button name="late" with="Navigation" navigationKey="late" size="100"/>
    </canvas>)");
    Settle();
    EXPECT_FALSE(Visible("hand"));
}

TEST_F(NavigatorTest, AKeyThatLeadsNowhereBlocksNoLaterRoute) {
    for (const char* key : {"skill_find_99", "eq_find_99", "unknown"}) {
        navigator.StartNavigate({key, "tab3"});
        Run(1);
        // The route does not skip to tab3 when its first key finds nothing.
        EXPECT_FALSE(Visible("hand")) << key;
        navigator.StartNavigate({"tab2"});
        EXPECT_TRUE(PointsAt("tab2")) << key;
    }
}

}  // namespace
