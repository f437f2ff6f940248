// Pays for the time that the player was away.
#pragma once

#include "engine/scene/Resources.h"

struct OfflineRewardSystem {
    static void InitializeSystem() { NotBuilt("offline reward: pay for the time since the last run"); }
    static void UpdateSystem(bool /*force*/) { NotBuilt("offline reward: note that the player is here"); }
    static void OnLeave() { NotBuilt("offline reward: note when the player left"); }
    static void OnResume() { NotBuilt("offline reward: pay for the time away"); }
};
