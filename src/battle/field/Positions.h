// Places and directions on the battle field.
#pragma once

#include "engine/base/Geometry.h"

class Node;

namespace Utils {

Vec3 EndPosCheck(Vec3 endPos);  // moved into the field
bool CheckObjectIsInCamera(const Node& target);

// Degrees, 0 to 360, that turn something facing up towards `to`.
enum class AXIS { X_AND_Y, X_AND_Z };
double GetZangleFromTwoPosition(Vec3 from, Vec3 to);
double GetYangleFromTwoPosition(Vec3 from, Vec3 to);  // with z in the place of y
double GetAngleFromTwoPosition(Vec3 from, Vec3 to, AXIS axisMove);
Vec2 Rotate2D(Vec2 v, double radians);

}  // namespace Utils
