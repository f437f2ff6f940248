/*
 * Paints a sprite from the text of its row, or from a PNG when there is one. ReadLayers splits the
 * text into layers, and SpriteArt paints them in order, each into a patch that Add blends into the
 * picture. Shapes get their pixels from Cover; frames, letters, emoji and other sprites are first
 * painted by Source at the size they will have, then sampled. Both ways meet in Painted, which
 * bounds the patch and sends each pixel through Colouring. A sprite used as a source starts a new
 * SpriteArt one level deeper.
 */
#include <algorithm>
#include <optional>

#include "engine/base/Fields.h"
#include "engine/drawing/Art.h"
#include "engine/drawing/Fonts.h"
#include "engine/drawing/Shapes.h"
#include "engine/io/Storage.h"

namespace {

// One layer as the text describes it. It extends ShapeOptions so that it can be handed to the
// functions of a shape as it is.
struct Layer : ShapeOptions {
    std::string source;
    // `at` counts in parts of the sprite's size from its middle, y up: 0.25 in a sprite 40 units
    // wide is 10 units to the right.
    Vec2 at, scale{1, 1};
    double turn = 0;
    bool flip = false, cut = false, inside = false;
    Color tint;
    std::optional<Color> to, dye;
    double hue = 0, saturation = 1, light = 0;
    // A part of the picture's shorter side, see OutlineWidth.
    double outline = 0;
    Color edge{21, 12, 34};
};

// Spaces already separate the options, so a value writes ':' for a space and ';' for '|'. Thus
// "0.1:0.2" is parsed as "0.1 0.2".
template <class T>
void ParseOption(std::string_view text, T& value) {
    std::string spaced(text);
    std::ranges::replace(spaced, ':', ' ');
    std::ranges::replace(spaced, ';', '|');
    ParseValue(spaced, value);
}

void ReadOption(Layer& layer, std::string_view option) {
    const size_t equals = option.find('=');
    const std::string_view name = option.substr(0, equals);
    // An option without '=' is a switch: "flip" reads as "flip=true".
    const std::string_view text = equals == option.npos ? "true" : option.substr(equals + 1);
    // Tells whether the name matched, not whether a value changed, so the chain below stops at the
    // first match and reaches the throw only for an unknown name.
    const auto read = [&](std::string_view known, auto& value) {
        if (name == known) Within(name, [&] { ParseOption(text, value); });
        return name == known;
    };
    if (read("at", layer.at) || read("scale", layer.scale) || read("turn", layer.turn) || read("flip", layer.flip) ||
        read("cut", layer.cut) || read("inside", layer.inside) || read("tint", layer.tint) || read("to", layer.to) ||
        read("dye", layer.dye) || read("hue", layer.hue) || read("saturation", layer.saturation) ||
        read("light", layer.light) || read("outline", layer.outline) || read("edge", layer.edge) ||
        read("width", layer.width) || read("round", layer.round) || read("hard", layer.hard) ||
        read("inner", layer.inner) || read("arc", layer.arc) || read("points", layer.points) ||
        read("path", layer.path))
        return;
    throw std::invalid_argument("no option is named '" + std::string(name) + "'");
}

// A "+" begins a new layer, the first word after it is the source and the others are options:
// "text:A flip + panel:b" gives two layers, the first one flipped. Empty words from doubled spaces
// change nothing.
std::vector<Layer> ReadLayers(std::string_view picture) {
    std::vector<Layer> layers(1);
    for (const std::string_view word : Split(picture, ' ')) {
        if (word == "+") layers.emplace_back();
        else if (layers.back().source.empty()) layers.back().source = word;
        else if (!word.empty()) ReadOption(layers.back(), word);
    }
    return layers;
}

// The part of a picture that a layer has painted.
struct Patch {
    // In pixels of the whole picture. Painted keeps the patch within it, so Add can write without
    // checking bounds.
    int left, top;
    Bitmap bitmap;
};

// How far from the middle of its square a shape can lie.
double ReachOf(const Shape& shape, const Layer& layer) {
    constexpr double kEverywhere = 1e6;
    // Painted clamps this to the picture, so an endless shape is asked for every pixel.
    if (shape.endless) return kEverywhere;
    double reach = 0.5 * std::max(1.0, layer.inner);
    // Points may lie outside the square: one at 0.7 with a width of 0.2 and a round of 0.05
    // reaches to 0.85.
    for (const Vec2 p : layer.path)
        reach = std::max(reach, std::max(std::abs(p.x), std::abs(p.y)) + layer.width / 2 + layer.round);
    return reach;
}

// How much of each pixel a shape covers, asked along a row of pixels.
class Cover {
public:
    Cover(const Shape& shape, const Layer& layer, const Transform& back)
        : shape(shape),
          layer(layer),
          back(back),
          pixel((std::abs(back.a) + std::abs(back.b) + std::abs(back.c) + std::abs(back.d)) *
                std::max(layer.aspect.x, layer.aspect.y)) {}

