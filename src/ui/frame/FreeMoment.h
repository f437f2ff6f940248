// Knows all that a player can be busy with. Whatever appears by itself waits here for a free moment, and names only
// what does not matter to it (docs/hud.md, "What appears by itself"):
//
//     co_await FreeMoment(Busy::kBeyondTabs);                               // a toast above the tabs
//     WhenCalm([] { if (IsDue()) PopupManager::Open(PopupType::Offer); });  // a window that nobody has asked for
//
// Who has waited asks then whether there is still something to say. What a player has earned is in the record before.
#pragma once

#include "engine/scene/Routine.h"

namespace Busy {

// A new state gets a row in FreeMoment.cpp and in tests/stage/FreeMomentTest.cpp, and counts for everybody.
enum : unsigned {
    kWindow = 1 << 0,    // any of the stack, an advertisement, the store
    kReward = 1 << 1,    // the window that gives something: of rewards, of the time away
    kDialogue = 1 << 2,  // one runs, or is about to
    kBand = 1 << 3,      // a level-up, or a toast of rewards or of the mission
    kFlight = 1 << 4,    // a rebirth or a rush, until the input is free again
    kDungeon = 1 << 5,   // from the way in until the ladder is entered again
    kSaver = 1 << 6,     // the battery saver
    kBoss = 1 << 7,      // a stage's boss is being fought, in view
    kLandName = 1 << 8,  // the banner of a new land
    kBalloon = 1 << 9,   // what the hero tells in a balloon, in view; not the cry of a skill
    kDark = 1 << 10,     // the field fades out or in
    kNoFight = 1 << 11,  // between two stages, in view: one has ended, and the next is still dark
    kDefeat = 1 << 12,   // the last fight was lost, and no stage has been won since
    kGauge = 1 << 13,    // points are being counted up, above all windows
    kAnswer = 1 << 14,   // a toast says why a touch was refused or what it did, or the power is counted up
    kPickups = 1 << 15,  // a reward flies to its counter
    kGuide = 1 << 16,    // a hand points at the next control of a route
    kNobody = 1 << 17,   // nobody has touched the screen for a while
    kPause = 1 << 18,    // a window that nobody had asked for has opened not long ago
    kMenu = 1 << 19,     // the side menu
    kAll = (1 << 20) - 1,

    kForWindows = kDefeat | kNobody | kPause | kMenu,  // what matters only to windows that nobody has asked for
    kOnField = kBoss | kLandName | kBalloon | kDark | kNoFight | kGuide | kForWindows,
    // What a small sign above the tabs leaves in view. It would hide the hero where the camera frames a boss with him.
    kBeyondTabs = (kOnField & ~kBoss) | kGauge | kAnswer,
};

bool With(unsigned states);                                           // any of them, now
inline bool Beside(unsigned states) { return With(kAll & ~states); }  // any other

}  // namespace Busy

// Over as soon as the player is busy with nothing but `despite`, at once if that is so now; or when that has lasted so
// many seconds of real time. Of several that wait, the first to speak makes the others wait on.
struct FreeMoment final : Wait {
    explicit FreeMoment(unsigned despite = 0, double seconds = 0) : despite(despite), seconds(seconds) {}
    bool await_ready() const { return seconds == 0 && !Busy::Beside(despite); }
    bool Over() override;

    const unsigned despite;
    const double seconds;
    double calm = 0;
};

// Free for a second, or just before a fight: what belongs to the moment, as a reward, a lesson or the name of a land,
// has come by then.
inline FreeMoment CalmMoment(unsigned despite = 0) { return FreeMoment(despite, 1); }

// Calls it in the next calm moment, once, however often it is asked for meanwhile; at once from within such a call.
// When a window opens there, the next one keeps a distance of ten minutes.
void WhenCalm(void (*speak)(), unsigned despite = 0);
