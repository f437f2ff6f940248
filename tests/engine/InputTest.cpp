#include "GameTest.h"
#include "engine/canvas/Input.h"
#include "engine/canvas/Widgets.h"
#include "engine/world/Camera.h"

class InputTest : public GameTest {
protected:
    static constexpr Vec2 kMiddle{640, 360};

    void ShowListening(const std::string& xml) {
        Run(1);  // a quick press would still be taken for one on what was shown before
        trail.clear();
        for (Button* button : ShowXml(xml)->GetBelow<Button>()) {
            button->onPress += [this, button] { trail += "v" + button->node->name + " "; };
            button->onRelease += [this, button] { trail += "^" + button->node->name + " "; };
            button->onClick += [this, button] { trail += button->node->name + "! "; };
        }
    }
    // A click on "old" shows "new" in its place.
    void ShowOldBelowNew(const std::string& xml) {
        ShowListening(R"(<node size="400"><button name="old" size="400"/>)" + xml + "</node>");
        Find("old").Get<Button>()->onClick += [this] { root.Find("new")->SetActive(true); };
    }
    void TapAt(Vec2 screen) {
        Input::Press(screen);
        Frame();
        Input::Release();
        Frame();
    }
    std::string HitAt(Vec2 screen) {
        const Touchable* control = Input::At(screen);
        return control ? control->node->name : "nothing";
    }

    std::string trail;
};

TEST_F(InputTest, TheTopmostControlThatTakesTouchesGetsThem) {
    const std::pair<const char*, const char*> cases[] = {
        {R"(<button name="above" size="50"/>)", "above"},
        {R"(<blocker name="above"><button name="child" size="9"/></blocker>)", "child"},
        {R"(<button size="50" hidden="true"/>)", "below"},
        {R"(<button size="50" scale="0"/>)", "below"},
        {R"(<button name="above" size="50" at="80 0" scale="4"/>)", "above"},
        {R"(<button name="above" size="200 10" at="0 90" turn="90"/>)", "above"},
        {R"(<panel><text text="No control"/><slider/></panel>)", "below"},
        {R"(<button name="above" size="50" interactable="false"/>)", "above"},
        {R"(<popup name="above" size="50"/>)", "above"},
        {R"(<group takesTouches="false"><blocker/></group>)", "below"},
        {R"(<node size="10" at="30 0" clip="true"><button size="200"/></node>)", "below"},
    };
    for (const auto& [above, expected] : cases) {
        ShowXml(R"(<node size="300"><blocker name="below"/>)" + std::string(above) + "</node>");
        EXPECT_EQ(HitAt(kMiddle), expected) << above;
    }
}

TEST_F(InputTest, CanvasesLieInTheirOrderAndOneThatIsSwitchedOffIsNotThere) {
    ShowXml(R"(<node><canvas order="2"><canvas name="nested"><blocker name="high"/></canvas></canvas>
                     <canvas order="1"><blocker name="low"/></canvas></node>)");
    EXPECT_EQ(HitAt(kMiddle), "high");
    Find("nested").Get<Canvas>()->enabled = false;
    EXPECT_EQ(HitAt(kMiddle), "low");
    EXPECT_FALSE(Visible("high"));
}

TEST_F(InputTest, TouchesAreInPixelsOfTheScreen) {
    Screen::SetPixels({2400, 1080});
    ShowXml(R"(<button name="corner" anchor="top-right" size="100"/>)");
    EXPECT_EQ(HitAt({2251, 931}), "corner");
    EXPECT_EQ(HitAt({2249, 931}), "nothing");
    Screen::SetPixels({1280, 720});
}

TEST_F(InputTest, AClickNeedsPressAndReleaseOnTheSameControl) {
    ShowListening(R"(<row><button name="a" size="100"/><button name="b" size="100"/></row>)");
    Drag({600, 360}, {620, 380});
    EXPECT_EQ(std::exchange(trail, ""), "va ^a a! ");
    EXPECT_EQ(Input::selected.Get(), &Find("a"));
    Drag({600, 360}, {700, 360});
    EXPECT_EQ(std::exchange(trail, ""), "va ^a ");
    Find("a").Get<Button>()->interactable = false;
    Tap("a");
    EXPECT_EQ(trail, "");
}

TEST_F(InputTest, EachFingerHoldsAControlOfItsOwn) {
    ShowListening(R"(<row><button name="a" size="100"/><button name="b" size="100"/></row>)");
    Input::Press({600, 360}, 1);
    Input::Press({700, 360}, 2);
    Input::Press({610, 360}, 3);
    Frame();
    EXPECT_EQ(Input::TouchCount(), 3);
    for (const int finger : {3, 2, 1}) Input::Release(finger);
    Frame();
    EXPECT_EQ(trail, "va vb ^b b! ^a a! ");
}

