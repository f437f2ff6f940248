// One rush: how far its activations lead, what they cost and what the stages passed over would have paid. The record
// hears of it when the hero lands, all at once.
#pragma once

#include <cstdint>
#include <string>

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
    void TakeTickets() const;          // and count the activations

    uint64_t Skipped() const { return reachedStage - startStage; }
    int32_t TicketsLeft() const;

    uint64_t startStage = 0, reachedStage = 0;
    uint64_t paidStages = 0, freeStages = 0;
    int32_t activations = 0, tickets = 0;
    RushTally tally;
    std::string began;  // a ticket that comes back counts its time from here, however late the hero lands

private:
    void PassOver(uint64_t stage);
};
