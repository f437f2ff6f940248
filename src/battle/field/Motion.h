// How things move on the field. Whatever flies does so along its own "up".
#pragma once

#include <algorithm>
#include <cmath>

#include "battle/field/Positions.h"
#include "engine/base/Clock.h"
#include "engine/scene/Node.h"

// For what closes a share of its gap in every sixtieth of a second: the share for this frame, however long it is.
inline double ShareInFrame(double share) { return 1 - std::pow(1 - share, Clock::realFrame * 60); }

// Never past it, and nowhere when the goal is no number (Entity::KnockBack).
inline void MoveTowards(Node& node, Vec2 goal, double distance) {
    const Vec3 at = node.WorldPosition();
    const Vec2 way = goal - at;
    const double length = way.Length();
    if (std::isfinite(length))
        node.SetWorldPosition({length <= distance ? goal : Vec2(at) + way * (distance / length), at.z});
}

inline void MoveAhead(Node& node, double distance) {
    node.SetWorldPosition(node.WorldPosition() + Vec3(node.Up() * distance));
}

// The shorter way round.
inline void TurnTowards(Node& node, Vec3 goal, double mostDegrees = 180) {
    const double wanted = Utils::GetZangleFromTwoPosition(node.WorldPosition(), goal);
    node.turn += std::clamp(std::remainder(wanted - node.turn, 360), -mostDegrees, mostDegrees);
}
