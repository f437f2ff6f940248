// On the button that leads out of a page or a panel within a window: the back key presses it before it closes the
// window.
#pragma once

#include "engine/scene/Scene.h"

class WayBack : public Component {};
