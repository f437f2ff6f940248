#include <gmock/gmock.h>

#include <algorithm>
#include <thread>

#include "GameTest.h"
#include "engine/drawing/Art.h"
#include "engine/drawing/AtlasPainter.h"
#include "engine/drawing/Render.h"
#include "engine/io/Storage.h"
#include "engine/platform/Window.h"
#include "engine/world/Camera.h"
#include "engine/world/Puppet.h"

using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

constexpr Color kBlack{0, 0, 0}, kWhite{255, 255, 255}, kRed{255, 0, 0}, kGreen{0, 255, 0}, kBlue{0, 0, 255};

// A screen of 128 by 72 pixels; the camera shows 10 pixels a unit.
struct DrawingTest : GameTest {
    DrawingTest() {
        Screen::SetPixels({128, 72});
        camera->size = 3.6;
        painter.Begin(kBlack);
    }

    static Sprite Define(const std::string& picture, const std::string& name = "made") {
        Sprites::Load("name,size,picture\n" + name + ",," + picture);
        return Sprite(name);
    }

    Color At(int x, int y) {
        painter.Flush();
        return surface.Read().at(size_t((71 - y) * 128 + x));
    }

    Color InWorld(Vec2 point) {
        painter.Begin(kBlack);
        Render::Frame(painter, root);
        const Vec2 pixel = camera->ToScreen(point);
        return At(int(pixel.x), int(pixel.y));
    }

    Picture* Square(Color color, int layer, int order) {
        auto* picture = Make<Picture>();
        picture->sprite = Sprite("white");
        picture->color = color, picture->layer = layer, picture->order = order;
        return picture;
    }

    Camera* const camera = Make<Camera>();
    SoftwareSurface surface;
    AtlasPainter painter{surface};
};

TEST_F(DrawingTest, EverySpriteCanBePaintedFromTheInstalledFonts) {
    for (const std::string& name : Sprites::Names()) {
        const Bitmap bitmap = Art::OfSprite(*Sprite(name).row, 24, 24);
        EXPECT_TRUE(std::ranges::all_of(bitmap.pixels, [](Ink ink) { return std::isfinite(ink.Brightness()); }))
            << name;
    }
}

TEST_F(DrawingTest, MalformedSpritesNameTheFileTheRowAndTheOption) {
    const std::pair<std::string, std::string> cases[] = {
        {"é", "the emoji font has no picture"},   {"🔥🔥", "the emoji font has no picture"},
        {"🔥 tint=red", "tint: a colour is"},     {"🔥 sclae=2", "no option is named 'sclae'"},
        {"dsic", "'dsic' is no glyph"},           {"panel:nope", "the theme has no panel 'nope'"},
        {"disc scale=0", "scale: must be above"}, {"made", "made: made"}};
    for (const auto& malformed : cases)
        EXPECT_THAT([&] { Art::OfSprite(*Define(malformed.first).row, 8, 8); },
                    ThrowsMessage<std::exception>(HasSubstr("sprites.csv: made: " + malformed.second)));
    EXPECT_EQ(Sprite("nope").Name(), "missing");
    EXPECT_THAT(TakeFault(), HasSubstr("no picture 'nope'"));
}

TEST_F(DrawingTest, AMalformedThemeNamesTheFileTheStyleAndTheAttribute) {
    const std::pair<std::string, std::string> cases[] = {
        {R"(<panel name="x" radius="big"/>)", "panel 'x': radius"},
        {R"(<text name="x" color="$nope"/>)", "text 'x': color: the theme has no colour 'nope'"},
        {R"(<button name="x"/>)", "button 'x': panel: is missing"},
        {"<panel", "Error parsing"}};
    for (const auto& [element, error] : cases) {
        Files::Write(folder + "/bad.xml", "<theme>" + element + "</theme>");
        EXPECT_THAT([&] { Theme::Load(folder + "/bad.xml"); },
                    ThrowsMessage<std::exception>(HasSubstr("bad.xml: " + error)));
    }
}

TEST_F(DrawingTest, ClipsNarrowEachOtherAndGlowAddsLight) {
    painter.PushClip({10, 10, 20, 20});
    painter.PushClip({20, 0, 50, 20});
    painter.Fill({0, 0, 128, 72}, kRed);
    painter.PopClip();
    painter.glow = 1;
    painter.Fill({0, 0, 128, 72}, kGreen);
    EXPECT_EQ(At(20, 10), (Color{255, 255, 0}));
    EXPECT_EQ(At(19, 10), kGreen);
    EXPECT_EQ(At(20, 20), kGreen);
    EXPECT_EQ(At(30, 10), kBlack);
    EXPECT_EQ(At(20, 9), kBlack);
}

