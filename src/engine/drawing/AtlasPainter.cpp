/*
 * Turns drawing calls into textured triangles that show pictures from an atlas. A drawing method
 * checks that its area is in sight, finds or paints a picture of a fitting size, makes its page
 * the current one through Use, and then adds quads. Waiting triangles share one page and one clip,
 * so a change of either must flush them first. Begin has to come first in a frame, because it sets
 * the clip, the scale and the painting time that the rest relies on. In a Quick frame a picture
 * can be missing, which shows as an empty area.
 */
#include "engine/drawing/AtlasPainter.h"

#include <algorithm>

#include "engine/base/Faults.h"
#include "engine/drawing/Art.h"
#include "engine/drawing/SpriteRowsGuard.h"
#include "engine/world/Camera.h"

namespace {

enum class Kind { Sprite, Panel, Letter, Texture };

Rect RectOf(PixelRect area) { return {double(area.x), double(area.y), double(area.width), double(area.height)}; }

Vertex VertexAt(Vec2 at, Vec2 inAtlas, Color color) {
    return {float(at.x), float(at.y), color, float(inAtlas.x / Surface::kPageSize),
            float(inAtlas.y / Surface::kPageSize)};
}

// Sizes come in steps of a third of an octave, so that what grows or breathes is not painted anew in every frame.
int PaintedSize(double pixels, double native) {
    constexpr double kMostOfNative = 2.56;
    // For 100 pixels this is ceil(19.93 - 0.1) = 20 thirds, so 102 are painted. The 0.1 accepts a
    // magnification of about 2% before the next step: 130 pixels still give 128. Nothing goes
    // below 8.
    const double stepped = std::exp2(std::ceil(3 * std::log2(std::max(8.0, pixels)) - 0.1) / 3);
    return int(std::lround(std::min({stepped, std::max(256.0, native * kMostOfNative), double(Atlas::kLargest)})));
}

uint64_t KeyOf(const PanelStyle& s) {
    return PictureKey(s.top, s.bottom, s.border, s.borderBottom, s.radius, s.borderWidth, s.rim, s.shine, s.gloss,
                      s.inset, s.lip, s.shadow, s.shadowSize, s.shadowDrop);
}

// A length of a panel in three pieces, of which the middle one is stretched.
struct Slices {
    // With 100 shown, 22 painted, an edge of 10, a margin of 4 and a place at 50, from is 50, 64,
    // 66, 80 and to is -4, 10, 90, 104. The ends keep their size, and the 2 middle pixels fill 80.
    Slices(int shown, int painted, int edge, int margin, int inAtlas) {
        const double end = std::min<double>(edge, painted / 2.0);
        const double cuts[] = {double(-margin), end, painted - end, double(painted + margin)};
        for (int i = 0; i < 4; i++) {
            from[i] = inAtlas + margin + cuts[i];
            to[i] = cuts[i] + (i < 2 ? 0 : shown - painted);
        }
        if (shown > painted) return;
        pieces = 1;
        from[1] = from[3], to[1] = to[3];
    }
    double from[4], to[4];
    int pieces = 3;
};

// Letters are painted without a look, so their grey has to come from the vertex colours. The alpha
// stays as it was.
Color Greyed(Color color) {
    const uint8_t light = Art::WithLook(Ink::Of(color.WithAlpha(1)), Look::Grey).Bytes().r;
    return {light, light, light, color.a};
}

// Any thread may call these two.
GlyphPicture PaintSprite(Sprite sprite, int width, int height, Look look) {
    const std::shared_lock lock(spriteRowsGuard);
    return {Art::WithLook(Art::OfSprite(*sprite.row, width, height), look), {}};
}

GlyphPicture PaintLetter(Glyph glyph, double size, double outline, double shift) {
    const GlyphPicture picture = Fonts::Paint(glyph, size, outline, shift);
    const Bitmap& ink = picture.bitmap;  // a clear margin keeps its edges soft when it is scaled or turned
    // The corner moves out by the added pixel, so the ink stays in place.
    return {ink.Window(-1, -1, ink.width + 2, ink.height + 2), picture.corner - Vec2{1, 1}};
}

// For a picture from the easel, what failed on its thread is thrown again here. The replacement
// goes into the atlas under the failed picture's name; an error in painting the replacement itself
// is passed on.
template <class PaintIt>
Atlas::Pixels OrMissing(PaintIt&& paint) try {
    return paint();
} catch (...) {
    constexpr int kSide = 64;
    Faults::LogCurrent("a picture");
    return PaintSprite(Sprite("missing"), kSide, kSide, Look::Normal);
}

// Free room of 30 gives 0, 15 or 30. Text larger than its box has negative room, so when centred
// it sticks out equally on both sides.
double Offset(Align align, double room) { return align == Align::Left ? 0 : align == Align::Center ? room / 2 : room; }

}  // namespace