    float At(Vec2 p, bool beginsRow) {
        // The count holds along one row only. Pixels must therefore be asked from left to right
        // without gaps, as Painted does.
        if (beginsRow) alike = 0;
        const float cover = shape.distance ? WithinEdge(p) : 1;
        // The strength is asked only where the shape covers something.
        return cover > 0 && shape.strength ? cover * float(shape.strength(p, layer)) : cover;
    }

private:
    // Distances are turned into pixels by their slope, so that edges are one pixel soft however the shape is stretched.
    float WithinEdge(Vec2 p) {
        if (alike-- > 0) return inside;
        const double distance = shape.distance(p, layer);
        // Further from the edge than one step can lead, the pixel is wholly in or out. At 5.5
        // steps the next 4 pixels can be skipped too, as the last of them is still at least 1.5
        // steps away.
        if (std::abs(distance) > pixel) {
            // The distance of a shape that fades is only a guess, and promises nothing about the next pixels.
            alike = shape.strength ? 0 : int(std::abs(distance) / pixel) - 1;
            return inside = distance < 0;
        }
        constexpr double kNudge = 0.01;
        // The change of the distance over a hundredth of a pixel to the side and down. A distance
        // of 0.02 with a slope of 0.0005 is 0.02 * 0.01 / 0.0005 = 0.4 pixels, which covers 0.1.
        const Vec2 slope{shape.distance(p + Vec2{back.a, back.b} * kNudge, layer) - distance,
                         shape.distance(p + Vec2{back.c, back.d} * kNudge, layer) - distance};
        return float(std::clamp(0.5 - distance * kNudge / std::max(slope.Length(), 1e-12), 0.0, 1.0));
    }

    const Shape& shape;
    const Layer& layer;
    // A copy, since PaintShape passes a temporary; shape and layer are references and must outlive
    // this.
    const Transform back;
    const double pixel;  // the most that a step to the next pixel changes the distance
    int alike = 0;       // so many more pixels of this row lie on the same side of the edge
    bool inside = false;
};

// A layer's colour options, worked out once for all its pixels.
class Colouring {
public:
    explicit Colouring(const Layer& layer)
        : layer(layer),
          top(Ink::Of(layer.tint)),
          bottom(Ink::Of(layer.to.value_or(layer.tint))),
          dye(Ink::Of(layer.dye.value_or(Color()))),
          cosine(float(std::cos(layer.hue * kDegrees))),
          sine(float(std::sin(layer.hue * kDegrees) / 1.732)),
          recolours(layer.hue != 0 || layer.saturation != 1 || layer.dye || layer.light != 0) {}

