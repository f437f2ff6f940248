// Looks over a player's shoulder in the running game, and throws when it meets a fault, a stopped clock or a dead
// screen.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/script/Monkey.h"

class Onlooker {
public:
    Onlooker(uint64_t seed, std::vector<std::string> spared) : monkey(seed, std::move(spared)) {}

    // Plays one frame. Time may stand still or crawl, and the units be held, only for a moment, unless the screen shows
    // why.
    void Frame();
    void Run(double seconds);

    void SignIn();  // from the title screen on, until the game runs

    // Leaves whatever is open as a player would, until the stick is in reach. Where the back key does not help, it
    // tries all controls but the spared ones.
    void LeaveWindows();
    // The same, until the fight has moved on.
    void FindWayBackToTheFight();

    std::function<void()> afterFrame = [] {};

private:
    void CheckClock();
    void StepOut(bool tryControls);

    Monkey monkey;
    int tries = 0;
    double slowSeconds = 0, heldSeconds = 0;  // without a break and without a reason
};