// The clip of the whole screen is set early, since ToSurface takes its height from it. Finished
// easel pictures are added after the atlas has begun its frame, and do not count as painting time.
void AtlasPainter::Begin(Color background, Pace chosen) {
    const Vec2 pixels = Screen::Pixels();
    clips = {{0, 0, int(pixels.x), int(pixels.y)}};
    canvasScale = Screen::PixelsPerUnit();
    triangles.clear();
    atlas.BeginFrame();
    surface.Begin(clips[0].width, clips[0].height, background);
    pace = chosen;
    paintingTime = {};
    TakeFromEasel();
}

void AtlasPainter::Flush() {
    if (!triangles.empty()) surface.Draw(page, triangles, clips.back());
    triangles.clear();
}

// Units count upwards and surface pixels downwards, so y is turned over: at a height of 1080, 100
// becomes 980.
Transform AtlasPainter::ToSurface() const {
    return {place.a, -place.b, place.c, -place.d, {place.at.x, clips[0].height - place.at.y}};
}

// The upright box around an area that may be turned: a square of 10 pixels at 45 degrees gives
// 14.1 each way. Absolute values keep mirrored sizes positive.
Rect AtlasPainter::OnSurface(Rect area) const {
    const Vec2 middle = ToSurface()(area.Center());
    const double width = std::abs(place.a * area.width) + std::abs(place.c * area.height);
    const double height = std::abs(place.b * area.width) + std::abs(place.d * area.height);
    return Rect::Around(middle, {width, height});
}

bool AtlasPainter::Sees(Rect area) const {
    const Rect on = OnSurface(area), clip = RectOf(clips.back());
    return tint.a > 0 && on.width > 0 && on.height > 0 && clip.width > 0 && clip.height > 0 &&
           on.x < clip.x + clip.width && on.y < clip.y + clip.height && on.x + on.width > clip.x &&
           on.y + on.height > clip.y;
}

void AtlasPainter::PushClip(Rect area) {
    Flush();
    const Rect on = OnSurface(area);
    const PixelRect outer = clips.back();
    const auto within = [](double value, int from, int length) {
        return int(std::lround(std::clamp<double>(value, from, from + length)));
    };
    // Edges are clamped and rounded before the size is taken, so a nested clip cannot reach beyond
    // the outer one. An area from 120 to 150 in a clip ending at 100 gets width 0, and Sees then
    // refuses everything.
    const int left = within(on.x, outer.x, outer.width), top = within(on.y, outer.y, outer.height);
    clips.push_back({left, top, within(on.x + on.width, outer.x, outer.width) - left,
                     within(on.y + on.height, outer.y, outer.height) - top});
}

void AtlasPainter::PopClip() {
    Flush();
    // The whole screen's clip survives even one pop too many, because ToSurface and Flush need it.
    if (clips.size() > 1) clips.pop_back();
}

AtlasPainter::Grid AtlasPainter::GridAt(Vec2 origin) const {
    const auto isCanvasScale = [this](double scale) { return std::abs(scale / canvasScale - 1) < 1e-4; };
    // Only an upright place at the canvas scale can show painted pixels one to one, so the origin
    // snaps to a whole pixel. With 0.501, both 10.4999 and 10.5 become 11, and a tiny error does
    // not make it jump.
    if (place.b == 0 && place.c == 0 && isCanvasScale(place.a) && isCanvasScale(place.d)) {
        const Vec2 at = ToSurface()(origin);
        return {canvasScale, {.at = {std::floor(at.x + 0.501), std::floor(at.y + 0.501)}}, true};
    }
    constexpr double kMostMagnified = 1.12;
    const double shown = std::max(std::hypot(place.a, place.b), std::hypot(place.c, place.d));
    // Other scales go in half octaves, from a quarter to four times the canvas scale. With a
    // canvas scale of 2 and 3 shown, steps is ceil(0.84) = 1 and the scale 2.83, which leaves a
    // magnification of 1.06. Within that range it stays at or below 1.12.
    const double steps = std::ceil(2 * std::log2(shown / canvasScale / kMostMagnified));
    const double scale = canvasScale * std::exp2(std::clamp(steps, -4.0, 4.0) / 2);
    return {scale, ToSurface() * Transform{1 / scale, 0, 0, -1 / scale, origin}, false};
}

