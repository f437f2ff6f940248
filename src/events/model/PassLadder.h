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

// The points that lead from a step to the next. From the last step on, each opening of the chest counts as a step.
template <class Row>
int32_t PassStepNeed(const Rows<Row>& steps, int32_t step, int32_t chestPrice) {
    if (step >= int32_t(steps.size())) return chestPrice;
    const Row* row = FindBy(steps, &Row::id, step);
    return row ? row->point : 0;
}

// The step of a pass's record, with the openings that its chest holds.
int32_t GetTotalStep(const auto& pass, int32_t chestPrice) {
    return pass._step + (chestPrice > 0 ? pass._obscuredChestPoint / chestPrice : 0);
}

// Its points towards the next of those steps.
int32_t GetPoint(const auto& pass, int32_t chestPrice) {
    if (!pass.IsChestOpened()) return pass._obscuredPoint;
    return chestPrice > 0 ? pass._obscuredChestPoint % chestPrice : pass._obscuredChestPoint;
}
