// Where a released skill stick sends its skill. A stick at rest aims by itself, at the hero's target; an empty answer
// refuses the cast.
#pragma once

#include <optional>

#include "engine/base/Geometry.h"

class Entity;
class SkillRange;

struct Aim {
    bool IsAuto() const;

    std::optional<Vec3> DashThrough() const;  // the end of a dash: a little beyond the target
    Vec3 DashAside() const;                   // the same, but any way at all
    Vec3 ShotAt() const;                      // a point on the line of a shot
    std::optional<Vec2> Direction(double reach) const;
    Vec2 AnyDirection() const;
    std::optional<Vec3> Point() const;
    std::optional<Vec3> PointOrNear() const;  // a target beyond the reach will do, if the strike's rim gets to it

    const Entity& hero;
    const SkillRange& indicator;
    Vec2 stick;

private:
    const Entity* Target() const;
    const Entity* ValidTarget() const;  // on the field and alive
    Vec2 WayTo(const Entity& unit) const;
    Vec3 From(Vec2 way) const;  // the hero
};
