// The dimmed screen behind a window. A press on it closes the top window, if that allows it.
#pragma once

#include "engine/canvas/Widgets.h"

class BackBlocker : public Blocker {
public:
    inline static bool isTweening = false;  // a window is sliding in: presses are ignored

    void Pressed(Vec2) override;
};
