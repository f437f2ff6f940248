#include "GameTest.h"
#include "engine/canvas/Input.h"
#include "engine/canvas/Widgets.h"
#include "engine/world/Camera.h"

class InputTest : public GameTest {
protected:
    static constexpr Vec2 kMiddle{640, 360};

    void ShowListening(const std::string& xml) {
        trail.clear();
        for (Button* button : ShowXml(xml)->GetBelow<Button>()) {
            button->onPress += [this, button] { trail += "v" + button->node->name + " "; };
            button->onRelease += [this, button] { trail += "^" + button->node->name + " "; };
            button->onClick += [this, button] { trail += button->node->name + "! "; };
        }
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
    ShowListening(R"(<button name="a" size="100"/>)");
    Drag(kMiddle, kMiddle, false);
    Play("away 10");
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

    node.Get<Button>()->onPress += [&] { node.Destroy(); };
    Drag(kMiddle, {0, 0});
    EXPECT_EQ(trail, "va ");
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
