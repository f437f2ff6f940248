// The bot follows the guide missions as a new player does: by touch, along the pointing hand.
#pragma once

#include "dungeons/model/DungeonEntry.h"
#include "progression/model/MissionObjective.h"

class Guide {
public:
    static bool IsRunning();
    static bool AsksFor(Objective objective);  // the running mission does, and it is not done yet
    static bool AsksFor(eDungeon dungeon);
    static void SwitchOnAutoPlay();
    static Ref<Node> FollowHand();  // answers the control at which its route ended

    void Follow();       // claims the mission, or walks its route, unless that leads to a dungeon
    void TryTheRoute();  // also to a dungeon's card

private:
    double nextTry = 0;  // of a route that did not complete its mission, in real seconds
};
