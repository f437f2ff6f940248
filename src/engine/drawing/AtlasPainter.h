// The painter: makes each picture, panel and letter once for its size on the screen, and draws them as triangles.
#pragma once

#include <chrono>
#include <vector>

#include "engine/canvas/TextLayout.h"
#include "engine/drawing/Atlas.h"
#include "engine/drawing/Easel.h"
#include "engine/drawing/Painter.h"

class AtlasPainter : public Painter {
public:
    explicit AtlasPainter(Surface& surface) : surface(surface), atlas(surface, [this] { Flush(); }) {}

    // A `Whole` frame paints all that it lacks, however long that takes. A `Quick` one leaves most sprites and letters
    // to the easel, and shows them at another size, or not at all, until they are done.
    enum class Pace { Whole, Quick };

    void Begin(Color background, Pace pace = Pace::Whole);  // a frame of Screen::Pixels
    void Flush();                                           // hands what was drawn so far to the surface

    void Picture(const Sprite& sprite, Rect to, Color color = {}) override;
    void PicturePart(const Sprite& sprite, Rect to, double share, bool clockwise, Color color = {}) override;
    void Pixels(const Texture& texture, Rect to);
    void Panel(const PanelStyle& style, Rect to, Color color = {}) override;
    void Fill(Rect area, Color color) override;
    void Line(Vec2 from, Vec2 to, double width, Color color) override;
    void Disc(Vec2 center, double radius, Color color) override;
    void Ribbon(std::span<const RibbonPoint> points) override;
    void Letters(std::string_view text, const TextStyle& style, Rect within, Color color = {}) override;
    void PushClip(Rect area) override;
    void PopClip() override;
    bool Sees(Rect area) const override;

private:
    // The pixels in which a panel or a text is painted: those of the screen when it stands still and upright.
    struct Grid {
        double scale;        // pixels per unit
        Transform toScreen;  // from those pixels, y down
        bool exact;
    };
    struct LetterPass {
        double outline, drop;  // as shares of a letter's size
        Color top, bottom;
    };

    Transform ToSurface() const;
    Rect OnSurface(Rect area) const;
    Grid GridAt(Vec2 origin) const;
    Color Paint(Color color) const;
    template <class PaintIt>
    Atlas::Entry Get(PictureName name, PaintIt&& paint);
    bool HasTimeToPaint() const;
    void TakeFromEasel();
    Atlas::Entry SpriteEntry(const Sprite& sprite, int width, int height);
    Atlas::Entry LetterEntry(Glyph glyph, double size, double outlineShare, double shift);
    Atlas::Entry Use(const Atlas::Entry& entry);  // the triangles that follow show this picture
    PixelRect SpriteArea(const Sprite& sprite, Rect to);
    void AddQuad(const Transform& toScreen, Rect to, Rect from, Color top, Color bottom);
    void AddQuad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d);
    void AddSector(Rect to, PixelRect from, double share, Color color);
    void AddLetter(const Grid& grid, const LaidText::Letter& letter, Vec2 pen, const LetterPass& pass);

    Surface& surface;
    Atlas atlas;
    Easel easel;
    Pace pace = Pace::Whole;
    std::chrono::steady_clock::duration paintingTime{};  // in this frame
    std::vector<Vertex> triangles;
    int page = 0;  // that they show
    std::vector<PixelRect> clips;
    double canvasScale = 1;
};
