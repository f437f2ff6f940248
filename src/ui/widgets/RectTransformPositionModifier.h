// Where that which tells the player something stands. Over the field each has a place of its own. A window leaves only
// the rim of the screen below it, or for a tab's window the gap between the bars above it: who speaks last stands
// there.
#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "engine/scene/Scene.h"
#include "ui/stack/PopupType.h"

class PopupModel;

struct PositionSet {
    PopupType type = PopupType::None;  // None: over the field
    double anchoredPosY = 62;
    Vec2 pivot{0.5, 0}, anchorMin{0, 0.5}, anchorMax{1, 0.5};
    FIELDS(type, anchoredPosY, pivot, anchorMin, anchorMax)
};

class RectTransformPositionModifier : public Component {
public:
    void Created() override;
    // Call it once the node is active. When a window opens there it moves by itself, but not back when that closes.
    void StandClear();
    static bool IsAnySpeakingOverAWindow() { return speaker && speaker->Active(); }

    std::vector<PositionSet> positionSets;  // a window without its own has the common place
    double scaleOverWindows = 1;
    SCENE(Component, positionSets, scaleOverWindows)

private:
    void StandAt(const PositionSet& place, double scale);
    void StandClearOf(const PopupModel& window);

    inline static Ref<Node> speaker;  // over a window
    double spokeAt = 0;               // in real time
};
