// A package that is bought once and pays step by step: gems for the hero's levels, or golden keys for the best stage.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/player/RewardData.h"

ENUM(ePackLadder, LevelPack1, LevelPack2, CardPack)

class PackLadder {
public:
    enum class State { Locked, Due, Paid };
    struct Step {
        int32_t id;  // from 1
        uint64_t threshold;
        int32_t amount;
        State state;
    };

    explicit PackLadder(ePackLadder ladder) : kind(ladder) {}

    bool IsOffered() const;  // until all is paid; the second level pack follows the first
    bool IsPurchased() const;
    bool CountsLevels() const { return kind != ePackLadder::CardPack; }
    uint64_t Progress() const;  // the hero's level, or the best stage
    std::vector<Step> Steps() const;
    int32_t Total() const;
    int32_t ReceiveAmount() const;  // of all steps that are due
    RewardData Reward(int32_t amount) const;

    // These pay and show what is due, and answer whether there was anything.
    bool Claim(int32_t stepId) const;
    bool ClaimAll() const;

private:
    int32_t PackType() const { return kind == ePackLadder::LevelPack2 ? 2 : 1; }
    int32_t OptionValue(const std::string& name) const;
    bool IsPaid(int32_t stepId) const;
    bool IsDone() const;
    void MarkPaid(int32_t stepId) const;
    void Grant(int32_t amount, const std::string& detail) const;

    ePackLadder kind;
};
