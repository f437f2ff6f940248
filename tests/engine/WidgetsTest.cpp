#include <gmock/gmock.h>

#include "GameTest.h"
#include "engine/canvas/Widgets.h"
#include "engine/script/Probe.h"

using testing::ElementsAre;

static constexpr Vec2 kMiddle{640, 360};

using WidgetsTest = GameTest;

TEST_F(WidgetsTest, ASliderTellsOnlyWhatThePlayerDid) {
    auto* slider = ShowXml(R"(<slider width="200" least="10" most="20" interactable="true">
                                <panel name="fill"/><node name="handle" size="8"/></slider>)")
                       ->Get<Slider>();
    std::vector<double> told;
    slider->onChange += [&](double value) { told.push_back(value); };
    for (const auto& [given, taken] : {std::pair(99.0, 20.0), {std::nan(""), 10.0}, {12.5, 12.5}}) {
        slider->SetValue(given);
        EXPECT_EQ(slider->Value(), taken);
    }
    EXPECT_EQ(Find("fill").Bounds(), (Rect{540, 348, 50, 24}));
    EXPECT_EQ(Find("handle").WorldPosition().x, 590);
    Drag(kMiddle, kMiddle + Vec2(2000, 0));
    EXPECT_THAT(told, ElementsAre(15, 20));
}

TEST_F(WidgetsTest, AnInputCountsLettersNotBytes) {
    auto* input = ShowXml(R"(<column width="300"><input name="name" longest="3"/><checkbox name="box"/></column>)")
                      ->Find("name")
                      ->Get<TextInput>();
    std::vector<std::string> told;
    input->onChange += [&](const std::string& text) { told.push_back(text); };
    Tap("name");
    for (const char* letters : {"가\n나", "다라", "마", "\b"}) Input::Letters(letters);
    Tap("box");
    Input::Letters("x");
    Frame();
    EXPECT_THAT(told, ElementsAre("가나", "가나다", "가나"));
    EXPECT_TRUE(Find("box").Get<CheckBox>()->on);
}

TEST_F(WidgetsTest, ATextIsEditedWhereverTheCursorStands) {
    using enum EditKey;
    auto* input = ShowXml(R"(<input name="name" size="300 64" longest="6"/>)")->Get<TextInput>();
    const struct {
        std::vector<EditKey> keys;
        const char *letters, *expected;
    } cases[] = {
        {{}, "é", "a가béé"},
        {{Left}, "x", "a가bxé"},
        {{Left, Left}, "\b", "abé"},
        {{Home}, "x", "xa가bé"},
        {{Home, Right}, "x", "ax가bé"},
        {{Home, End}, "\b", "a가b"},
        {{Home, Delete}, "", "가bé"},
        {{Left, Delete}, "", "a가b"},
        {{Delete}, "", "a가bé"},
        {{SelectAll}, "new", "new"},
        {{SelectAll}, "\b", ""},
        {{SelectAll}, "", "a가bé"},
        {{SelectAll, Delete}, "", ""},
        {{SelectAll, Left}, "x", "xa가bé"},
        {{SelectAll, Right}, "x", "a가béx"},
        {{Home}, "12345", "12a가bé"},
    };
    for (const auto& [keys, letters, expected] : cases) {
        input->text = "a가bé";
        input->Focus();
        for (const EditKey key : keys) Input::Edit(key);
        Input::Letters(letters);
        Frame();
        EXPECT_EQ(input->text, expected) << letters;
    }
    input->text = "mmmmmm";
    Input::Press(input->node->Bounds().Center() - Vec2(145, 0));
    Input::Release();
    Input::Edit(Delete);
    Input::Edit(Delete);
    Input::Letters("x");
    Frame();
    EXPECT_EQ(input->text, "xmmmm") << "a click sets the cursor";
}

