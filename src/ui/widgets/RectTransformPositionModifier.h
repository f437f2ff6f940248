// Where a toast stands, by the window that is on top.
#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "engine/scene/Scene.h"
#include "ui/stack/PopupType.h"

struct PositionSet {
    PopupType type = PopupType::None;  // None: for all that have no set of their own
    double anchoredPosY = 62;
    Vec2 pivot{0.5, 0}, anchorMin{0, 0.5}, anchorMax{1, 0.5};
    FIELDS(type, anchoredPosY, pivot, anchorMin, anchorMax)
};

class RectTransformPositionModifier : public Component {
public:
    void StandClear();  // of the window on top
    void MakeWay();     // the same while a toast shows: it does not jump back when that window closes
    PositionSet SetFor(PopupType onTop) const;

    std::vector<PositionSet> positionSets;
    SCENE(Component, positionSets)

private:
    void StandAt(const PositionSet& place);
};
