// Pays for the time that the player was away.
#pragma once

#include "engine/Resources.h"

struct OfflineRewardSystem {
    static void OnLeave() { NotBuilt("offline reward: note when the player left"); }
    static void OnResume() { NotBuilt("offline reward: pay for the time away"); }
};
