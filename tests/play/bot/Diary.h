// What the bot writes to the output, for scripts/pace and the tests. Each line begins with its kind and the seconds
// played:
//
//     news 754 pets                         something has opened, or was won for the first time
//     fight 512 stage=20 tenths=93 won=1    with a guardian, and how long it took
//     sent 1473 power=16530 needed=12000    by the guide into a dungeon, and the power that this one recommends
//     state 3600 stage=143 level=28 ...
#pragma once

#include <cstdint>
#include <set>
#include <string>

class Diary {
public:
    void NoteNews();  // what holds at the first call is no news
    static void NoteState();
    static void NoteFight(uint64_t stage, double seconds, bool won);
    static void NoteSent(uint64_t neededPower);

private:
    std::set<std::string> known;
    bool begun = false;
};
