// Asks the player to rate the game.
#pragma once

#include "engine/Resources.h"

class PopupReview {
public:
    static void Ask() { NotBuilt("windows: ask for a review"); }
};
