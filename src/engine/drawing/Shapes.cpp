/*
 * Describes shapes as functions of a point: a signed distance to the edge, a strength between 0
 * and 1, or both. Shapes::Find returns an entry of the constant table `kShapes`, and its user
 * calls the functions for single points. They keep no state, so the result depends on the point
 * and the options alone. Box, Line and Polygon measure in coordinates stretched by the aspect,
 * which keeps line widths and corners even on oblong pictures.
 */
#include "engine/drawing/Shapes.h"

#include <algorithm>

namespace {

using Options = const ShapeOptions&;
using Shapes::SmoothStep;

constexpr double kRadius = 0.49;  // leaves room for the soft edge

double Reach(Vec2 p) { return std::sqrt(p.x * p.x + p.y * p.y); }
double Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
double Degrees(Vec2 p) { return std::atan2(p.y, p.x) / kDegrees; }
Vec2 Even(Vec2 p, Options o) { return {p.x * o.aspect.x, p.y * o.aspect.y}; }

double SegmentDistance(Vec2 p, Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    // The clamp keeps the nearest point between both ends. The tiny divisor lets a segment of no
    // length count as a point.
    return Reach(p - from - way * std::clamp(Dot(p - from, way) / std::max(Dot(way, way), 1e-12), 0.0, 1.0));
}

double Disc(Vec2 p, Options) { return Reach(p) - kRadius; }
// The outer edge lies at kRadius and the band goes inward: at width 0.08 a reach of 0.45 is the
// middle, with distance -0.04.
double Ring(Vec2 p, Options o) { return std::abs(Reach(p) - kRadius + o.width / 2) - o.width / 2; }
double Box(Vec2 p, Options o) { return Shapes::BoxDistance(Even(p, o), o.aspect * 0.5, o.round); }

double Line(Vec2 p, Options o) {
    // A path with fewer than two points leaves this at 1, which is outside unless the width is
    // huge.
    double nearest = 1;
    for (size_t i = 1; i < o.path.size(); i++)
        nearest = std::min(nearest, SegmentDistance(Even(p, o), Even(o.path[i - 1], o), Even(o.path[i], o)));
    return nearest - o.width / 2;
}

double Polygon(Vec2 p, Options o) {
    double nearest = 1;
    bool inside = false;
    for (size_t i = 0; i < o.path.size(); i++) {
        const Vec2 a = o.path[i], b = o.path[(i + 1) % o.path.size()];
        nearest = std::min(nearest, SegmentDistance(Even(p, o), Even(a, o), Even(b, o)));
        // Flips for each edge that crosses the point's height to its right; an odd count means
        // inside. A level edge fails the first test, so nothing is divided by zero. Stretching
        // does not change sides, so plain coordinates do.
        inside ^= (a.y > p.y) != (b.y > p.y) && p.x < a.x + (b.x - a.x) * (p.y - a.y) / (b.y - a.y);
    }
    return (inside ? -nearest : nearest) - o.round;
}

double Star(Vec2 p, Options o) {
    const double sector = 360.0 / o.points, radius = kRadius - o.round;
    // Folds all points of the star onto half a sector with the tip at angle 0. With 5 points a
    // sector has 72 degrees, so 126 degrees becomes 36, the direction of a notch.
    const Vec2 folded = Heading(std::abs(std::remainder(Degrees(p) - 90, sector))) * Reach(p);
    const Vec2 tip{radius, 0}, notch = Heading(sector / 2) * (radius * o.inner);
    // The sign of a cross product tells on which side of the line from tip to notch the point
    // lies; the centre counts as inside.
    const bool inside = (notch.x - tip.x) * folded.y > notch.y * (folded.x - tip.x);
    return SegmentDistance(folded, tip, notch) * (inside ? -1 : 1) - o.round;
}

// A crescent on the right that is swung clockwise: thick and bright at its head, thin and faint at its tail.
double SlashShare(Vec2 p, Options o) { return std::clamp(0.5 - Degrees(p) / o.arc, 0.0, 1.0); }
// Zero at both ends of the arc. The power moves the widest place, 2.5 times `width`, to a share of
// about 0.68, nearer the head.
double SlashWidth(Vec2 p, Options o) {
    return 2.5 * o.width * std::sin(180 * kDegrees * std::pow(SlashShare(p, o), 1.8));
}
double Slash(Vec2 p, Options o) {
    const double width = SlashWidth(p, o);
    // Where the crescent has no width the point counts as far outside, or a hairline would remain.
    return width < 1e-4 ? 1 : std::abs(Reach(p) - kRadius + width / 2) - width / 2;
}
// Fades toward the tail and from the outer edge inward; at the inner edge about 0.08 is left.
double SlashStrength(Vec2 p, Options o) {
    return SmoothStep(0, 0.5, SlashShare(p, o)) *
           SmoothStep(1.15, 0.3, (kRadius - Reach(p)) / (SlashWidth(p, o) + 1e-4));
}

// With `hard` 0.4 it is full up to a reach of 0.2 and gone at 0.5.
double Glow(Vec2 p, Options o) { return std::pow(SmoothStep(0.5, o.hard / 2, Reach(p)), 1.5); }
// Rises from the inside to 0.47 and drops to nothing at 0.5; at width 0.08 the rise begins at
// 0.26.
double Halo(Vec2 p, Options o) {
    return SmoothStep(0.5 - 3 * o.width, 0.47, Reach(p)) * SmoothStep(0.5, 0.47, Reach(p));
}
double Band(Vec2 p, Options o) { return SmoothStep(0.5, o.hard / 2, std::abs(p.x)); }
// With 5 points the cosine peaks ten times around the centre.
double Rays(Vec2 p, Options o) {
    return SmoothStep(-0.3, 0.7, std::cos(Degrees(p) * kDegrees * 2 * o.points)) * SmoothStep(0.5, 0.05, Reach(p));
}

constexpr Shape kShapes[] = {
    {"fill", nullptr, nullptr, true}, {"disc", Disc, nullptr},
    {"ring", Ring, nullptr},          {"box", Box, nullptr},
    {"line", Line, nullptr},          {"polygon", Polygon, nullptr},
    {"star", Star, nullptr},          {"slash", Slash, SlashStrength},
    {"glow", nullptr, Glow},          {"halo", nullptr, Halo},
    {"band", nullptr, Band, true},    {"rays", nullptr, Rays},
};

}  // namespace

const Shape* Shapes::Find(std::string_view name) {
    const Shape* found = std::ranges::find(kShapes, name, &Shape::name);
    return found == std::end(kShapes) ? nullptr : found;
}

// The radius cannot exceed the shorter half side. Beyond both straight sides the distance runs
// from the centre of the corner's circle, elsewhere from the nearer side: for half sides 0.5 and
// radius 0.1, (0.5, 0) gives 0.1 - 0.1 = 0, the edge.
double Shapes::BoxDistance(Vec2 at, Vec2 half, double radius) {
    radius = std::min({radius, half.x, half.y});
    const Vec2 beyond{std::abs(at.x) - half.x + radius, std::abs(at.y) - half.y + radius};
    return (beyond.x > 0 && beyond.y > 0 ? Reach(beyond) : std::max(beyond.x, beyond.y)) - radius;
}

// `from` may be the larger one, and the curve then falls: (0.5, 0.2, 0.35) gives 0.5. When both
// are equal it is a hard step, 1 below and 0 from there on.
double Shapes::SmoothStep(double from, double to, double value) {
    const double share = from == to ? value < from : std::clamp((value - from) / (to - from), 0.0, 1.0);
    return share * share * (3 - 2 * share);
}
