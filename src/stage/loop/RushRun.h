// One rush: what its activations cost, how far they lead and what the stages passed over would have paid.
#pragma once

#include <cstdint>

struct RushTally {
    uint64_t gold = 0, skillPoints = 0, exp = 0;
};

class RushRun {
public:
    enum class Activation { Paid, Free };

    static RushRun Begin();  // with the first, paid activation
    // The text key of the reason why it cannot go further; null when it can.
    const char* Refusal(Activation activation) const;
    void Activate(Activation activation);
    static bool RollFreeActivation();  // a relic's chance, after each paid one

    uint64_t Skipped() const { return reachedStage - startStage; }

    uint64_t startStage = 0, reachedStage = 0;
    uint64_t paidStages = 0, freeStages = 0;
    int activations = 0;
    RushTally tally;

private:
    void PassOver(uint64_t stage);
};