    Ink Of(Ink ink, Vec2 p) const {
        // This also keeps Recoloured from dividing by an alpha of zero.
        if (ink.a <= 0) return {};
        // The square runs from 0.5 at its top to -0.5 at its bottom, so at p.y = 0.25 the tint is
        // a quarter of the way to `to`.
        return (recolours ? Recoloured(ink) : ink) * top.Toward(bottom, float(std::clamp(0.5 - p.y, 0.0, 1.0)));
    }

private:
    Ink Recoloured(Ink ink) const {
        // Taken before the hue is turned, so saturation and dye go by the brightness of the
        // source.
        const float grey = ink.Brightness();
        if (layer.hue != 0) {  // a turn about the grey axis
            // At 120 degrees the cosine is -0.5 and `sine` is 0.5, which moves red's value to
            // green, green's to blue and blue's to red.
            const float mean = (ink.r + ink.g + ink.b) / 3 * (1 - cosine);
            ink = {ink.r * cosine + mean + (ink.b - ink.g) * sine, ink.g * cosine + mean + (ink.r - ink.b) * sine,
                   ink.b * cosine + mean + (ink.g - ink.r) * sine, ink.a};
        }
        ink = Ink{grey, grey, grey, ink.a}.Toward(ink, float(layer.saturation));
        if (layer.dye) {  // middle tones take the colour; shadows and lights stay
            // Dividing by alpha gives the plain brightness. 0.6 becomes the dye itself, 0.3 lies
            // halfway from black to it and 0.9 halfway from it to white.
            const float tone = grey / ink.a / 0.6f;
            ink = (tone < 1 ? Ink{0, 0, 0, 1}.Toward(dye, tone) : dye.Toward(Ink::White(1), tone - 1)) * ink.a;
        }
        ink = ink.Toward(Ink::White(ink.a), float(layer.light));
        // The hue turn can push a channel out of range, and colours multiplied by alpha must not
        // exceed alpha.
        const auto held = [&](float value) { return std::clamp(value, 0.f, std::max(ink.a, 0.f)); };
        return {held(ink.r), held(ink.g), held(ink.b), ink.a};
    }

    const Layer& layer;
    const Ink top, bottom, dye;
    const float cosine, sine;
    const bool recolours;
};

// Measures all glyphs first, then paints them side by side into a square. Text longer than
// `height` makes the square larger, and Source shrinks it to the size asked for, so long text
// comes out smaller instead of cut off.
Bitmap Lettering(std::string_view text, double height) {
    const double size = height * 1.1;  // capitals are about seven tenths of the size
    std::vector<Glyph> glyphs;
    double length = 0;
    while (!text.empty()) length += glyphs.emplace_back(Fonts::Take(text, true, 0)).advance * size;
    Bitmap bitmap(int(std::ceil(std::max(length, height))), int(std::ceil(std::max(length, height))));
    // The line is centred, and its foot lies 0.357 of the size below the middle, half the height
    // of a capital.
    Vec2 pen{(bitmap.width - length) / 2, std::round(bitmap.height / 2.0 + size * 0.357)};
    for (const Glyph glyph : glyphs) {
        const GlyphPicture letter = Fonts::Paint(glyph, size, 0, 0);
        const Vec2 corner = pen + letter.corner;
        // The window has the size of the whole square with the letter already in its place, so the
        // two can be blended pixel by pixel.
        const Bitmap placed = letter.bitmap.Window(-int(corner.x), -int(corner.y), bitmap.width, bitmap.height);
        std::ranges::transform(placed.pixels, bitmap.pixels, bitmap.pixels.begin(), &Ink::Over);
        pen.x += glyph.advance * size;
    }
    return bitmap;
}

Bitmap Frame(std::string_view panel, int width, int height, double scale) {
    PanelStyle style = Theme::Panel(panel);
    // `style` is a copy, so the theme keeps its shadow. Without one the margin is a single pixel,
    // which the window cuts off again.
    style.shadow.a = 0;
    const int margin = Art::PanelMargin(style, scale);
    return Art::OfPanel(style, width, height, scale).Window(margin, margin, width, height);
}

class SpriteArt {
public:
    SpriteArt(const SpriteRow& row, int width, int height, int depth = 0)
        : row(row), width(width), height(height), depth(depth) {}