// The light is multiplied by the alpha, to match pictures that are premultiplied. Glow lowers the
// alpha alone, so the light stays while less of the background is covered; at glow 1 it is purely
// added.
Color AtlasPainter::Paint(Color color) const {
    color = color * tint;
    return color * Color{color.a, color.a, color.a, uint8_t(255 * (1 - std::clamp(glow, 0.0, 1.0)))};
}

void AtlasPainter::AddQuad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d) {
    triangles.insert(triangles.end(), {a, b, c, a, c, d});
}

// The colour top belongs to the edge at to.y. Callers whose y runs upwards pass a negative height
// to keep the picture upright. An empty from, as of a picture not yet painted, adds nothing.
void AtlasPainter::AddQuad(const Transform& toScreen, Rect to, Rect from, Color top, Color bottom) {
    if (from.width <= 0) return;
    const auto corner = [&](double x, double y, Color color) {
        return VertexAt(toScreen({to.x + x * to.width, to.y + y * to.height}),
                        {from.x + x * from.width, from.y + y * from.height}, color);
    };
    AddQuad(corner(0, 0, top), corner(1, 0, top), corner(1, 1, bottom), corner(0, 1, bottom));
}

template <class PaintIt>
Atlas::Entry AtlasPainter::Get(PictureName name, PaintIt&& paint) {
    if (const Atlas::Entry* known = atlas.Find(name.key)) return *known;
    const auto start = std::chrono::steady_clock::now();
    const Atlas::Entry entry = atlas.Add(name, OrMissing([&] { return GlyphPicture{paint()}; }));
    paintingTime += std::chrono::steady_clock::now() - start;
    return entry;
}

// Asked before a painting starts, so a single long one can still exceed the limit.
bool AtlasPainter::HasTimeToPaint() const { return paintingTime < std::chrono::milliseconds(2); }

void AtlasPainter::TakeFromEasel() {
    for (Easel::Work& work : easel.NextFrame()) atlas.Add(work.name, OrMissing([&] { return work.pixels.get(); }));
}

// What has never been seen begins as a sketch, if the frame has time for one.
Atlas::Entry AtlasPainter::SpriteEntry(const Sprite& sprite, int width, int height) {
    constexpr int kNeverLate = 8, kSketch = 40;  // longer sides; plain fills are among the first
    const auto nameIn = [&](Look as, int wide, int high) {
        return PictureName{PictureKey(Kind::Sprite, sprite, wide, high, as), PictureKey(Kind::Sprite, sprite, as)};
    };
    const PictureName name = nameIn(look, width, height);
    // Captured by value, because the easel may run this on another thread after look and the
    // referenced sprite have changed.
    const auto paint = [=, as = look] { return PaintSprite(sprite, width, height, as); };
    const int side = std::max(width, height);
    if (pace == Pace::Whole || side <= kNeverLate || (side <= kSketch && HasTimeToPaint())) return Get(name, paint);
    if (const Atlas::Entry* known = atlas.Find(name.key)) return *known;

    // Ordered again in each frame that lacks it, since the easel drops waiting orders that are not
    // repeated.
    easel.Order(name, width * height, paint);
    if (const Atlas::Entry* kin = atlas.FindKin(name.kin)) return *kin;
    if (HasTimeToPaint()) {
        // A sprite of 200 by 100 is sketched at 40 by 20, and a very thin one keeps at least 1
        // pixel. The sketch shares the kin, so later frames can find it while the full size is
        // pending.
        const int wide = std::max(1, width * kSketch / side), high = std::max(1, height * kSketch / side);
        return Get(nameIn(look, wide, high), [&] { return PaintSprite(sprite, wide, high, look); });
    }
    const Atlas::Entry* plain = atlas.FindKin(nameIn(Look::Normal, width, height).kin);  // a unit that is hit stays
    return plain ? *plain : Atlas::Entry();
}

