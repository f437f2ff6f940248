// The aim indicator of a skill whose stick is held. Each skill has a template of its own in effects/Aims.xml.
#pragma once

#include "data/spec/SkillType.h"
#include "engine/base/Enum.h"
#include "engine/scene/Scene.h"

class Picture;

ENUM(eSkillRangeType, Straight, Circle, Rotate, CircleInCircle, Charge)

class SkillRange : public Component {
public:
    static SkillRange* CreateSkillRange(
        eSkillType type);  // on the hero, and as for a stick at rest; null: there is none
    virtual void OnRefresh(Vec2 direction, float pressedTime, bool autoCharge);
    virtual void RemoveObject();

    eSkillRangeType _skillRangeType{};
    double range = 0;                 // the reach of a skill that is cast at a point
    double minSize = 0, maxSize = 0;  // of the line, or of the charge
    double baseRange = 1;             // its scale
    double pressedTimeSpeed = 1;      // charge in a second
    bool notSize = false;             // runes and the reach leave its scales alone
    Optional<Picture> line;           // points right
    Optional<Node> lineTip;
    Optional<Node> ts1;      // the outer circle, of radius 1
    Optional<Node> ts2;      // the point aimed at, or the charge
    Optional<Node> tsRange;  // hidden during an automatic charge
    SCENE(Component, _skillRangeType, range, minSize, maxSize, baseRange, pressedTimeSpeed, notSize, line, lineTip, ts1,
          ts2, tsRange)

    float _value1 = 0;  // its charge, from 0.1 to 1

private:
    void RefreshRuneRange();
    void FillGauge(float pressedTime);
    void DrawLine(double length);

    eSkillType _skilLType{};
    double _pressedTimeSpeedPer = 1, _addMaxSize = 0;
};
