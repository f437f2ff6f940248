// What drawing is done with. Without a window and without shots nothing is ever drawn.
#pragma once

#include <span>
#include <string_view>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/drawing/Sprite.h"

struct TextStyle;
struct PanelStyle;

ENUM(Look, Normal, Grey, White)  // second pictures: a tint only darkens

struct RibbonPoint {
    Vec2 at;
    double width;
    Color color;
};

class Painter {
public:
    virtual ~Painter() = default;

    Transform place;  // of what is drawn next, in pixels of the screen; y points up
    Color tint;       // multiplied into everything: alpha of groups, whole puppets
    Look look = Look::Normal;
    double glow = 0;  // 0 covers what lies below, 1 adds its light to it

    virtual void Picture(const Sprite& sprite, Rect to, Color color = {}) = 0;
    // The part of the picture that a gauge shows. `clockwise` fills from the top around; else from the left.
    virtual void PicturePart(const Sprite& sprite, Rect to, double share, bool clockwise, Color color = {}) = 0;
    virtual void Panel(const PanelStyle& style, Rect to, Color color = {}) = 0;
    virtual void Fill(Rect area, Color color) = 0;
    virtual void Line(Vec2 from, Vec2 to, double width, Color color) = 0;
    virtual void Disc(Vec2 center, double radius, Color color) = 0;
    virtual void Ribbon(std::span<const RibbonPoint>) {}  // a band with soft sides through these points
    // A `color` other than white takes the place of the style's; its alpha also fades outline and coloured stretches.
    virtual void Letters(std::string_view text, const TextStyle& style, Rect within, Color color = {}) = 0;
    virtual void PushClip(Rect area) = 0;  // in `place`; inner clips narrow outer ones
    virtual void PopClip() = 0;
    virtual bool Sees(Rect) const { return true; }  // false: nothing in that area would show
};

// Gives the painter its place, tint, look and glow back at the end of a scope.
struct PainterState {
    explicit PainterState(Painter& of) : painter(of), place(of.place), tint(of.tint), look(of.look), glow(of.glow) {}
    ~PainterState() { painter.place = place, painter.tint = tint, painter.look = look, painter.glow = glow; }

    Painter& painter;
    const Transform place;
    const Color tint;
    const Look look;
    const double glow;
};