TEST_F(DrawingTest, AStretchedPanelHasNoSeams) {
    const PanelStyle style{.top = kRed, .bottom = kRed, .radius = 80};
    painter.place = Transform::Place({}, 0, 0.1, 0.1);
    painter.Panel(style, {43, 43, 1200, 640}, Color().WithAlpha(0.5));
    for (int x = 4; x < 124; x++) ASSERT_EQ(At(x, 36), (Color{128, 0, 0})) << x;
    EXPECT_EQ(At(3, 36), kBlack);
    EXPECT_EQ(At(4, 4), kBlack) << "its corner is round";
}

TEST_F(DrawingTest, GaugesFillFromTheLeftOrClockwiseFromTheTop) {
    painter.PicturePart(Sprite("white"), {0, 0, 40, 40}, 0.25, false);
    painter.PicturePart(Sprite("white"), {60, 0, 40, 40}, 0.3, true);
    EXPECT_EQ(std::vector({At(9, 5), At(10, 5)}), std::vector({kWhite, kBlack}));
    EXPECT_EQ(std::vector({At(98, 38), At(98, 17), At(98, 2), At(62, 38)}),
              std::vector({kWhite, kWhite, kBlack, kBlack}));
}

TEST_F(DrawingTest, QuickFramesShowStandInsAndEndAsAWholeOneDoes) {
    const Sprite sprite = Define("disc tint=#ff0000 outline=0.03 + 🔥 scale=0.3 at=0.3:0.3");
    const auto draw = [&](AtlasPainter& with, SoftwareSurface& on, AtlasPainter::Pace pace, double size) {
        with.Begin(kBlack, pace);
        with.Picture(sprite, Rect::Around({36, 36}, {size, size}));
        with.Letters("Aa", {.size = size}, {64, 0, 64, 72});
        with.Flush();
        return on.Read();
    };
    using enum AtlasPainter::Pace;
    draw(painter, surface, Whole, 50);
    draw(painter, surface, Quick, 70);
    EXPECT_EQ(At(20, 20), kRed) << "the other size stands in";

    SoftwareSurface other;
    AtlasPainter patient(other);
    const auto whole = draw(patient, other, Whole, 70);
    const auto isAlike = [](Color a, Color b) { return std::abs(a.r - b.r) <= 2; };  // their places in the atlas differ
    EXPECT_FALSE(std::ranges::equal(surface.Read(), whole, isAlike));
    while (!std::ranges::equal(draw(painter, surface, Quick, 70), whole, isAlike)) std::this_thread::yield();
}

TEST_F(DrawingTest, ASpriteThatFailsOnTheEaselIsAFaultOfALaterFrame) {
    painter.Picture(Define("disc"), {0, 0, 20, 20});
    for (const Sprite sprite = Define("dsic"); Faults::logged.empty(); std::this_thread::yield()) {
        painter.Begin(kBlack, AtlasPainter::Pace::Quick);
        painter.Picture(sprite, {0, 0, 70, 70});
    }
    EXPECT_THAT(TakeFault(), HasSubstr("'dsic' is no glyph"));
}

struct AtlasTest : testing::Test, SoftwareSurface {
    void Store(int page, PixelRect, const Color*) override { stored++, pagesUsed = std::max(pagesUsed, page + 1); }
    Atlas::Entry Get(int key, int width, int height) {
        GlyphPicture& picture = pictures[{width, height}];  // making it takes longer than all the rest
        if (picture.bitmap.width == 0) picture.bitmap = Bitmap(width, height);
        return atlas.Add({PictureKey(key)}, picture);
    }

    int stored = 0, pagesUsed = 0, storedAtFlush = 0;
    std::map<std::pair<int, int>, GlyphPicture> pictures;  // by their sizes
    Atlas atlas{*this, [this] { storedAtFlush = stored; }};
};

TEST_F(AtlasTest, WhatStaysOnTheScreenKeepsItsPlaceWhileOtherPicturesComeAndGo) {
    constexpr int kPassing = 300, kFramesApart = 600;  // together they would fill more than the usual pages
    const Atlas::Entry kept = Get(0, 100, 900);
    for (int key = 1; key <= kPassing; key++) {
        for (int frame = 0; frame < kFramesApart; frame++) atlas.BeginFrame();
        ASSERT_EQ(Get(0, 100, 900).area, kept.area);
        const auto [page, area, corner, size] = Get(key, 40 + key % 7 * 30, 600 + key % 3 * 200);
        ASSERT_LT(std::max(area.x + area.width, area.y + area.height), Surface::kPageSize);
        ASSERT_TRUE(page != kept.page || area.x > kept.area.x + 100 || area.y > kept.area.y + 900);
    }
    EXPECT_EQ(stored, kPassing + 1);
    EXPECT_EQ(pagesUsed, Atlas::kUsualPages);
    Get(1, 70, 800);
    EXPECT_EQ(stored, kPassing + 2) << "the oldest was dropped";
}

