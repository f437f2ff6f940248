#include "skills/caster/Aim.h"

#include <algorithm>

#include "battle/units/Entity.h"
#include "data/spec/FixedTables.h"
#include "engine/base/Random.h"
#include "skills/caster/SkillRange.h"

bool Aim::IsAuto() const { return stick.Length() < Utils::SKILL_AUTO_TARGET_RANGE; }

const Entity* Aim::Target() const { return hero._target.Get(); }

const Entity* Aim::ValidTarget() const {
    const Entity* target = Target();
    return target && target->node->Active() && !target->IsDeath() ? target : nullptr;
}

Vec2 Aim::WayTo(const Entity& unit) const { return unit.GetPosition() - hero.GetPosition(); }
Vec3 Aim::From(Vec2 way) const { return hero.GetPosition() + Vec3(way); }

std::optional<Vec3> Aim::DashThrough() const {
    constexpr double kBeyond = 2.5;
    if (!IsAuto()) return From(stick * indicator.maxSize);
    const std::optional<Vec2> direction = Direction(indicator.maxSize);
    if (!direction) return {};
    return From(*direction * std::min(indicator.maxSize, WayTo(*Target()).Length() + kBeyond));
}

Vec3 Aim::DashAside() const {
    if (!IsAuto() || !Target()) return From(stick * indicator.maxSize);
    const Vec2 anyWay{double(Random::Below(-10, 10)), double(Random::Below(-10, 10))};
    return From(anyWay.Unit() * indicator.maxSize);
}

Vec3 Aim::ShotAt() const { return IsAuto() && ValidTarget() ? ValidTarget()->GetCenterPos() : From(stick.Unit()); }

std::optional<Vec2> Aim::Direction(double reach) const {
    if (IsAuto() && (!Target() || WayTo(*Target()).Length() > reach)) return {};
    return AnyDirection();
}

Vec2 Aim::AnyDirection() const { return (IsAuto() && Target() ? WayTo(*Target()) : stick).Unit(); }

std::optional<Vec3> Aim::Point() const {
    const Entity* target = IsAuto() ? ValidTarget() : nullptr;
    if (!target) return indicator.ts2->WorldPosition();
    if (WayTo(*target).Length() > indicator.range) return {};
    return target->GetPosition();
}

std::optional<Vec3> Aim::PointOrNear() const {
    if (!IsAuto()) return Point();
    if (!ValidTarget()) return {};
    const Vec2 way = WayTo(*ValidTarget());
    if (way.Length() > indicator.range + indicator.tsRange->scale.x / 2) return {};
    return From(way.Unit() * std::min(way.Length(), indicator.range));
}
