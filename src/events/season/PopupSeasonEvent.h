// The festival's window.
#pragma once

#include "engine/scene/Resources.h"

class PopupSeasonEvent {
public:
    static void OpenExchange(int /*weaponClass*/, int /*part*/) { NotBuilt("season events: their costumes"); }
    static Node* DiceIcon() {
        NotBuilt("season events: the dice counter of their window");
        return nullptr;
    }
    static void DoubleDiceFlyComplete() { NotBuilt("season events: a die has reached the counter"); }
};
