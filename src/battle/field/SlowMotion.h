// The drama of a death.
#pragma once

#include "engine/scene/Tween.h"

// Sets the time scale and, after `delay`, eases it back to the game speed in `seconds`; both are real time. False: time
// stands still already, and is left so.
bool SlowMotion(double scale, double delay, double seconds, Ease ease);

void EndSlowMotion();  // at once, for who leaves the scene of that death
