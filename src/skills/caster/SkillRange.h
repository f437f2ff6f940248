// The aim indicator of a skill whose stick is held.
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/Resources.h"

ENUM(eSkillRangeType, Straight, Circle, Rotate, CircleInCircle, Charge)

class SkillRange : public Component {
public:
    virtual void OnRefresh(Vec2 /*direction*/, float /*pressedTime*/, bool /*autoCharge*/) {
        NotBuilt("skills: aim the indicator");
    }
    virtual void RemoveObject() { NotBuilt("skills: return the indicator to its pool"); }

    eSkillRangeType _skillRangeType{};
    float _value1 = 0;  // its charge, up to 1
};
