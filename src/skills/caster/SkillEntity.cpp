#include "skills/caster/SkillEntity.h"

#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"

COMPONENT(SkillEntity)

bool SkillEntity::CheckDirection(Vec2 direction, double minAngle, double maxAngle, const Stick& stick) {
    const Vec2 aim = stick.Direction();
    const double across = direction.x * aim.y - direction.y * aim.x, along = direction.x * aim.x + direction.y * aim.y;
    const double angle = std::atan2(std::abs(across), along) / kDegrees;
    return angle >= minAngle && angle <= maxAngle;
}
