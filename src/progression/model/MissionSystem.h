// Leads the player through the guide missions.
#pragma once

#include <functional>

#include "engine/scene/Resources.h"

class MissionSystem {
public:
    inline static bool update = false;               // the chain is running, and its mission counts
    inline static std::function<void()> OnRewarded;  // of the mission in progress

    static void InitializeSystem() { NotBuilt("missions: take up the current one"); }
    static void RefreshProcessReward() { NotBuilt("missions: show the reward in the new language"); }
};
