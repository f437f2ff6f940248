// Starts the dialogues that the tables tie to events of the game.
#pragma once

#include "engine/scene/Resources.h"

struct TriggerSystem {
    static void InitializeSystem() { NotBuilt("tutorial: listen for the events that start dialogues"); }
};
