// Where a toast stands, by the window that is on top.
#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "engine/scene/Scene.h"
#include "ui/stack/PopupType.h"

struct PositionSet {
    PopupType type = PopupType::None;  // None: wherever no other set holds
    double anchoredPosY = 62;
    Vec2 pivot{0.5, 0}, anchorMin{0, 0.5}, anchorMax{1, 0.5};
    FIELDS(type, anchoredPosY, pivot, anchorMin, anchorMax)
};

class RectTransformPositionModifier : public Component {
public:
    void Created() override;
    // Of the window on top. When another opens there it does so by itself, but it does not jump back when that closes.
    void StandClear();
    PositionSet SetFor(PopupType onTop) const;

    std::vector<PositionSet> positionSets;
    std::vector<PositionSet> overWindows;  // at most one: for all windows that have no set of their own
    SCENE(Component, positionSets, overWindows)

private:
    const PositionSet* SetOver(PopupType window) const;  // null: none of its own
    void StandAt(const PositionSet& place);
};