TEST_F(WidgetsTest, ADropDownOpensAboveEverythingAndStaysOnTheScreen) {
    auto* list = ShowXml(R"(<dropdown name="grade" anchor="bottom"><options text="Grade {n}" repeat="30"/></dropdown>)")
                     ->Get<DropDown>();
    std::vector<int> told;
    list->onChange += [&](int index) { told.push_back(index); };
    Tap("grade");
    EXPECT_GE(Find("sheet").Bounds().y, 56);
    EXPECT_LE(Find("sheet").Bounds().y + Find("sheet").Bounds().height, 720);
    Tap("option", 25);
    EXPECT_EQ(TextOf("grade"), "Grade 25");
    Play("tap grade\ntap option 25\ntap grade");
    Drag({5, 5}, {5, 5});
    EXPECT_FALSE(Visible("option"));
    Tap("grade");
    list->node->SetActive(false);
    EXPECT_FALSE(Visible("option"));
    EXPECT_THAT(told, ElementsAre(24));
}

TEST_F(WidgetsTest, AStickKeepsItsDirectionUntilItsReleaseIsTold) {
    auto* stick = ShowXml(R"(<stick size="400" reach="50" deadZone="0.2" floating="true" keys="true">
                               <node name="background" size="9"/><node name="handle" size="9"/></stick>)")
                      ->Get<Stick>();
    std::vector<Vec2> released;
    stick->onRelease += [&] { released.push_back(stick->Direction()); };
    const Vec2 thumb{700, 400};
    for (const Vec2 way : {Vec2(5, 0), Vec2(25, 0), Vec2(0, -500)}) Drag(thumb, thumb + way);
    stick->locked = true;
    Drag(thumb, kMiddle);
    EXPECT_THAT(released, ElementsAre(Vec2(0, 0), Vec2(0.5, 0), Vec2(0, -1)));
    EXPECT_EQ(stick->Direction(), Vec2());

    stick->locked = false;
    Play("stick 3 0\nrun 0.1");
    EXPECT_EQ(stick->Direction(), Vec2(1, 0));
    EXPECT_EQ(Vec2(Find("handle").WorldPosition()), kMiddle + Vec2(50, 0));
    Play("stick 0 0");
}

// ---- Scrolling

static constexpr char kScroll[] =
    R"(<scroll size="200"><column><node name="row" size="100" repeat="12"/></column></scroll>)";

TEST_F(WidgetsTest, AScrollViewGlidesOnAndSpringsBackInRealTime) {
    auto* view = ShowXml(kScroll)->Get<ScrollView>();
    const Vec3& content = view->Content()->position;
    TimeScale::Set(0);
    Drag(kMiddle, kMiddle - Vec2(0, 80), false);
    EXPECT_THAT(content.y, testing::AllOf(testing::Lt(0), testing::Gt(-80)));
    Input::Release();
    Run(1);
    EXPECT_EQ(content.y, 0);

    Drag(kMiddle, kMiddle + Vec2(0, 80));
    Run(3);
    const double rest = content.y;
    EXPECT_GT(rest, 150);
    Run(1);
    EXPECT_EQ(content.y, rest);
    TimeScale::Set(1);
}

TEST_F(WidgetsTest, AScrollViewIsMovedByCodeAndWheelButNeverBeyondItsContent) {
    auto* view = ShowXml(kScroll)->Get<ScrollView>();
    double told = -1;
    view->onChange += [&](Vec2 position) { told = position.y; };
    view->SetPosition({0, 0.25}, 0.5);
    Run(0.6);
    EXPECT_EQ(view->Content()->position.y, 750);
    EXPECT_EQ(told, 0.25);

    Node& sixth = Find("row", 6);
    view->node->scale = {0, 0, 0};  // as in a window that is about to pop in
    view->Center(sixth);
    view->node->scale = {1, 1, 1};
    EXPECT_EQ(sixth.Bounds().Center(), kMiddle);

    Input::Wheel(kMiddle, {0, -99});
    Frame();
    EXPECT_EQ(told, 0);
    for (int i = 0; i < 9; i++) Find("row").SetActive(false);
    Frame();
    EXPECT_EQ(view->Content()->position.y, 100);
}

class ListTest : public GameTest {
protected:
    void ShowList(const std::string& xml) {
        list = ShowXml(xml)->GetBelow<RecyclingList>().at(0);
        list->count = [this] { return items; };
        list->bind = [this](Node& cell, int index) {
            cell.Get<Button>()->text = std::to_string(index);
            cell.Get<Button>()->onClick.Set([this, index] { tapped.push_back(index); });
            binds++;
        };
        list->Reload();
    }
    std::string Shown() { return Probe::TextOf(*list->node); }