Atlas::Entry AtlasPainter::LetterEntry(Glyph glyph, double size, double outlineShare, double shift) {
    constexpr double kLargestAtOnce = 32;  // pixels
    // Size and shift are left out of the kin, so that a letter painted at one size can stand in
    // for another until the easel is done.
    const uint64_t kin = PictureKey(Kind::Letter, glyph.code, glyph.face, outlineShare);
    const PictureName name{PictureKey(kin, size, shift), kin, size};
    const auto paint = [=] { return PaintLetter(glyph, size, outlineShare * size, shift); };
    if (const Atlas::Entry* known = atlas.Find(name.key)) return *known;
    if (pace == Pace::Whole) return Get(name, paint);

    const Atlas::Entry* other = atlas.FindKin(kin);
    if (!other && size <= kLargestAtOnce && HasTimeToPaint()) return Get(name, paint);
    easel.Order(name, size * size, paint);
    return other ? *other : Atlas::Entry();
}

Atlas::Entry AtlasPainter::Use(const Atlas::Entry& entry) {
    if (entry.page != page && entry.area.width > 0) {
        Flush();
        page = entry.page;
    }
    return entry;
}

PixelRect AtlasPainter::SpriteArea(const Sprite& sprite, Rect to) {
    const int width = PaintedSize(std::abs(to.width) * std::hypot(place.a, place.b), sprite.Size().x);
    const int height = PaintedSize(std::abs(to.height) * std::hypot(place.c, place.d), sprite.Size().y);
    return Use(SpriteEntry(sprite, width, height)).area;
}

void AtlasPainter::Picture(const Sprite& sprite, Rect to, Color color) { PicturePart(sprite, to, 1, false, color); }

void AtlasPainter::PicturePart(const Sprite& sprite, Rect to, double share, bool clockwise, Color color) {
    if (!sprite || !(share > 0) || color.a == 0 || !Sees(to)) return;
    const PixelRect area = SpriteArea(sprite, to);
    if (area.width == 0) return;
    color = Paint(color);
    if (clockwise && share < 1) return AddSector(to, area, share, color);
    share = std::min(share, 1.0);
    // Picture and target are cut alike, so nothing is squeezed: a share of 0.25 shows the left 20
    // of 80 atlas pixels.
    Rect from = RectOf(area);
    from.width *= share;
    AddQuad(ToSurface(), {to.x, to.y + to.height, to.width * share, -to.height}, from, color, color);
}

void AtlasPainter::Pixels(const Texture& texture, Rect to) {
    if (!Sees(to)) return;
    const uint64_t key = PictureKey(Kind::Texture, texture.id);
    // The blank bitmap only reserves room in the atlas; Refresh brings the content, so it has to
    // come after Get.
    const PixelRect area = Use(Get({key}, [&] { return Bitmap(texture.width, texture.height); })).area;
    atlas.Refresh(key, texture);
    const Rect from = RectOf(area).Grown(-0.499);  // its border in the atlas stays clear
    AddQuad(ToSurface(), {to.x, to.y + to.height, to.width, -to.height}, from, Paint({}), Paint({}));
}

void AtlasPainter::AddSector(Rect to, PixelRect from, double share, Color color) {
    const auto vertex = [&](Vec2 p) {
        return VertexAt(ToSurface()(to.Center() + Vec2{p.x * to.width, p.y * to.height}),
                        RectOf(from).Center() + Vec2{p.x * from.width, -p.y * from.height}, color);
    };
    // Dividing by twice the longer component moves the point onto the border of a square of side
    // 1, so a diagonal heading ends exactly in a corner.
    const auto onRim = [&](double degrees) {
        const Vec2 way = Heading(90 - degrees);
        return vertex(way / (2 * std::max(std::abs(way.x), std::abs(way.y))));
    };
    // Steps of 45 degrees put a point on each corner that is passed. A share of 0.3 is 108 degrees
    // and gives three triangles: 0 to 45, 45 to 90 and 90 to 108.
    for (double start = 0; start < 360 * share; start += 45)
        triangles.insert(triangles.end(), {vertex({}), onRim(start), onRim(std::min(start + 45, 360 * share))});
}

