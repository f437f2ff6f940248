// Points, colours and the plane transform that places a node.
#pragma once

#include <cmath>
#include <cstdint>
#include <string_view>

inline constexpr double kDegrees = 3.14159265358979323846 / 180;  // in radians

inline constexpr int kX = 0, kY = 1;  // the axes

struct Vec2 {
    double x = 0, y = 0;

    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2 operator*(double f) const { return {x * f, y * f}; }
    Vec2 operator/(double f) const { return {x / f, y / f}; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    bool operator==(const Vec2&) const = default;
    double& operator[](int axis) { return axis == kX ? x : y; }
    double operator[](int axis) const { return axis == kX ? x : y; }
    double Length() const { return std::sqrt(x * x + y * y); }  // hypot is slow, and not the same everywhere
    Vec2 Unit() const { return Length() > 0 ? *this / Length() : Vec2(); }
};

inline Vec2 Heading(double degrees) { return {std::cos(degrees * kDegrees), std::sin(degrees * kDegrees)}; }

// A place in space. Play is in x and y; z is carried along and orders some objects.
struct Vec3 {
    double x = 0, y = 0, z = 0;

    Vec3() = default;
    constexpr Vec3(double x, double y, double z = 0) : x(x), y(y), z(z) {}
    Vec3(Vec2 flat, double z = 0) : x(flat.x), y(flat.y), z(z) {}
    operator Vec2() const { return {x, y}; }
    Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec3 operator*(double f) const { return {x * f, y * f, z * f}; }
    Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    bool operator==(const Vec3&) const = default;
};

inline double Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }  // in x and y

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;  // x and y: the lower left corner

    static Rect Around(Vec2 center, Vec2 size) {
        return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
    }
    static Rect Pivoted(Vec2 size, Vec2 pivot) { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }
    Rect Grown(double by) const { return {x - by, y - by, width + 2 * by, height + 2 * by}; }
    bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    bool operator==(const Rect&) const = default;
};

struct Insets {
    double left = 0, right = 0, top = 0, bottom = 0;

    double Low(int axis) const { return axis == kX ? left : bottom; }
    double High(int axis) const { return axis == kX ? right : top; }
    double Sum(int axis) const { return Low(axis) + High(axis); }
};
void Parse(std::string_view text, Insets& insets);  // "20", "20 10" (sides, ends) or "left right top bottom"

// A point of any rectangle, as shares of its width and height from the lower left corner.
struct Spot : Vec2 {};
void Parse(std::string_view text, Spot& spot);  // "center", "left", "top-right", … or "0.3 1"

// Plane affine transform: turn, scale, mirror, move.
struct Transform {
    double a = 1, b = 0, c = 0, d = 1;  // columns (a, b) and (c, d)
    Vec2 at;

    static Transform Place(Vec2 at, double turn, double scaleX, double scaleY);
    Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + at.x, b * p.x + d * p.y + at.y}; }
    Transform operator*(const Transform& inner) const {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b, a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, (*this)(inner.at)};
    }
    Transform Inverse() const;  // of a flat transform: the identity
};

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    Color WithAlpha(double alpha) const;  // 0 to 1
    Color operator*(Color o) const;       // tint
    bool operator==(const Color&) const = default;
};
Color Mix(Color from, Color to, double share);
void Parse(std::string_view text, Color& color);  // "#ff5040", "#ff504080" or the theme's "$gold"
void Parse(std::string_view text, Vec2& value);   // "620 360"; one number stands for both
void Parse(std::string_view text, Vec3& value);   // "1 2" or "1 2 3"
