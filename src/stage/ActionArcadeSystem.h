// The host of the running game: brings all systems up in order and keeps them going.
#pragma once

#include <string_view>

#include "core/SceneSingleton.h"
#include "engine/Notice.h"
#include "engine/Resources.h"

class ActionArcadeSystem : public SceneSingleton<ActionArcadeSystem> {
public:
    inline static bool Initialized = false;  // the record is loaded and the game can be played
    inline static Notice<> OnGameInitialized;

    static void SetNotification(std::string_view /*path*/, bool /*value*/) { NotBuilt("red dots: set one"); }
    static void OnLevelUp() { SetNotification("hero/mastery", true); }

    static void ForceSaveUserData() { NotBuilt("server: save the record now"); }
    // After `delay` seconds, unless the last save is younger than `minimumInterval`.
    static void TryRequestSetUserData(float /*minimumInterval*/, float /*delay*/) {
        NotBuilt("server: save the record soon");
    }
};
