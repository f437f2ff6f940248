// Pictures in memory, as they are made before they go into the painter's atlas.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"

// Light and cover of a pixel, 0 to 1. The colours are already multiplied by the cover, so that they mix by plain sums.
struct Ink {
    float r = 0, g = 0, b = 0, a = 0;

    static Ink Of(Color color) { return Ink{color.r / 255.f, color.g / 255.f, color.b / 255.f, 1} * (color.a / 255.f); }
    static Ink White(float cover) { return {cover, cover, cover, cover}; }
    Ink operator+(Ink o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    Ink operator*(Ink o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Ink operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
    Ink Over(Ink below) const { return *this + below * (1 - a); }
    Ink Toward(Ink to, float share) const { return *this * (1 - share) + to * share; }
    Color Bytes() const {
        const auto byte = [](float value) { return uint8_t(value < 0 ? 0 : value > 1 ? 255 : value * 255 + 0.5f); };
        return {byte(r), byte(g), byte(b), byte(a)};
    }
    float Brightness() const { return 0.3f * r + 0.59f * g + 0.11f * b; }
};

// Row 0 is the top one.
class Bitmap {
public:
    Bitmap() = default;
    Bitmap(int width, int height) : width(width), height(height), pixels(size_t(width) * size_t(height)) {}
    static Bitmap FromPng(const std::string& file);  // an unreadable one throws

    Ink& At(int x, int y) { return pixels[size_t(y * width + x)]; }
    Ink At(int x, int y) const { return pixels[size_t(y * width + x)]; }
    Ink Sample(double x, double y) const;  // between pixels; clear outside

    Bitmap Window(int left, int top, int newWidth, int newHeight) const;  // may reach beyond the edges
    Bitmap Trimmed() const;                                               // without its clear margins
    Bitmap Resized(int newWidth, int newHeight) const;
    Bitmap Spread(double by) const;  // its shape in white, grown by so many pixels

    int width = 0, height = 0;
    std::vector<Ink> pixels;
};

// Four bytes a pixel: red, green, blue, alpha. False: the reason is logged.
bool WritePng(const std::string& file, const std::vector<Color>& pixels, int width, int height);