void AtlasPainter::Panel(const PanelStyle& style, Rect to, Color color) {
    constexpr double kTallestPainted = 200;  // canvas units; a gradient can be stretched unseen
    const bool clear = (style.top.a | style.bottom.a | style.border.a | style.shadow.a) == 0;
    if (clear || color.a == 0 || to.width <= 0 || to.height <= 0 || !Sees(to.Grown(style.shadowSize))) return;
    const Grid grid = GridAt({to.x, to.y + to.height});
    const int width = std::max(1, int(std::lround(to.width * grid.scale)));
    const int height = std::max(1, int(std::lround(to.height * grid.scale)));
    const int edge = Art::PanelEdge(style, grid.scale, height), margin = Art::PanelMargin(style, grid.scale);
    // Two edges and 2 pixels to stretch are enough. With an edge of 10, panels 300 and 500 wide
    // but equally high share one picture 22 wide, because the key holds the painted size. More
    // rows are kept for the gradient.
    const int wide = std::min(width, 2 * edge + 2);
    const int high = std::min(height, std::max(2 * edge + 2, int(kTallestPainted * grid.scale)));
    const auto paint = [&] { return Art::WithLook(Art::OfPanel(style, wide, high, grid.scale), look); };
    const PixelRect area = Use(Get({PictureKey(Kind::Panel, KeyOf(style), wide, high, grid.scale, look)}, paint)).area;
    if (area.width == 0) return;

    const Slices x(width, wide, edge, margin, area.x), y(height, high, edge, margin, area.y);
    color = Paint(color);
    for (int j = 0; j < y.pieces; j++)
        for (int i = 0; i < x.pieces; i++)
            AddQuad(grid.toScreen, {x.to[i], y.to[j], x.to[i + 1] - x.to[i], y.to[j + 1] - y.to[j]},
                    {x.from[i], y.from[j], x.from[i + 1] - x.from[i], y.from[j + 1] - y.from[j]}, color, color);
}

void AtlasPainter::Fill(Rect area, Color color) {
    static const Sprite white("white");
    if (color.a == 0 || !Sees(area)) return;
    // An empty area asks for the least size, 8 pixels, which SpriteEntry paints at once even in a
    // Quick frame.
    const Rect from = RectOf(SpriteArea(white, {}));
    AddQuad(ToSurface(), area, from, Paint(color), Paint(color));
}

// A round panel in the units of the canvas, whatever units the line is given in.
void AtlasPainter::Line(Vec2 from, Vec2 to, double width, Color color) {
    const PainterState before(*this);
    const Vec2 way = (place(to) - place(from)) / canvasScale, along = way.Unit() * canvasScale;
    width *= std::hypot(place.a, place.b) / canvasScale;
    // The x axis now runs along the line at the canvas scale, so GridAt paints it unmagnified. All
    // that depends on the old place has to be worked out by here.
    place = {along.x, along.y, -along.y, along.x, place(from)};
    Panel({.radius = width}, Rect{0, 0, way.Length(), 0}.Grown(width / 2), color);
}

void AtlasPainter::Disc(Vec2 center, double radius, Color color) {
    static const Sprite disc("disc");
    Picture(disc, Rect::Around(center, {2 * radius, 2 * radius}), color);
}

void AtlasPainter::Ribbon(std::span<const RibbonPoint> points) {
    static const Sprite band("band");
    const Rect from = RectOf(SpriteArea(band, {0, 0, 1, 0}));
    if (from.width == 0) return;
    const auto side = [&](size_t i, double way) {
        // The direction runs from the previous point to the next, so two quads that meet share
        // their corners and leave no gap at a bend. An end point replaces its own missing
        // neighbour.
        const Vec2 along = (points[std::min(i + 1, points.size() - 1)].at - points[i > 0 ? i - 1 : 0].at).Unit();
        const Vec2 at = points[i].at + Vec2{-along.y, along.x} * (way * points[i].width);
        return VertexAt(ToSurface()(at), from.Center() + Vec2{way * from.width, 0}, Paint(points[i].color));
    };
    for (size_t i = 1; i < points.size(); i++)
        AddQuad(side(i - 1, -0.5), side(i - 1, 0.5), side(i, 0.5), side(i, -0.5));
}

