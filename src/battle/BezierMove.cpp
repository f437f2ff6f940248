/*
 * Bends a way sideways by 10 to 20 percent of its length, to a random side.
 */
#include "battle/BezierMove.h"

#include "engine/Random.h"

std::array<Vec3, 6> BezierMove::GetPath(Vec2 start, Vec2 end) {
    const Vec2 along = (end - start).Unit(), aside{-along.y, along.x};
    const double share = Random::Real(0.1, 0.2);
    const double bend = Distance(start, end) * (Random::Real() > 0.5 ? share : -share);
    // The handles lie on both sides of the middle, parallel to the way, so the segments meet
    // without a kink.
    const Vec2 middle = (start + end) / 2 + aside * bend, handle = along * (std::abs(bend) / 2);
    const auto at = [](Vec2 point) { return Vec3(point, 10); };
    return {at(middle), at(start + aside * (bend / 2)), at(middle - handle), at(end), at(middle + handle), at(end)};
}
