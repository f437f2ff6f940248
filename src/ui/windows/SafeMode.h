// The battery saver: a dark screen over the running game.
#pragma once

#include "engine/scene/Node.h"

class SafeMode : public Component {
public:
    inline static bool safeMode = false;  // it is on: no sound, no shakes, fewer saves

    static bool IsSafeMode() { return safeMode; }
    static void OnSafeModeTouch(bool active);
    static void SetDie();  // a stage failed: the screen says so
};
