// The host of the running game: brings all systems up in order and keeps them going.
#pragma once

#include "core/SceneSingleton.h"
#include "engine/Notice.h"

class ActionArcadeSystem : public SceneSingleton<ActionArcadeSystem> {
public:
    inline static bool Initialized = false;  // the record is loaded and the game can be played
    inline static Notice<> OnGameInitialized;
};
