// Tells the player that the network or the game's data failed, and offers another try.
#pragma once

#include <functional>
#include <string>

#include "engine/Resources.h"

class PopupNetWorkError {
public:
    // Type 0: an error with its message; 1: there is no connection.
    static void Show(int /*type*/, const std::string& /*errorMsg*/, std::function<void()> /*callback*/) {
        NotBuilt("popups: show a network error");
    }
};
