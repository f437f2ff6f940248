// Watches the purification slots: their red dots, and the reminders of the cages in them.
#pragma once

#include <string>

struct CountDownSystem {
    static void UpdateSystem();  // every second, and after each change of a countdown

    static std::string FreeDot(int slot);   // a held cage could be started here
    static std::string ReadyDot(int slot);  // its cage can be opened
};
