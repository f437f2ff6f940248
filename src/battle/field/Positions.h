// Places and directions on the battle field.
#pragma once

#include "engine/base/Geometry.h"

class Node;

namespace Utils {

Vec3 EndPosCheck(Vec3 endPos);  // moved into the field

// Degrees, 0 to 360, that turn something facing up towards `to`.
double GetZangleFromTwoPosition(Vec3 from, Vec3 to);
Vec2 Rotate2D(Vec2 v, double radians);

}  // namespace Utils
