/*
 * Rasterizes textured triangles into an array of pixels. Begin sets up the screen, Store copies
 * pictures into atlas pages, and Draw blends triangles over the screen in the order given. Begin
 * leaves the pages alone, so stored pictures last from frame to frame. A page must be stored
 * before it is drawn from, and the clip must lie within the screen, because pixels are written
 * without a check.
 */
#include <algorithm>

#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Surface.h"

namespace {

Ink Raw(Color color) { return Ink{float(color.r), float(color.g), float(color.b), float(color.a)} * (1 / 255.f); }

// What is known at a point of a triangle.
struct Point {
    double x, u, v;
    Ink ink;

    explicit Point(const Vertex& at) : x(at.x), u(at.u), v(at.v), ink(Raw(at.color)) {}
    // Mixes all that varies along a line, including the place x. There is no y, since both points
    // lie on the same row.
    Point Toward(const Point& to, double share) const {
        Point mixed = *this;
        mixed.x += (to.x - x) * share;
        mixed.u += (to.u - u) * share;
        mixed.v += (to.v - v) * share;
        mixed.ink = ink.Toward(to.ink, float(share));
        return mixed;
    }
};

// The edge must not be level, or this divides by zero. DrawTriangle asks just for rows whose
// middle lies between both ends.
Point OnEdge(const Vertex& from, const Vertex& to, double y) {
    return Point(from).Toward(Point(to), (y - from.y) / (double(to.y) - from.y));
}

// The first pixel whose middle lies at or beyond `edge`: two triangles that share an edge never share a pixel.
int FirstPixel(double edge, int least, int most) { return int(std::ceil(std::clamp<double>(edge - 0.5, least, most))); }

Ink Sample(const std::vector<Color>& atlas, double u, double v) {
    // Pixels have their middle at a half: 10.5 pixels into the page gives x = 10 and no share of
    // the right neighbour, so column 10 is met exactly. The place must be at least half a pixel
    // from the page's left and top, or the index would be wrong.
    const double x = u * Surface::kPageSize - 0.5, y = v * Surface::kPageSize - 0.5;
    const Color* at = &atlas[size_t(y) * Surface::kPageSize + size_t(x)];
    const auto along = [right = float(x - int(x))](const Color* row) { return Raw(row[0]).Toward(Raw(row[1]), right); };
    return along(at).Toward(along(at + Surface::kPageSize), float(y - int(y)));
}

}  // namespace

void SoftwareSurface::Begin(int width, int height, Color background) {
    stride = width;
    screen.assign(size_t(width) * size_t(height), background);
}

void SoftwareSurface::Store(int page, PixelRect inAtlas, const Color* pixels) {
    pages.resize(std::max(pages.size(), size_t(page) + 1));
    std::vector<Color>& atlas = pages[size_t(page)];
    atlas.reserve(size_t(kPageSize + 1) * kPageSize);  // costs no memory until it is used
    // A page grows down to the lowest row in use plus one more, which Sample reads as the
    // neighbour below.
    atlas.resize(std::max(atlas.size(), size_t(inAtlas.y + inAtlas.height + 1) * kPageSize));
    for (int y = 0; y < inAtlas.height; y++)
        std::copy_n(pixels + y * inAtlas.width, inAtlas.width, &atlas[size_t((inAtlas.y + y) * kPageSize + inAtlas.x)]);
}

void SoftwareSurface::Draw(int page, std::span<const Vertex> triangles, PixelRect clip) {
    // One or two vertices left over at the end are ignored.
    for (size_t i = 0; i + 2 < triangles.size(); i += 3)
        DrawTriangle(pages.at(size_t(page)), triangles[i], triangles[i + 1], triangles[i + 2], clip);
}

void SoftwareSurface::DrawTriangle(const std::vector<Color>& atlas, Vertex a, Vertex b, Vertex c, PixelRect clip) {
    // Three swaps sort the corners by height, so that a is the top one and c the lowest.
    if (a.y > b.y) std::swap(a, b);
    if (b.y > c.y) std::swap(b, c);
    if (a.y > b.y) std::swap(a, b);
    const int right = clip.x + clip.width, bottom = clip.y + clip.height;
    for (int y = FirstPixel(a.y, clip.y, bottom), end = FirstPixel(c.y, clip.y, bottom); y < end; y++) {
        // One side of the row is always on the long edge a-c, the other on a-b above the middle
        // corner and on b-c from there down. Which is left depends on the triangle, hence the
        // swap.
        Point from = OnEdge(a, c, y + 0.5), to = y + 0.5 < b.y ? OnEdge(a, b, y + 0.5) : OnEdge(b, c, y + 0.5);
        if (from.x > to.x) std::swap(from, to);
        for (int x = FirstPixel(from.x, clip.x, right), last = FirstPixel(to.x, clip.x, right); x < last; x++) {
            // A row without width has no pixels, so this never divides by zero.
            const Point at = from.Toward(to, (x + 0.5 - from.x) / (to.x - from.x));
            Color& pixel = screen[size_t(y * stride + x)];
            // Colours are already multiplied by their alpha, so the product of sample and vertex
            // colour can be laid over the pixel directly.
            pixel = (Sample(atlas, at.u, at.v) * at.ink).Over(Raw(pixel)).Bytes();
        }
    }
}
