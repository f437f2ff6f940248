// The tabs along the lower edge of the game screen.
#pragma once

#include "engine/Resources.h"

class BottomBar : public Component {
public:
    static void UpdateTabs() { NotBuilt("UI frame: refresh the locks of the tabs"); }
};
