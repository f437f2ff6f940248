// A slightly bent way between two points.
#pragma once

#include <array>

#include "engine/Geometry.h"

namespace BezierMove {
// Two cubic segments from `start`, each as its end point and then its two control points.
std::array<Vec3, 6> GetPath(Vec2 start, Vec2 end);
}  // namespace BezierMove