TEST_F(AtlasTest, AFrameThatOverfillsAllPagesIsNotSpoiled) {
    for (int key = 0; !storedAtFlush; key++) Get(key, 2, 2000);
    EXPECT_EQ(pagesUsed, Atlas::kMostPages);
    EXPECT_EQ(stored, storedAtFlush + 1) << "what was queued is drawn before its pixels are overwritten";
    Get(0, 2, 2000), Get(0, 2, 2000);
    EXPECT_EQ(stored, storedAtFlush + 2);
}

TEST_F(DrawingTest, PicturesOfSeveralPagesKeepTheirOrder) {
    for (const double side : {1500, 1900}) painter.Panel({.radius = side}, {0, 0, side, side}, kGreen);
    painter.Fill({0, 0, 20, 20}, kRed);
    painter.Panel({.radius = 1900}, {-1000, -1000, 1900, 1900}, kGreen);
    painter.Fill({0, 0, 10, 10}, kRed);
    EXPECT_EQ(std::vector({At(5, 5), At(15, 15)}), std::vector({kRed, kGreen}));
}

TEST_F(DrawingTest, OnANarrowScreenTheCameraKeepsItsWidth) {
    camera->size = 3;
    Screen::SetPixels({1200, 600});
    EXPECT_EQ(camera->View(), (Rect{-6, -3, 12, 6}));
    Screen::SetPixels({512, 1024});
    EXPECT_EQ(camera->View(), (Rect{-4, -8, 8, 16}));
    camera->addsBelow = 0;
    EXPECT_EQ(camera->View(), (Rect{-4, -3, 8, 16}));
}

TEST_F(DrawingTest, TheWorldIsSortedByLayerThenOrderAndFollowsTheCamera) {
    Picture* top = Square(kRed, 1, -5);
    Picture* middle = Square(kGreen, 0, 7);
    Square(kBlue, 0, 3);
    camera->node->position = {2, -1};
    camera->offset = {1, 0};
    EXPECT_EQ(InWorld({}), kRed);
    EXPECT_EQ(At(34, 46), kRed);
    top->enabled = false;
    EXPECT_EQ(InWorld({}), kGreen);
    middle->node->SetActive(false);
    EXPECT_EQ(InWorld({}), kBlue);
}

TEST_F(DrawingTest, APuppetShowsItsClipItsSkinsAndItsFlash) {
    Files::Write(folder + "/p.xml", R"(<puppets><puppet name="dummy">
        <part name="arm"><part name="hand" sprite="white" at="2 0" color="#ff0000"/></part>
        <clip name="Raise" length="1"><move part="arm" turn="0:0 1:90"/></clip>
        <skin name="green" part="hand" color="#00ff00"/><skin name="blue" part="hand" color="#0000ff"/>
        <skin name="large" part="hand" size="2"/></puppet></puppets>)");
    Puppets::Load(folder + "/p.xml");
    auto* puppet = Make<Puppet>();
    puppet->SetData("dummy");
    EXPECT_EQ(InWorld({2, 0}), kRed);
    puppet->SetSkins({"green", "blue", "large"});
    puppet->Play("Raise", false);
    Run(2);
    EXPECT_EQ(InWorld({2, 0}), kBlack);
    EXPECT_EQ(InWorld({0.8, 2}), kBlue);
    puppet->SetPartColor("hand", kGreen);
    EXPECT_EQ(InWorld({0.8, 2}), kGreen);
    puppet->flash = kWhite;
    EXPECT_EQ(InWorld({0, 2}), kWhite);
}

TEST_F(DrawingTest, ParticlesFlyAndEnd) {
    auto* sparks = Make<Particles>();
    sparks->sprite = Sprite("white");
    sparks->spread = sparks->variety = 0;
    sparks->speed = 8;
    sparks->Play();
    Run(0.25);
    EXPECT_EQ(InWorld({0, 2}), kWhite);
    Run(0.3);
    EXPECT_FALSE(sparks->Playing());
    EXPECT_EQ(InWorld({0, 2}), kBlack);
}

TEST_F(DrawingTest, AShotWithoutAWindowIsAPngOfTheScreen) {
    Square(kRed, 0, 0)->node->position = {0, 3};
    ASSERT_TRUE(Window::Shot(folder + "/shot.png"));
    const Bitmap shot = Bitmap::FromPng(folder + "/shot.png");
    EXPECT_EQ(shot.width, 128);
    EXPECT_EQ(shot.At(64, 5).Bytes(), kRed);
    EXPECT_FALSE(Window::Shot(folder + "/no/shot.png"));
    EXPECT_THAT(TakeFault(), HasSubstr("no/shot.png"));
}

}  // namespace
