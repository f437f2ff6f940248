// The one clock. Only the frame loop moves it; tests and script mode drive the loop.
#pragma once

#include <cstdint>

class Component;

struct Clock {
    static constexpr double kStep = 1 / 60.0;     // seconds of game time in a physics step
    static constexpr double kLongestFrame = 0.1;  // a slower frame slows the game down

    static inline double real = 0, game = 0;            // seconds since the start
    static inline double realFrame = 0, gameFrame = 0;  // length of this frame; inside PhysicsStep gameFrame is kStep
    static inline double scale = 1;                     // read it; write it through TimeScale
    static inline int64_t frame = 0;

    // The device clock: seconds that run on during sleep and ignore changes of the date.
    static double Device();
    // The date of the device in seconds since 1970, UTC.
    static double Date();

    // With a driven clock (tests, script mode) both follow `real` from this date on.
    static void Drive(double date);
    static void Sleep(double seconds);  // driven: the device slept; only Device and Date go on
    static bool Driven();
};

// The one owner of the time scale. A hard stop (a dialogue, a blocked account) is held by its holder and nothing else
// lifts it; everything below sets and restores the chosen game speed.
class TimeScale {
public:
    static void Set(double scale);     // takes effect at once, or when the last hold ends
    static void Hold(Component* who);  // scale 0 until released, or until the holder is destroyed
    static void Release(Component* who);
    static bool Held();
    static void Refresh();  // at the start of a frame: lets go of holders that were destroyed
};
