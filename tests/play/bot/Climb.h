// The bot on the ladder: when it takes a rebirth, and how it rushes back.
#pragma once

#include <cstdint>

class Climb {
public:
    bool IsStuck();                               // it has failed again and again since this run last got further
    static bool IsBackAfter(double secondsAway);  // a rebirth now would be made up for by then

    static bool TryRebirth();
    static bool TryRush();

private:
    uint64_t furthest = 0;  // of this run
    int32_t failuresThen = 0;
};
