// The relics in the hero's window: the template growth/RelicTab.
#pragma once

#include "engine/scene/Resources.h"

class PopupRelic : public Component {
public:
    void UpdateView() { NotBuilt("relics: their tab in the hero's window"); }
    static void RefreshStateUI(bool /*checkNoti*/) { NotBuilt("relics: refresh their tab and its red dot"); }
};