TEST_F(InputTest, WhatIsHeldAsTheGameLeavesTheScreenIsLetGoWithoutAClick) {
    struct Listener : Touchable {
        void Released(Vec2 screen) override { below = Input::At(screen); }
        Touchable* below = this;
    };
    ShowListening(R"(<button name="a" size="100"/>)");
    const auto* lesson = Find("a").Add<Listener>();
    Drag(kMiddle, kMiddle, false);
    Play("away 10");
    EXPECT_EQ(lesson->below, nullptr) << "it would go on as if the button had been used";
    EXPECT_FALSE(Find("a").Get<Button>()->Held());
    EXPECT_EQ(Input::TouchCount(), 0);
    Input::Release();
    Frame();
    EXPECT_EQ(trail, "va ^a ");
}

TEST_F(InputTest, AControlMayVanishBelowTheFinger) {
    ShowListening(R"(<button name="a" size="100"/>)");
    Node& node = Find("a");
    Drag(kMiddle, kMiddle, false);
    node.SetActive(false);
    Frame();
    node.SetActive(true);
    Input::Release();
    Frame();
    EXPECT_FALSE(node.Get<Button>()->Held());
    EXPECT_EQ(std::exchange(trail, ""), "va ");

    node.Get<Button>()->onPress += [&] { node.SetActive(false); };
    Tap("a");
    node.SetActive(true);
    EXPECT_FALSE(node.Get<Button>()->Held()) << "hidden by its own press, and let go within the same frame";
    EXPECT_EQ(std::exchange(trail, ""), "va ");

    node.Get<Button>()->onPress += [&] { node.Destroy(); };
    Drag(kMiddle, {0, 0});
    EXPECT_EQ(trail, "va ");
}

TEST_F(InputTest, AHoldEndsWhenItsButtonIsNoLongerBelowTheFinger) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"a window opens over it", [this] { root.Find("window")->SetActive(true); }},
        {"its own window is switched off", [this] { Find("own").Get<Canvas>()->enabled = false; }},
        {"the wheel scrolls it away",
         [] {
             Input::Wheel(kMiddle, {0, -1});
         }},
    };
    for (const auto& [happens, make] : cases) {
        ShowListening(R"(<node size="400"><canvas name="own"><scroll size="200 100"><column>
            <button name="a" size="200 60"/><node size="600"/></column></scroll></canvas>
            <blocker name="window" hidden="true"/></node>)");
        const Button& button = *Find("a").Get<Button>();
        Input::Press(button.node->Bounds().Center());
        Frame();
        EXPECT_TRUE(button.Held()) << happens;
        make();
        Frame();
        EXPECT_FALSE(button.Held()) << happens;
        Input::Release();
        Frame();
        EXPECT_EQ(trail, "va ^a ") << happens;
    }
}

TEST_F(InputTest, AButtonThatIsSquashedBelowTheFingerKeepsIt) {
    ShowListening(R"(<button name="a" size="300 100"/>)");
    Button& button = *Find("a").Get<Button>();
    button.onPress += [&] { button.node->scale.x = 0.95; };
    Drag(kMiddle + Vec2(149, 0), kMiddle + Vec2(149, 0), false);
    Run(0.1);
    EXPECT_TRUE(button.Held());
    Input::Release();
    Frame();
    EXPECT_EQ(trail, "va ^a a! ");
}

TEST_F(InputTest, AHastySecondTapDoesNotPressWhatTheFirstOneHasPutThere) {
    struct Case {
        const char* second;
        double after;
        Vec2 beside;
        bool counts;
    };
    constexpr Case kCases[] = {
        {"at once", 0.1, {}, false},
        {"a little later and beside it", 0.4, {30, -30}, false},
        {"when the new button has been seen", 0.55, {}, true},
        {"elsewhere", 0.1, {50, 0}, true},
    };
    for (const auto& [second, after, beside, counts] : kCases) {
        ShowOldBelowNew(R"(<button name="new" size="400" hidden="true"/>)");
        TapAt(kMiddle);
        Run(after);
        TapAt(kMiddle + beside);
        EXPECT_EQ(trail, counts ? "vold ^old old! vnew ^new new! " : "vold ^old old! ") << second;
    }

    ShowOldBelowNew(R"(<button name="new" size="400" hidden="true"/>)");
    for (int taps = 0; taps < 3; taps++) {
        TapAt(kMiddle);
        Run(0.4);
    }
    EXPECT_EQ(trail, "vold ^old old! ") << "a third one, neither";
    TapAt(kMiddle);
    EXPECT_EQ(trail, "vold ^old old! vnew ^new new! ") << "who goes on after a second means it";
}

