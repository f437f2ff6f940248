// The ring and the beckoning hand that show the player where to touch: the template ui/GuideHand.
#pragma once

#include "engine/scene/Scene.h"

class GuideHand : public Component {
public:
    // Places of the canvas. Call one of them in every frame, for the hand to move.
    void PointAt(Vec2 target);
    void PointInto(const Rect& control, Vec2 aside = {});
    void Encircle(const Rect& control);  // with its caption, unless it is large

private:
    Node *hand{}, *ring{};
    SCENE(Component, hand, ring)
};
