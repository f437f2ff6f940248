// The shapes that sprites are drawn from. Each fills the square from -0.5 to 0.5, y up.
#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"

struct ShapeOptions {
    double width = 0.08;  // of rings and lines
    double round = 0;     // of corners
    double hard = 0;      // the share of a glow or band that does not fade
    double inner = 0.5;   // of a star: how far out its notches lie
    double arc = 170;     // degrees of a slash
    int points = 5;       // of a star and of rays
    std::vector<Vec2> path;
    Vec2 aspect{1, 1};  // of the picture, the shorter side 1: corners and lines are not stretched with it
};

struct Shape {
    std::string_view name;
    double (*distance)(Vec2 at, const ShapeOptions& options);  // to its edge, negative inside; null: it has none
    double (*strength)(Vec2 at, const ShapeOptions& options);  // 0 to 1; null: even
    bool endless = false;                                      // it goes on beyond its square
};

namespace Shapes {
const Shape* Find(std::string_view name);
double BoxDistance(Vec2 at, Vec2 half, double radius);
double SmoothStep(double from, double to, double value);  // 0 at `from`, 1 at `to`
}  // namespace Shapes
