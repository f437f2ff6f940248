// A player of the real game, for judging its pace: docs/content.md. The hero fights by himself; the bot looks at the
// screen twice a second and does what a player would do then.
#pragma once

#include "Climb.h"
#include "Diary.h"
#include "DungeonRuns.h"
#include "Guide.h"
#include "Habits.h"

class Bot {
public:
    void Play(double seconds);
    void PrepareToLeave(
        double secondsAway);  // takes a rebirth, if it is stuck, or if idling and the rush make up for it

    Habits habits;

private:
    void Look();
    void DoChores();
    void PlayAsNewcomer();
    void HeedTheOwl();
    bool WantsRebirth();

    Guide guide;
    Climb climb;
    DungeonRuns dungeons;
    Diary diary;
    bool watchesFights = false;
    double nextChores = 0, lastFight = 0;  // real seconds
    bool isAdvised = false;                // to train and to dress
};
