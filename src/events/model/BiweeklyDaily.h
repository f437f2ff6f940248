// The daily gift of the biweekly event. Its days are spans of 24 hours from the event's start.
#pragma once

#include <optional>
#include <vector>

#include "core/DateText.h"
#include "data/player/RewardData.h"

namespace BiweeklyDaily {

enum class State { Future, Today, Missed, Claimed };  // a missed day costs an advertisement

struct Day {
    int32_t step = 0;  // from 1
    DateTime date;
    std::optional<RewardData> reward;
    int32_t tickets = 0;
};

std::vector<Day> Days();  // makes the record's cells when it has none
int32_t Today();
State StateOf(int32_t step);

void GetReward(const Day& day);  // grants and shows it, unless it is claimed; the caller has seen to the advertisement

}  // namespace BiweeklyDaily
