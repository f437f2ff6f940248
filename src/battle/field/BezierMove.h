// A slightly bent way between two points.
#pragma once

#include <array>

#include "engine/scene/Tween.h"

namespace BezierMove {
// Two cubic segments from `start`, each as its end point and then its two control points.
std::array<Vec3, 6> GetPath(Vec2 start, Vec2 end);
// Along such a way, from where the node is now to a place of the world.
Tween& Fly(Node* node, Vec2 end, double seconds);
}  // namespace BezierMove