    RecyclingList* list = nullptr;
    int items = 999, binds = 0;
    std::vector<int> tapped;
};

TEST_F(ListTest, FewCellsShowAnyPartOfALongList) {
    ShowList(R"(<list size="330 200" perLine="0" gap="10" padding="5"><button name="cell" size="100"/></list>)");
    EXPECT_EQ(Shown(), "0 1 2 3 4 5");
    EXPECT_EQ(list->Cell(4)->Bounds(), (Rect{590, 245, 100, 100}));

    binds = 0;
    Input::Wheel(kMiddle, {0, -2});
    Run(0.5);
    EXPECT_EQ(Shown(), "3 4 5 6 7 8 9 10 11");
    EXPECT_EQ(binds, 6) << "only those that came into view";

    list->ShowItem(500);
    EXPECT_EQ(list->Cell(499)->Bounds().Center(), kMiddle);
    EXPECT_EQ(list->Cell(0), nullptr);
    Tap("cell", 5);
    EXPECT_THAT(tapped, ElementsAre(499));
    EXPECT_EQ(list->Content()->children.size(), 9u);

    items = 4;
    list->Reload();
    EXPECT_EQ(Shown(), "0 1 2 3");
    const Node* second = list->Cell(1);
    list->Reload();
    EXPECT_EQ(list->Cell(1), second) << "its button may be held, and buy for the item that it shows";
    items = 0;
    list->Reload();
    list->ShowItem(3);
    EXPECT_EQ(Shown(), "");
}

TEST_F(ListTest, CellsMayFillItAcrossAndDifferInLength) {
    ShowList(R"(<hlist size="200 80" padding="0 10"><button size="50 fill"/></hlist>)");
    list->length = [](int index) { return index == 0 ? 120 : 50; };
    list->Reload();
    EXPECT_EQ(Shown(), "0 1 2");
    EXPECT_EQ(list->Cell(1)->Bounds(), (Rect{660, 330, 50, 60}));
}

TEST_F(ListTest, AHiddenListIsBoundOnceItHasItsSize) {
    ShowList(
        R"(<column size="100 300"><node size="100"/><list hidden="true"><button size="fill 100"/></list></column>)");
    EXPECT_EQ(binds, 0);
    list->node->SetActive(true);
    Frame();
    EXPECT_EQ(Shown(), "0 1");
    EXPECT_EQ(binds, 2);
}

// ---- Drawing

// Notes the texts that are drawn, with their alpha and the number of clips around them.
struct NotingPainter : Painter {
    void Letters(std::string_view text, const TextStyle&, Rect, Color) override {
        drawn.push_back(std::string(text) + " " + std::to_string(tint.a) + " " + std::to_string(clips));
    }
    void PushClip(Rect) override { clips++; }
    void PopClip() override { clips--; }
    bool Sees(Rect area) const override { return place({0, area.y + area.height}).y > 0; }

    void Picture(const Sprite&, Rect, Color) override {}
    void PicturePart(const Sprite&, Rect, double, bool, Color) override {}
    void Panel(const PanelStyle&, Rect, Color) override {}
    void Fill(Rect, Color) override {}
    void Line(Vec2, Vec2, double, Color) override {}
    void Disc(Vec2, double, Color) override {}

    std::vector<std::string> drawn;
    int clips = 0;
};

TEST_F(WidgetsTest, GroupsAndClipsHoldOnlyForWhatIsBelowThem) {
    auto* canvas = ShowXml(R"(<canvas>
        <group alpha="0.5"><group alpha="0.5"><text text="faint"/></group><text text="half"/></group>
        <canvas name="off"><text text="off"/></canvas>
        <scroll><column><text text="row{n}" height="500" repeat="9"/></column></scroll>
        <text text="last"/></canvas>)")
                       ->Get<Canvas>();
    Find("off").Get<Canvas>()->enabled = false;
    NotingPainter painter;
    canvas->Draw(painter);
    EXPECT_THAT(painter.drawn, ElementsAre("faint 64 0", "half 128 0", "row1 255 1", "row2 255 1", "last 255 0"));
}
