// What the painter's triangles end up on: the window's renderer, or pixels in memory. All pictures lie on the few pages
// of an atlas, so that a frame needs few calls. Places are in pixels, y down; colours are multiplied by their alpha.
#pragma once

#include <span>
#include <vector>

#include "engine/base/Geometry.h"

struct PixelRect {
    int x = 0, y = 0, width = 0, height = 0;
    bool operator==(const PixelRect&) const = default;
};

struct Vertex {
    float x, y;
    Color color;  // with alpha 0 its light is added to what lies below
    float u, v;   // as shares of a page
};

class Surface {
public:
    static constexpr int kPageSize = 2048;
    virtual ~Surface() = default;

    virtual void Begin(int width, int height, Color background) = 0;
    virtual void Store(int page, PixelRect inAtlas, const Color* pixels) = 0;
    virtual void Draw(int page, std::span<const Vertex> triangles, PixelRect clip) = 0;
    virtual std::vector<Color> Read() = 0;  // what was drawn since Begin
};

// For shots without a display. SDL's own software renderer takes the nearest pixel of a picture and rounds corners to
// whole pixels, so its shots would not show what a player sees.
class SoftwareSurface : public Surface {
public:
    void Begin(int width, int height, Color background) override;
    void Store(int page, PixelRect inAtlas, const Color* pixels) override;
    void Draw(int page, std::span<const Vertex> triangles, PixelRect clip) override;
    std::vector<Color> Read() override { return screen; }

private:
    void DrawTriangle(const std::vector<Color>& atlas, Vertex a, Vertex b, Vertex c, PixelRect clip);
    std::vector<std::vector<Color>> pages;
    std::vector<Color> screen;
    int stride = 0;
};
