// What all passes have in common: a row of steps, each with a reward on the free track and one on the paid track.
// A pass describes itself as such a row, and PassBoard shows it.
#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "core/DateText.h"
#include "data/player/RewardData.h"

uint64_t LaddersStage();                      // that opens the VIP levels and the season pass
bool LaddersOpen();                           // the player has reached it
bool PayStep(int32_t& points, int32_t need);  // false: the points do not reach

enum class PassCellState { Pending, Claimable, Claimed, Locked };

// `trackOpen`: it is the free track, or the pass is bought.
PassCellState PassCellStateOf(bool trackOpen, bool reached, bool claimed);

struct PassCell {
    int32_t step = 0;  // as the pass's record counts it
    bool isFree = true;
    std::optional<RewardData> reward{};  // none: the place stays empty
    PassCellState state = PassCellState::Pending;
};

struct PassStep {
    std::string label;  // on its marker
    bool reached = false;
    double onward = 0;  // the share of the way to the next step that is done
    PassCell free, paid;
};

std::vector<PassCell> ClaimableCells(std::span<const PassStep> steps);  // those of the paid track first

// The position of the first step with something to claim, else of the first that is not reached, else of the last.
size_t NextGoal(std::span<const PassStep> steps);

std::string ClaimTimeText(TimeSpan left);  // for who buys a pass: what is not claimed by its end is lost

// How full a gauge is, from 0 to 1. One that needs nothing stays empty.
inline double Ratio(double have, double need) { return need > 0 ? std::clamp(have / need, 0.0, 1.0) : 0; }
