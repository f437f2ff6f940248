#include "battle/field/BezierMove.h"

#include "engine/base/Random.h"

std::array<Vec3, 6> BezierMove::GetPath(Vec2 start, Vec2 end) {
    const Vec2 along = (end - start).Unit(), aside{-along.y, along.x};
    const double share = Random::Real(0.1, 0.2);
    const double bend = Distance(start, end) * (Random::Real() > 0.5 ? share : -share);
    const Vec2 middle = (start + end) / 2 + aside * bend, handle = along * (std::abs(bend) / 2);
    const auto at = [](Vec2 point) { return Vec3(point, 10); };
    return {at(middle), at(start + aside * (bend / 2)), at(middle - handle), at(end), at(middle + handle), at(end)};
}

Tween& BezierMove::Fly(Node* node, Vec2 end, double seconds) {
    const Vec2 start = node->WorldPosition();
    return Progress(node, seconds, [node, start, path = GetPath(start, end)](double share) {
        const size_t first = share < 0.5 ? 0 : 3;
        const double t = 2 * share - (first ? 1 : 0), u = 1 - t;
        const Vec2 from = first ? Vec2(path[0]) : start, to = path[first];
        const Vec2 pull1 = path[first + 1], pull2 = path[first + 2];
        node->SetWorldPosition(from * (u * u * u) + pull1 * (3 * u * u * t) + pull2 * (3 * u * t * t) +
                               to * (t * t * t));
    });
}