    Bitmap Paint() const {
        // A PNG takes precedence, and the row's text is then not even read.
        if (const std::string file = Files::Asset("sprites/" + row.name + ".png"); Files::Exists(file))
            return Bitmap::FromPng(file).Resized(width, height);
        Bitmap picture(width, height);
        Within(row.name, [&] {
            for (Layer& layer : ReadLayers(row.picture)) Add(picture, layer);
        });
        return picture;
    }

private:
    void Add(Bitmap& picture, Layer& layer) const {
        // Written as a negation so that NaN is refused too. A scale of 0 would leave Painted
        // without an inverse; mirroring is done by `flip`.
        if (!(layer.scale.x > 0 && layer.scale.y > 0)) throw std::invalid_argument("scale: must be above 0");
        Patch patch = PaintLayer(layer);
        if (layer.outline > 0) Outline(patch.bitmap, layer);
        for (int y = 0; y < patch.bitmap.height; y++)
            for (int x = 0; x < patch.bitmap.width; x++) {
                const Ink ink = patch.bitmap.At(x, y);
                Ink& below = picture.At(patch.left + x, patch.top + y);
                // A cut uses only the layer's alpha and removes that share of what is below. With
                // `inside`, ink and ground add up to the alpha that was there, so the layer never
                // paints beyond it.
                if (layer.cut) below = below * (1 - ink.a);
                else below = layer.inside ? ink * below.a + below * (1 - ink.a) : ink.Over(below);
            }
    }

    double OutlineWidth(const Layer& layer) const { return std::max(0.0, layer.outline) * std::min(width, height); }

    // The spread picture, multiplied by the edge colour, goes beneath the layer, so it shows
    // around it and through its translucent parts.
    void Outline(Bitmap& bitmap, const Layer& layer) const {
        const Bitmap grown = bitmap.Spread(OutlineWidth(layer));
        std::ranges::transform(bitmap.pixels, grown.pixels, bitmap.pixels.begin(),
                               [edge = Ink::Of(layer.edge)](Ink ink, Ink mask) { return ink.Over(mask * edge); });
    }

    // Calls paint(point, beginsRow) with the place of a pixel in the square that `place` puts on the picture: for all
    // that lie within `reach` of the square's middle, or that the layer's outline will need.
    template <class Paint>
    Patch Painted(const Layer& layer, const Transform& place, double reach, Paint&& paint) const {
        // Room for the outline to spread into, and a few pixels more for soft edges.
        const double margin = OutlineWidth(layer) + 3;
        // The box around the turned square: 100 pixels wide and turned by 45 degrees, a and c are
        // about 70.7, which with a reach of 0.5 gives 70.7 to each side.
        const Vec2 half{reach * (std::abs(place.a) + std::abs(place.c)) + margin,
                        reach * (std::abs(place.b) + std::abs(place.d)) + margin};
        // Clamped before it becomes an int, as an endless reach may not fit one. A layer wholly
        // outside the picture gets an empty patch.
        const auto held = [](double value, int length) { return int(std::clamp<double>(value, 0, length)); };
        const int left = held(place.at.x - half.x, width), top = held(place.at.y - half.y, height);
        Bitmap bitmap(held(place.at.x + half.x, width) - left, held(place.at.y + half.y, height) - top);

        const Transform back = place.Inverse();
        const Colouring colouring(layer);
        for (int y = 0; y < bitmap.height; y++)
            for (int x = 0; x < bitmap.width; x++) {
                const Vec2 p = back({left + x + 0.5, top + y + 0.5});
                bitmap.At(x, y) = colouring.Of(paint(p, x == 0), p);
            }
        return {left, top, std::move(bitmap)};
    }

