// The window of the season pass and the stage pass.
#pragma once

#include "engine/scene/Resources.h"

class PopupSeasonPass {
public:
    static void CheckNoti() { NotBuilt("shop: red dots of the season pass"); }
};
