// The ring and the beckoning hand that show the player where to touch: the template ui/GuideHand.
#pragma once

#include "engine/scene/Scene.h"

class GuideHand : public Component {
public:
    void PointAt(Vec2 target);  // a place of the canvas; call it in every frame, for the hand to move

private:
    Node* hand{};
    SCENE(Component, hand)
};
