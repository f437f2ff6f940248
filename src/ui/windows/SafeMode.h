// The battery saver: a dark screen over the running game.
#pragma once

#include "data/BatterySaver.h"
#include "engine/scene/Node.h"

class SafeMode : public Component, public BatterySaver {
public:
    static void OnSafeModeTouch(bool active);
    static void SetDie();  // a stage failed: the screen says so
};
