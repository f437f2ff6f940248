#include "GameTest.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Widgets.h"
#include "engine/world/Camera.h"

static void PrintTo(const Rect& area, std::ostream* out) {
    *out << area.x << " " << area.y << " " << area.width << " " << area.height;
}

class LayoutTest : public GameTest {
protected:
    // Inside a parent of 400 by 200 in the lower left corner of the screen.
    Node* ShowInFrame(const std::string& xml) {
        return ShowXml(R"(<node anchor="bottom-left" size="400 200">)" + xml + "</node>");
    }
    Rect Rounded(const char* name) {
        const Rect area = Find(name).Bounds();
        return {std::round(area.x), std::round(area.y), std::round(area.width), std::round(area.height)};
    }
};

TEST_F(LayoutTest, PutsANodeWhereItsTemplateSays) {
    const std::pair<const char*, Rect> cases[] = {
        {R"(<node name="x"/>)", {0, 0, 400, 200}},
        {R"(<node name="x" size="100 50"/>)", {150, 75, 100, 50}},
        {R"(<node name="x" size="100 50" anchor="top-right" margin="10 5"/>)", {290, 145, 100, 50}},
        {R"(<node name="x" size="20" anchor="top-left" pivot="center" at="3 -4"/>)", {-7, 186, 20, 20}},
        {R"(<node name="x" anchor="fill" margin="10 20 30 40"/>)", {10, 40, 370, 130}},
        {R"(<node name="x" anchor="top" size="fill 40" margin="10"/>)", {10, 150, 380, 40}},
        {R"(<node name="x" anchor="right" size="25% fill"/>)", {300, 0, 100, 200}},
        {R"(<node name="x" anchor="bottom-left"><node size="30 10" margin="5"/><node anchor="top" size="99"/></node>)",
         {0, 0, 40, 20}},

        {R"(<row gap="10" padding="5"><node size="50"/><node name="x" size="30"/></row>)", {215, 85, 30, 30}},
        {R"(<row size="fill" align="bottom-right" padding="1 2 3 4"><node name="x" size="30"/></row>)",
         {368, 4, 30, 30}},
        {R"(<row size="fill" gap="10"><node size="80"/><space/><node name="x" size="fill" grow="2"/></row>)",
         {200, 0, 200, 200}},
        {R"(<row anchor="bottom-left"><node size="50" hidden="true"/><node size="60" anchor="top"/>
              <node name="x" size="30" margin="7 0 0 0" pivot="top-right"/></row>)",
         {7, 0, 30, 30}},
        {R"(<row anchor="bottom-left"><node width="fill"><node size="70"/></node>
              <node name="x" width="fill"><node size="10"/></node></row>)",
         {70, 30, 70, 10}},
        {R"(<row size="200 30" anchor="bottom-left" gap="10"><node size="50"/>
              <text name="x" height="20" text="wider than what is left of its row"/></row>)",
         {60, 5, 140, 20}},
        {R"(<column size="fill" gap="10" padding="20"><node size="50"/><node name="x" size="50% 30"/></column>)",
         {110, 90, 180, 30}},
        {R"(<column name="x" anchor="top-left" gap="4"><row repeat="2"><node size="10" repeat="3"/></row></column>)",
         {0, 176, 30, 24}},

        {R"(<grid size="fill" gap="10" align="top-left"><node size="90 40" repeat="5"/><node name="x" size="90 40"/>
            </grid>)",
         {100, 110, 90, 40}},
        {R"(<grid size="fill auto" anchor="top" columns="3" gap="20 0"><node size="fill 40"/>
              <node name="x" size="fill 40"/></grid>)",
         {140, 160, 120, 40}},
        {R"(<grid name="x" anchor="bottom-left" columns="2" cell="30 20" gap="2" padding="1"><node repeat="5"/></grid>)",
         {0, 0, 64, 66}},
        {R"(<grid name="x" anchor="bottom-left" columns="2" gap="9"/>)", {0, 0, 0, 0}},

        {R"(<scroll><column name="x"><node size="10 300"/></column></scroll>)", {0, -100, 400, 300}},
        {R"(<hscroll><node name="x"><node size="500 10"/></node></hscroll>)", {0, 0, 500, 200}},
    };
    for (const auto& [xml, expected] : cases) {
        ShowInFrame(xml);
        EXPECT_EQ(Rounded("x"), expected) << xml;
        Frame();
        EXPECT_EQ(Rounded("x"), expected) << "in the next frame: " << xml;
    }
}

TEST_F(LayoutTest, AWindowGrowsWithItsWrappedTextInTheSameFrame) {
    Node* window =
        ShowXml(R"(<popup width="300"><paragraph name="text" text="Short"/><button name="ok" text="OK"/></popup>)");
    const double before = window->Size().y, line = Find("text").Size().y;
    Find("text").Get<Text>()->text = "A text that is far too long for one line of so narrow a window";
    Frame();
    EXPECT_GT(Find("text").Size().y, 2.5 * line);
    EXPECT_DOUBLE_EQ(window->Size().y - before, Find("text").Size().y - line);
    EXPECT_LT(Rounded("ok").y + Rounded("ok").height, Rounded("text").y);
}

TEST_F(LayoutTest, ASizeSetByCodeStays) {
    ShowInFrame(R"(<row size="fill"><text name="text" text="Wide enough"/><node name="rest" size="fill"/></row>)");
    Find("text").SetWidth(40);
    Frame();
    EXPECT_EQ(Rounded("rest"), (Rect{40, 0, 360, 200}));
}

TEST_F(LayoutTest, PlacesCanBeReadAtOnceThoughTheWindowWasNeverShown) {
    Node* frame = ShowInFrame(R"(<node hidden="true"><row name="row" size="fill">
        <node size="100"/><node name="rest" size="fill"/></row></node>)");
    LayoutNow(*frame->Find("row"));
    EXPECT_EQ(frame->Find("rest")->Bounds(), (Rect{100, 0, 300, 200}));
}

TEST_F(LayoutTest, TheCanvasFollowsTheScreen) {
    ShowXml(R"(<canvas><node name="corner" anchor="top-right" size="100"/></canvas>)");
    Screen::SetPixels({2400, 1080});
    Frame();
    EXPECT_EQ(Rounded("corner"), (Rect{1500, 620, 100, 100}));
    Screen::SetSafeArea({120, 0, 2160, 1080});  // between a notch and round corners
    Frame();
    EXPECT_EQ(Rounded("corner"), (Rect{1340, 620, 100, 100}));
    EXPECT_EQ(Screen::FromCanvas({0, 0}), Vec2(120, 0));
    Screen::SetPixels({1280, 720});
}
