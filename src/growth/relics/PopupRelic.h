// The relics in the hero's window.
#pragma once

#include "engine/scene/Resources.h"

class PopupRelic {
public:
    static void RefreshStateUI(bool /*checkNoti*/) { NotBuilt("relics: refresh their tab and its red dot"); }
};
