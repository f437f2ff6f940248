// Leads the player through the guide missions.
#pragma once

#include <functional>

class MissionSystem {
public:
    inline static bool update = false;               // the chain is running, and its mission counts
    inline static std::function<void()> OnRewarded;  // of the mission in progress
};
