#include "battle/field/Positions.h"

#include <algorithm>

#include "data/spec/FixedTables.h"
#include "engine/world/Camera.h"

static double TurnFromUp(double across, double up) {
    const double degrees = std::atan2(up, across) / kDegrees - 90;
    return degrees < 0 ? degrees + 360 : degrees;
}

Vec3 Utils::EndPosCheck(Vec3 endPos) {
    const Vec2 inside{std::clamp(endPos.x, -MAP_SIZE.x, MAP_SIZE.x), std::clamp(endPos.y, -MAP_SIZE.y, MAP_SIZE.y)};
    return inside == Vec2(endPos) ? endPos : Vec3(inside);
}

double Utils::GetZangleFromTwoPosition(Vec3 from, Vec3 to) { return TurnFromUp(to.x - from.x, to.y - from.y); }

Vec2 Utils::Rotate2D(Vec2 v, double radians) {
    const double cos = std::cos(radians), sin = std::sin(radians);
    return {v.x * cos - v.y * sin, v.x * sin + v.y * cos};
}
