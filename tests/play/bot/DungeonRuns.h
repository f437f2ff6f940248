// The bot uses every token: on the next level, or, where that was too hard not long ago, on the last that it cleared.
// Before its first rebirth it goes only where the guide sends it.
#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "dungeons/model/DungeonEntry.h"

class DungeonRuns {
public:
    bool TryEnter();    // false: there is nothing to run
    void EnterShown();  // by touch, the level that the open window offers
    void Watch();       // during a run: leaves one that leads nowhere

private:
    struct Attempt {
        int level = -1;
        int64_t power = 0;
    };

    std::optional<int> LevelToRun(eDungeon dungeon) const;

    std::array<Attempt, 4> lastAttempts;  // at a level that was not cleared then
    double enteredAt = 0;
};
