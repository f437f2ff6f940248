// What drawing is done with. Without a window and without shots nothing is ever drawn.
#pragma once

#include <string_view>

#include "engine/Geometry.h"
#include "engine/Sprite.h"

struct TextStyle;
struct PanelStyle;

enum class Look { Normal, Grey, White };  // second pictures, made at load: a tint only darkens

class Painter {
public:
    virtual ~Painter() = default;

    Transform place;  // of what is drawn next; y points up
    Color tint;       // multiplied into everything: alpha of groups, whole puppets
    Look look = Look::Normal;

    virtual void Picture(const Sprite& sprite, Rect to, Color color = {}) = 0;
    // The part of the picture that a gauge shows. `clockwise` fills from the top around; else from the left.
    virtual void PicturePart(const Sprite& sprite, Rect to, double share, bool clockwise, Color color = {}) = 0;
    virtual void Panel(const PanelStyle& style, Rect to, Color color = {}) = 0;
    virtual void Fill(Rect area, Color color) = 0;
    virtual void Line(Vec2 from, Vec2 to, double width, Color color) = 0;
    virtual void Disc(Vec2 center, double radius, Color color) = 0;
    virtual void Letters(std::string_view text, const TextStyle& style, Rect within, Color color = {}) = 0;
    virtual void PushClip(Rect area) = 0;  // in `place`; inner clips narrow outer ones
    virtual void PopClip() = 0;
};