TEST_F(InputTest, ADoubleClickOnWhatTogglesIsOne) {
    ShowListening(R"(<row><button name="a" size="100" toggles="true"/><checkbox name="b" size="100"/></row>)");
    Drag({600, 360}, {600, 500});
    EXPECT_EQ(std::exchange(trail, ""), "va ^a ") << "it slid off, so the next one counts";
    for (const double x : {639, 639, 641, 641}) TapAt({x, 360});
    EXPECT_EQ(trail, "va ^a a! ");
    EXPECT_TRUE(Find("b").Get<CheckBox>()->on) << "a neighbour that was there before";
    Run(1);
    TapAt({639, 360});
    EXPECT_EQ(trail, "va ^a a! va ^a a! ") << "who has seen the change means it";
}

TEST_F(InputTest, QuickTouchesThatAreMeantAllCount) {
    ShowListening(R"(<row><button name="a" size="100"/><button name="b" size="100"/></row>)");
    for (const double x : {639, 641, 641, 639}) TapAt({x, 360});
    EXPECT_EQ(trail, "va ^a a! vb ^b b! vb ^b b! va ^a a! ") << "neighbours that were there before";

    ShowListening(R"(<popup name="window" size="400"><button name="tab" size="200" hidden="true"/></popup>)");
    TapAt(kMiddle);
    root.Find("tab")->SetActive(true);
    TapAt(kMiddle);
    EXPECT_EQ(trail, "vtab ^tab tab! ") << "a window that slides in: the first tap met only its panel";

    ShowOldBelowNew(R"(<blocker name="new" hidden="true"/>)");
    TapAt(kMiddle);
    TapAt(kMiddle);
    EXPECT_EQ(Input::selected.Get(), &Find("new")) << "the next line of a dialogue";

    ShowOldBelowNew(R"(<stick name="new" size="400" hidden="true"/>)");
    TapAt(kMiddle);
    Drag(kMiddle, kMiddle + Vec2(60, 0), false);
    EXPECT_EQ(Find("new").Get<Stick>()->Direction(), Vec2(1, 0));
    Input::Release();

    ShowOldBelowNew(R"(<scroll name="new" size="400" hidden="true"><button name="long" size="400 900"/></scroll>)");
    TapAt(kMiddle);
    Drag(kMiddle, kMiddle + Vec2(0, 100), false);
    EXPECT_EQ(Find("long").Bounds().y, 560 - 900 + 100) << "a list that has just opened";
    Input::Release();
    Frame();
    EXPECT_EQ(trail, "vold ^old old! ");
}

TEST_F(InputTest, ADragGoesToTheScrollViewThatMovesThatWay) {
    ShowListening(R"(<scroll name="down" size="200"><column>
        <hscroll name="across" height="150"><button name="a" size="900 150"/></hscroll>
        <slider name="slider" interactable="true" height="50"/><node size="900"/></column></scroll>)");
    const Node &a = Find("a"), &slider = Find("slider");
    Drag({640, 280}, {690, 330});
    EXPECT_EQ(slider.Get<Slider>()->Value(), 0.75);
    EXPECT_EQ(a.Bounds(), (Rect{540, 310, 900, 150}));

    Drag(kMiddle, kMiddle + Vec2(-50, 5), false);
    EXPECT_EQ(a.Bounds(), (Rect{490, 310, 900, 150}));
    Run(0.5);  // the finger rests, so nothing glides
    Drag(kMiddle, kMiddle + Vec2(5, 40), false);
    EXPECT_EQ(a.Bounds(), (Rect{490, 350, 900, 150}));
    Input::Release();
    Frame();
    EXPECT_EQ(trail, "va ^a va ^a ");
}

TEST_F(InputTest, KeysMakeAnAxisUnlessTheyTypeAndBackLastsOneFrame) {
    ShowXml(R"(<input name="name"/>)");
    Input::Key("D", true);
    Input::Key("Up", true);
    Frame();
    EXPECT_EQ(Input::Axis(), Vec2(1, 1).Unit());
    Tap("name");
    EXPECT_EQ(Input::Axis(), Vec2());
    Play("back");
    EXPECT_FALSE(Input::BackPressed()) << "it only ends the typing";
    Input::Key("Up", false);
    Play("back");
    EXPECT_TRUE(Input::BackPressed());
    EXPECT_EQ(Input::Axis(), Vec2(1, 0));
    Input::Key("D", false);
    Frame();
    EXPECT_FALSE(Input::BackPressed());
}
