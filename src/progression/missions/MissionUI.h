// The bar on the game screen that shows the guide mission in progress.
#pragma once

#include "engine/scene/Resources.h"

class MissionUI : public Component {
public:
    void RegisterEvent() { NotBuilt("missions: follow the mission in its bar"); }
    void Show() { NotBuilt("missions: show the bar"); }
    void Hide() { NotBuilt("missions: hide the bar"); }
    void Unfold() { NotBuilt("missions: unfold the bar"); }
    void ShowNudge() { NotBuilt("missions: flash the bar"); }
};