    // From the layer's square to pixels. `extent` is what that square spans, in the sprite's units.
    Transform Place(const Layer& layer, Vec2 extent) const {
        // Rows count downwards while the sprite's y points up, hence the minus. 200 pixels for 40
        // units make 5 pixels per unit.
        const Transform toPixels{width / row.size.x, 0, 0, -height / row.size.y, {width / 2.0, height / 2.0}};
        return toPixels * Transform::Place({layer.at.x * row.size.x, layer.at.y * row.size.y}, layer.turn,
                                           extent.x * layer.scale.x * (layer.flip ? -1 : 1), extent.y * layer.scale.y);
    }

    Patch PaintLayer(Layer& layer) const {
        // Shapes come first, so a shape's name hides a sprite of the same name.
        if (const Shape* shape = Shapes::Find(layer.source)) return PaintShape(*shape, layer);
        const bool isFrame = layer.source.starts_with("panel:");
        Vec2 extent = Sprites::Exists(layer.source) ? Sprite(layer.source).Size() : Vec2{1, 1};
        // A frame fills the sprite; other sources keep their proportions. A 30 by 10 sprite within
        // 60 by 60 is enlarged by min(2, 6) = 2 to 60 by 20.
        extent = isFrame ? row.size : extent * std::min(row.size.x / extent.x, row.size.y / extent.y);
        // Glyphs reach their square's edge, so they make room for their outline.
        const Transform place = Place(layer, isFrame ? extent : extent * (1 - 2 * layer.outline));
        // The lengths of the square's sides in pixels, whatever its turn, so the source is painted
        // at its final size. Tiny layers still get one pixel.
        const Bitmap source = Source(layer.source, std::max(1, int(std::lround(std::hypot(place.a, place.b)))),
                                     std::max(1, int(std::lround(std::hypot(place.c, place.d)))));
        return Painted(layer, place, 0.5, [&](Vec2 p, bool) {
            return source.Sample((0.5 + p.x) * source.width, (0.5 - p.y) * source.height);
        });
    }

    Patch PaintShape(const Shape& shape, Layer& layer) const {
        const Vec2 spans{row.size.x * layer.scale.x, row.size.y * layer.scale.y};
        // Must be set before Cover is built, whose constructor reads it. Spans of 60 and 20 give 3
        // and 1.
        layer.aspect = spans / std::min(spans.x, spans.y);
        const Transform place = Place(layer, row.size);
        Cover cover(shape, layer, place.Inverse());
        return Painted(layer, place, ReachOf(shape, layer),
                       [&](Vec2 p, bool beginsRow) { return Ink::White(cover.At(p, beginsRow)); });
    }

    Bitmap Source(std::string_view name, int wide, int high) const {
        constexpr int kDeepest = 8;
        // The scale is that of the sprite, not of the layer, so borders keep their thickness when
        // the frame is scaled.
        if (name.starts_with("panel:")) return Frame(name.substr(6), wide, high, height / row.size.y);
        if (name.starts_with("text:")) return Lettering(name.substr(5), high).Resized(wide, high);
        // A byte with its top bit set is not ASCII, so the name is taken for an emoji.
        if (std::ranges::any_of(name, [](char c) { return c & 0x80; })) return Fonts::Emoji(name).Resized(wide, high);
        if (!Sprites::Exists(name))
            throw std::invalid_argument("'" + std::string(name) + "' is no glyph, shape or sprite");
        // Sprites may nest eight deep. A sprite that contains itself would otherwise recurse
        // without end.
        if (depth == kDeepest) throw std::invalid_argument("is made of itself");
        return SpriteArt(*Sprite(name).row, wide, high, depth + 1).Paint();
    }

    const SpriteRow& row;
    const int width, height, depth;
};

}  // namespace

Bitmap Art::OfSprite(const SpriteRow& row, int width, int height) {
    Bitmap bitmap;
    // Within is nested here, around the row and around each option, so that an error names all
    // three.
    Within("sprites.csv", [&] { bitmap = SpriteArt(row, width, height).Paint(); });
    return bitmap;
}
