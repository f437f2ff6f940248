/*
 * Opens and closes windows in many orders and checks what is left on the screen. Define registers
 * a small window under a type's name, and Layers writes the visible stack as one string, which
 * makes the place of the blocker easy to compare. A lone window has backBlocker behind it; with
 * several, betweenBlocker lies directly under the top one. The remaining tests cover the ways a
 * close is refused, the notices it sends, and the state shared through PopupManager, such as
 * buttonLock.
 */
#include "WindowTest.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/world/Camera.h"
#include "ui/frame/BottomBar.h"
#include "ui/stack/PopupHolder.h"
#include "ui/widgets/PopInPanel.h"

namespace {

class FailingPopup : public PopupModel {
    void OnOpened() override { throw std::runtime_error("no data"); }
};
COMPONENT(FailingPopup)

class PopupStackTest : public WindowTest {
protected:
    using enum PopupType;

    static void Define(PopupType type, std::string attributes = "", std::string className = "PopupModel") {
        // The manager finds a window by its type's name, so the blueprint must be called by that
        // name.
        Blueprints::Define("ui/" + std::string(NameOf(type)),
                           "<use template='ui/Window' is='" + className + "' " + attributes + "/>");
    }

    // The windows and blockers on the screen, from the back to the front.
    std::string Layers() {
        std::string layers = Visible("backBlocker") ? "backBlocker " : "";
        // Children are drawn in order, so the last name is the front window. Each name is followed
        // by a space, which the expected strings have to include.
        for (const auto& child : Find("activatedPopupRoot").children)
            if (child->Active()) layers += child->name + " ";
        return layers;
    }
};

TEST_F(PopupStackTest, TheBlockerStaysJustBelowTheTopOfThreeWindows) {
    for (const PopupType type : {Rune, Message, Quest}) Define(type);
    Open(Rune);
    EXPECT_EQ(Layers(), "backBlocker Rune ");
    Open(Message);
    Open(Quest);
    Open(Rune);
    EXPECT_EQ(Layers(), "Rune Message betweenBlocker Quest ") << "opening an open window changes nothing";

    EXPECT_TRUE(PopupManager::TopPopupClose());
    EXPECT_EQ(Layers(), "Rune betweenBlocker Message ");
    Open(Quest);
    // Removes a window from the middle; the blocker has to stay under Quest.
    PopupManager::Close(Message);
    EXPECT_EQ(Layers(), "Rune betweenBlocker Quest ");
    // A press on the blocker counts only some time after a window has opened, so the test waits
    // first.
    Run(0.6);
    TapBehindWindows();
    EXPECT_EQ(Layers(), "backBlocker Rune ");
    Tap("close");
    EXPECT_EQ(Layers(), "");
    EXPECT_FALSE(PopupManager::TopPopupClose());
}

TEST_F(PopupStackTest, PanelsCloseWithTheirWindow) {
    Blueprints::Define("ui/Rune",
                       "<use template='ui/Window' is='PopupModel'>"
                       "<use template='ui/PopInPanel' name='help' lasting='true'>"
                       "<use template='ui/PopInPanel' name='more'/></use></use>");
    const auto panels = Open(Rune).node->GetBelow<PopInPanel>();
    for (PopInPanel* panel : panels) panel->Open();
    // One press closes the window and both panels, the lasting one included; the panels do not use
    // up the press. They can still be asked afterwards because closing keeps the nodes.
    PopupManager::TopPopupClose();
    EXPECT_FALSE(PopupManager::IsOpened(Rune));
    for (const PopInPanel* panel : panels) EXPECT_FALSE(panel->IsOpen());
}

TEST_F(PopupStackTest, AWindowOverATabLeavesNoBlockerBehind) {
    Define(Rune);
    Open(Pet);
    EXPECT_EQ(Layers(), "Pet ");
    Open(Rune);
    // The tab's own button lies under the blocker, so the tap cannot reach it and throws.
    EXPECT_THROW(Tap("Pet/close"), std::exception);
    Run(0.5);
    TapBehindWindows();
    // The first tap closes Rune. The second must find no blocker left that could close Pet.
    TapBehindWindows();
    EXPECT_EQ(Layers(), "Pet ");
}

TEST_F(PopupStackTest, TheBlockerSparesWhatSlidesInAndWhatForbidsIt) {
    Define(Rune, "showBounceAnimation='true' with='PopupBounce'");
    Define(Quest, "closeByBackBlock='false'");
    // Time is held, so the slide, the bounce and the release of the lock must not depend on game
    // time.
    TimeScale::Hold(PopupManager::Instance.Get());
    PopupManager::buttonLock = true;
    PopupManager::Open(Rune);
    TapBehindWindows();
    // The lock is still held at 0.3 seconds and free at 0.4. The blocker refuses a press at 0.4
    // and takes it at 0.6.
    Run(0.3);
    EXPECT_TRUE(PopupManager::buttonLock);
    Run(0.1);
    EXPECT_FALSE(PopupManager::buttonLock);
    EXPECT_EQ(Find("Rune").Bounds().Center(), Screen::CanvasSize() / 2);
    EXPECT_EQ(Find("Rune").scale.x, 1) << "the slide must not stop the bounce";
    TapBehindWindows();
    EXPECT_TRUE(PopupManager::IsOpened(Rune)) << "the press was meant for what lay there before";
    Run(0.2);
    TapBehindWindows();
    EXPECT_FALSE(PopupManager::IsOpened(Rune));

    Open(Quest);
    Run(0.6);
    TapBehindWindows();
    EXPECT_TRUE(PopupManager::IsOpened(Quest));
}

TEST_F(PopupStackTest, AWindowStaysWhenACrossBesideItIsTappedTwice) {
    Blueprints::Define("ui/Rune",
                       "<use template='ui/Window' is='PopupModel'>"
                       "<button name='cross' anchor='top' pivot='center' at='0 120' size='64'/></use>");
    Open(Rune);
    Run(0.5);
    Node& cross = Find("cross");
    cross.Get<Button>()->onClick += [&] { cross.SetActive(false); };
    const Vec2 place = cross.Bounds().Center();
    // The cross lies above the window's top edge, over the blocker. The first tap hides it, so the
    // second falls on the blocker at the same place and must not count as a press beside the
    // window.
    for (int taps = 0; taps < 2; taps++) Drag(place, place);
    EXPECT_FALSE(Visible("cross"));
    EXPECT_TRUE(PopupManager::IsOpened(Rune));
    Run(1);
    Drag(place, place);
    EXPECT_FALSE(PopupManager::IsOpened(Rune));
}

TEST_F(PopupStackTest, NothingClosesTheWindowThatADialogueDependsOn) {
    for (const PopupType type : {Rune, Quest}) Define(type);
    Open(Quest);
    PopupModel& held = Open(Rune);
    PopupHolder::current = Make<PopupHolder>();
    PopupHolder::current->popupDependency = "Rune";

    // Tries the button, the blocker, the back key, a close by type and CloseAll. Rune survives
    // them all, while Quest, on which nothing depends, is gone at the end.
    Tap("close");
    TapBehindWindows();
    PopupManager::TopPopupClose();
    PopupManager::Close(Rune);
    PopupManager::CloseAll();
    EXPECT_EQ(Layers(), "backBlocker Rune ");

    // The hold ends with the holder, after which an ordinary close works again.
    PopupHolder::current->node->Destroy();
    held.Close();
    EXPECT_FALSE(PopupManager::IsAnyOpened());
}

TEST_F(PopupStackTest, ACloseNoticeMayOpenTheWindowAgain) {
    Define(Rune);
    int closes = 0;
    PopupManager::GetPopup(Rune)->OnPopupClosed.Add(&root, [&] {
        // Opens again on the first notice only; without the count a later close would bring the
        // window back each time.
        if (++closes == 1) PopupManager::Open(Rune);
    });
    PopupManager::Close(Rune);
    EXPECT_EQ(closes, 1) << "also a window that was not open tells of its closing";
    EXPECT_EQ(Layers(), "backBlocker Rune ");
    // A window is open again, so the delay that follows the last closing must not be left running.
    EXPECT_FALSE(Tweens::Running("Popup_CHECK_DELAY"));
}

TEST_F(PopupStackTest, OffersAreCheckedOnceASecondAfterTheLastWindowClosed) {
    PopupManager::Close(Pet);
    Run(0.6);
    // A second close does not start the second anew: the delay runs at 0.9 seconds and is over at
    // 1.1, not at 1.6.
    PopupManager::Close(Pet);
    Run(0.3);
    EXPECT_TRUE(Tweens::Running("Popup_CHECK_DELAY"));
    Run(0.2);
    EXPECT_FALSE(Tweens::Running("Popup_CHECK_DELAY"));
}

TEST_F(PopupStackTest, AFailedOpeningFreesTheTabs) {
    Define(Rune, "", "FailingPopup");
    Define(Quest, "misspelt='true'");
    // Three failures: a window that throws on opening, one with an unknown attribute, and a type
    // without a window. Each must clear the lock, or the tabs would stay blocked.
    for (const PopupType type : {Rune, Quest, None}) {
        PopupManager::buttonLock = true;
        EXPECT_THROW(PopupManager::Open(type), std::exception);
        EXPECT_FALSE(PopupManager::buttonLock);
    }
    // A window that could not be built must not remain registered under its name.
    EXPECT_THROW(PopupManager::GetPopup("Quest"), std::out_of_range);
}

TEST_F(PopupStackTest, EachTabWindowOpensAndClosesAndOnlyTheHerosStaysActive) {
    // Hero comes twice, so its second opening starts from a node that is closed but still active.
    for (const PopupType type : {Shop, MonsterCard, Hero, Pet, Dungeon, Hero}) {
        SCOPED_TRACE(NameOf(type));
        EXPECT_FALSE(PopupManager::IsOpened(type));
        const PopupModel& window = Open(type);
        EXPECT_TRUE(window.IsOpened());
        EXPECT_EQ(PopupManager::lastOpenedPopupKey, NameOf(type));
        Tap("close");
        EXPECT_FALSE(window.IsOpened() || Visible("title"));
        // For Hero an active node does not mean an open window; IsOpened is what tells.
        EXPECT_EQ(window.node->Active(), type == Hero);
    }
}

}  // namespace
