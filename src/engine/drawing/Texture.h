// Pixels that come from outside the game's art: a downloaded picture, the frames of a video.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Geometry.h"

class Painter;

class Texture {
public:
    static constexpr int kLargest = 2046;  // of a side

    Texture(int width, int height);  // clear; throws when a side is empty or too long
    Texture(const Texture&) = delete;

    Vec2 Size() const { return {double(width), double(height)}; }
    // Row 0 is the top one, and the colours are multiplied by their alpha.
    const std::vector<Color>& Pixels() const { return pixels; }
    Color* Rewrite();                            // the next drawing shows what is written there
    int64_t Version() const { return version; }  // counts the rewritings
    void Draw(Painter& painter, Rect to) const;  // a painter that only measures passes over it

    const int width, height;
    const int64_t id;  // no other texture ever has it

private:
    std::vector<Color> pixels;
    int64_t version = 0;
};
