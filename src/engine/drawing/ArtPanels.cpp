/*
 * Paints a panel pixel by pixel, taking each colour from the pixel's distance to rounded boxes.
 * OfPanel asks PanelArt for half of the picture and mirrors it; PanelArt lays shadow, rim, border,
 * lip and lit face over each other, with edges one pixel soft. PanelMargin fixes the room around
 * the panel, so OfPanel must ask it before it sizes the bitmap. WithLook turns finished inks white
 * or grey.
 */
#include <algorithm>

#include "engine/canvas/Theme.h"
#include "engine/drawing/Art.h"
#include "engine/drawing/Shapes.h"

namespace {

constexpr double kInsetSize = 8;

// Distances are in pixels and negative inside: a pixel whose middle lies 0.25 within the edge is
// covered by 0.75.
float Inside(double distance) { return float(std::clamp(0.5 - distance, 0.0, 1.0)); }

// One panel in pixels, seen from its middle, y up.
class PanelArt {
public:
    PanelArt(const PanelStyle& style, int width, int height, double scale)
        : style(style),
          scale(scale),
          half{width / 2.0, height / 2.0},
          radius(style.radius * scale),
          rim(style.rim.a ? Line(1.5) : 0),
          border(rim + (style.border.a ? Line(style.borderWidth) : 0)),
          lip(std::round(style.lip * scale)) {}

    Ink At(Vec2 p) const {
        const double edge = Edge(p);
        // Deeper than one pixel the panel replaces the shadow wholly, so it need not be worked out
        // there.
        const Ink outside = edge > -1 ? Shadow(p) : Ink();
        if (edge > 1) return outside;
        const Ink framed = Ink::Of(style.rim).Toward(Face(p), rim > 0 ? Inside(edge + rim) : 1);
        return outside.Toward(framed, Inside(edge));
    }

private:
    double Line(double width) const { return width > 0 ? std::max(1.0, std::round(width * scale)) : 0; }
    double Edge(Vec2 p) const { return Shapes::BoxDistance(p, half, radius); }
    // The lip is taken off at the bottom only: the middle moves up by half of it and the half
    // height shrinks by as much.
    double FaceEdge(Vec2 p) const { return Shapes::BoxDistance(p - Vec2{0, lip / 2}, half - Vec2{0, lip / 2}, radius); }

    Ink Shadow(Vec2 p) const {
        const double size = std::max(1.0, style.shadowSize * scale);
        const double fade = Shapes::SmoothStep(size, -size / 2, Edge(p + Vec2{0, style.shadowDrop * scale}));
        return Ink::Of(style.shadow) * float(fade);
    }

    Ink Face(Vec2 p) const {
        const auto down = float(std::clamp((half.y - p.y) / (2 * half.y - lip), 0.0, 1.0));
        const double edge = FaceEdge(p);
        const Ink fill = Lit(Ink::Of(style.top).Toward(Ink::Of(style.bottom), down), p, down);
        const Ink line =
            Ink::Of(style.border).Toward(Ink::Of(style.borderBottom.a ? style.borderBottom : style.border), down);
        const Ink face = border > rim ? line.Over(fill).Toward(fill, Inside(edge + border)) : fill;
        const Ink lipInk = Ink::Of(style.bottom) * Ink{0.62f, 0.52f, 0.6f, 1};
        return lip > 0 && p.y < 0 ? lipInk.Toward(face, Inside(edge + rim)) : face;
    }

    Ink Lit(Ink fill, Vec2 p, float down) const {
        // Asking a little higher than p moves the box down, so shade and shine gather under the
        // top edge.
        const auto below = [&](double units) { return FaceEdge(p + Vec2{0, units * scale}) + border; };
        const double hollow = style.inset * Shapes::SmoothStep(-kInsetSize * scale, scale, below(2));
        const double gloss = style.gloss * Shapes::SmoothStep(0.52, 0.46, down);
        const double shine = style.shine * (1 - Inside(below(2)));
        return Ink::White(float(std::min(1.0, gloss + shine))).Over(Ink{0, 0, 0, float(hollow)}.Over(fill));
    }

    const PanelStyle& style;
    // Must stand before rim and border, because Line reads it while they are initialised.
    const double scale;
    const Vec2 half;
    const double radius, rim, border, lip;
};

}  // namespace

int Art::PanelMargin(const PanelStyle& style, double scale) {
    // A shadow of size 6 with a drop of 4 at scale 1.5 needs 15 + 1 = 16 pixels.
    return style.shadow.a ? int(std::ceil((style.shadowSize + std::abs(style.shadowDrop)) * scale)) + 1 : 1;
}

int Art::PanelEdge(const PanelStyle& style, double scale, int height) {
    const double corner = std::min(style.radius * scale, height / 2.0);
    return int(std::ceil(std::max(corner, (kInsetSize + style.borderWidth) * scale) + (style.lip + 4) * scale));
}

Bitmap Art::OfPanel(const PanelStyle& style, int width, int height, double scale) {
    const int margin = PanelMargin(style, scale);
    const PanelArt art(style, width, height, scale);
    Bitmap bitmap(width + 2 * margin, height + 2 * margin);
    // Nothing in a panel differs between left and right, so half is enough; in an odd width the
    // middle column is written onto itself.
    for (int y = 0; y < bitmap.height; y++)
        for (int x = 0; 2 * x < bitmap.width; x++)
            bitmap.At(x, y) = bitmap.At(bitmap.width - 1 - x, y) =
                art.At({x + 0.5 - bitmap.width / 2.0, bitmap.height / 2.0 - y - 0.5});
    return bitmap;
}

Ink Art::WithLook(Ink ink, Look look) {
    // Colours are held multiplied by alpha, so white of the same opacity has alpha in every
    // channel.
    const float light = look == Look::White ? ink.a : ink.Brightness() * 0.85f;
    return look == Look::Normal ? ink : Ink{light, light, light, ink.a};
}

Bitmap Art::WithLook(Bitmap bitmap, Look look) {
    if (look == Look::Normal) return bitmap;
    for (Ink& ink : bitmap.pixels) ink = WithLook(ink, look);
    return bitmap;
}
