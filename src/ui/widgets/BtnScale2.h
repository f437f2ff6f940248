// Squeezes a button, or something on it, under the finger, and lets it bounce back.
#pragma once

#include "engine/scene/Scene.h"

class BtnScale2 : public Component {
    void Created() override;

    Optional<Node> scaleObj;  // none: the button itself
    bool aniScale = true;
    SCENE(Component, scaleObj, aniScale)
};
