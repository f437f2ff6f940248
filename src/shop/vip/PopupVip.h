// The window of the VIP levels.
#pragma once

#include "engine/scene/Resources.h"

class PopupVip {
public:
    static void NotiCheck() { NotBuilt("shop: red dots of the VIP levels"); }
};