void AtlasPainter::Letters(std::string_view text, const TextStyle& style, Rect within, Color color) {
    if (text.empty() || color.a == 0 || tint.a == 0) return;
    const LaidText& laid = TextLayout::Lay(text, style, {within.width, within.height});
    const Vec2 corner{within.x + Offset(style.align, within.width - laid.size.x),
                      within.y + within.height - Offset(style.vertical, within.height - laid.size.y)};
    if (!Sees(Rect{corner.x, corner.y - laid.size.y, laid.size.x, laid.size.y}.Grown(style.size / 4))) return;

    const Grid grid = GridAt(corner);
    const auto eachLetter = [&](auto&& draw) {
        for (const LaidText::Line& line : laid.lines)
            for (const LaidText::Letter& letter : line.letters)
                draw(letter, Vec2{Offset(style.align, laid.size.x - line.width) + letter.x, line.base} * grid.scale);
    };
    const Color fade{255, 255, 255, color.a};
    const auto outline = [&](double drop) {
        eachLetter([&](const LaidText::Letter& letter, Vec2 pen) {
            const Color ink = style.outline * fade * fade;  // outlines overlap, so they fade faster
            if (!letter.glyph.emoji) AddLetter(grid, letter, pen, {style.outlineWidth, drop, ink, ink});
        });
    };
    // All outlines go before all faces, the dropped ones lowest, so that none covers a
    // neighbouring letter's face.
    if (style.outline.a > 0 && style.drop > 0) outline(style.drop);
    if (style.outline.a > 0) outline(0);
    eachLetter([&](const LaidText::Letter& letter, Vec2 pen) {
        // The style's colours count only while the caller's colour is white. A letter's own colour
        // wins over both, and emoji are only faded.
        const bool styled = !letter.glyph.emoji && !letter.color && color == fade;
        const Color top = letter.glyph.emoji ? fade
                          : letter.color     ? *letter.color * fade
                          : styled           ? style.color * fade
                                             : color;
        AddLetter(grid, letter, pen, {0, 0, top, styled && style.bottom.a ? style.bottom * fade : top});
    });
}

void AtlasPainter::AddLetter(const Grid& grid, const LaidText::Letter& letter, Vec2 pen, const LetterPass& pass) {
    constexpr double kSlant = 0.2, kFadeTop = 0.6;  // shares of the size
    const double size = letter.size * grid.scale;
    const double halves = std::round(pen.x * 2) / 2;  // a letter is painted for whole and for half pixels
    // On an exact grid 7.3 becomes 7.5, so the letter is painted with a shift of 0.5 and drawn at
    // 7; 7.8 becomes 8 without a shift.
    const double shift = grid.exact ? halves - std::floor(halves) : 0;
    const Atlas::Entry entry = Use(LetterEntry(letter.glyph, size, pass.outline, shift));
    if (entry.area.width == 0) return;
    pen.y += pass.drop * size;
    if (grid.exact) pen = {std::floor(halves), std::round(pen.y)};

    // A letter painted at size 20 that stands in for 30 is drawn 1.5 times as large, with its
    // corner moved to match.
    const double zoom = entry.size > 0 ? size / entry.size : 1;  // of one that stands in
    const Rect to{entry.corner.x * zoom, entry.corner.y * zoom, entry.area.width * zoom, entry.area.height * zoom};
    const auto colorAt = [&](double y) {
        // Here y is 0 at the baseline and negative above it. At size 20 the baseline gets the
        // bottom colour, and 12 pixels above it the share of top reaches 1.
        const Color color = Mix(pass.bottom, pass.top, -y / (kFadeTop * size));
        return Paint(look == Look::Grey ? Greyed(color) : color);
    };
    // Above the baseline y is negative, so the slant moves a point 10 pixels up to the right by 2.
    AddQuad(grid.toScreen * Transform{1, 0, letter.italic ? -kSlant : 0, 1, pen}, to, RectOf(entry.area), colorAt(to.y),
            colorAt(to.y + to.height));
}
