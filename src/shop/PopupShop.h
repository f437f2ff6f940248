// The shop's window.
#pragma once

#include "engine/Resources.h"

class PopupShop {
public:
    static void UpdateView() { NotBuilt("shop: redraw its window"); }
};
