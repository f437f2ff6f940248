// A finger is larger than many a button, so small controls take the touches of a square around their middle.
#pragma once

#include "engine/base/Geometry.h"

class Node;

namespace TouchArea {

constexpr double kSmallest = 64;  // canvas units

// It answers a touch itself; blockers, scroll views and the panels of windows only keep touches from what lies below.
bool IsControl(const Node& node);
Rect Of(const Node& node);  // in its own coordinates
bool Contains(const Node& node, Vec2 screen, bool held);

}  // namespace TouchArea
