// Whatever appears by itself waits here for a free moment. The table in FreeMoment.cpp says who waits for what
// (docs/hud.md, "What appears by itself"):
//
//     co_await FreeMoment(Speaker::LevelUp);
//     WhenCalm([] { if (IsDue()) PopupManager::Open(PopupType::Offer); });  // a window that nobody has asked for
//
// Who has waited asks then whether there is still something to say. What a player has earned is in the record before.
#pragma once

#include "engine/scene/Routine.h"

// One of those that speak without being asked, by what it waits for: all that a player can be busy with.
struct Speaker {
    bool window;    // any of the stack, an advertisement, the store
    bool reward;    // the window that gives something: of rewards, of the time away
    bool dialogue;  // one runs, or may begin now
    bool lesson;    // one waits for its own moment, and the player is there
    bool band;      // a level-up, or a toast of rewards or of the mission
    bool answer;    // a toast says why a touch was refused or what it did, or the power is counted up
    bool gauge;     // points are being counted up, above all windows
    bool pickups;   // a reward flies to its counter
    bool land;      // the banner of a new one
    bool balloon;   // what the hero tells in one, in view; not the cry of a skill
    bool boss;      // a stage's boss is being fought, in view
    bool dark;      // the field fades out or in
    bool noFight;   // between two stages, in view: one has ended, and the next is still dark
    bool flight;    // a rebirth or a rush, until the input is free again
    bool dungeon;   // from the way in until the ladder is entered again
    bool saver;     // the battery saver
    bool away;      // a hand leads the player elsewhere, the side menu is open, or nobody has touched the screen lately
    bool touch;     // the last one is not two seconds old: the next may be on its way

    static const Speaker Offer;         // and a review, the festival
    static const Speaker Advice;        // after defeats, also to who steers without a pause
    static const Speaker Reward;        // one that comes by itself
    static const Speaker CardSet;       // the last card came in a window
    static const Speaker LevelUp;       // above the tabs, where the camera frames a boss with the hero
    static const Speaker Keys;          // the same place
    static const Speaker Mission;       // over the window in which it was done, or where a land is named
    static const Speaker Points;        // in place of the stage's number
    static const Speaker Land;          // it comes in the dark in which the hero lands, too
    static const Speaker Hero;          // a line of the story, in a balloon
    static const Speaker Lesson;        // it stops the game
    static const Speaker UrgentLesson;  // about a boss or a new piece: it closes the windows
    static const Speaker RushLesson;    // told in the air
    static const Speaker GuidedLesson;  // the next mission leads there: whoever gets it late has found out by himself

    bool MaySpeak() const;  // now
};

namespace Busy {
bool AtWindow();
bool GetsReward();
bool FightsBoss();
bool IsFlying();
bool IsOffTheLadder();
}  // namespace Busy

// Over as soon as the speaker may speak, at once if that is so now; or when that has lasted so many seconds of real
// time. Of several that wait, the first to speak makes the others wait on.
struct FreeMoment final : Wait {
    explicit FreeMoment(const Speaker& speaker, double seconds = 0) : speaker(speaker), seconds(seconds) {}
    bool await_ready() const { return seconds == 0 && speaker.MaySpeak(); }
    bool Over() override;

    const Speaker speaker;
    const double seconds;
    double calm = 0;
};

// Calls it in the next moment that is free for such a window, once, however often it is asked for meanwhile.
void WhenCalm(void (*speak)(), const Speaker& speaker = Speaker::Offer);
