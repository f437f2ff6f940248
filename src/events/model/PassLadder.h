// The steps of an event's pass, counted from 1. Each row says how many points lead from its step to the next.
#pragma once

#include <algorithm>
#include <cstdint>
#include <cstdlib>

#include "core/Lists.h"
#include "data/spec/Rows.h"

// `collected` are the points towards the next step. Answers the points that are left over at the last step.
template <class Row>
int64_t ClimbPass(const Rows<Row>& steps, int64_t points, int32_t& step, int32_t& collected) {
    while (points > 0 && step < int32_t(steps.size())) {
        const Row* row = FindBy(steps, &Row::id, step);
        if (!row) return 0;
        const int64_t taken = std::min(points, std::abs(int64_t(row->point) - collected));
        collected += int32_t(taken);
        points -= taken;
        if (collected < row->point) continue;
        collected -= row->point;
        step++;
    }
    return points;
}
