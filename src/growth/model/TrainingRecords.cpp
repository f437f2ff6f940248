/*
 * Brings older training records up to date, each step being skipped once a saved field shows it as
 * done.
 */
#include "growth/model/TrainingRecords.h"

#include <algorithm>

void ReinforceDataSet::ConvertObscured() {
    if (convertObscured != 0) return;
    convertObscured = -1;
    // A negative level would wrap to a huge unsigned one.
    for (ReinforceData* stat : Trained()) stat->obscuredLevel = uint64_t(std::max(stat->level, 0));
}

void ReinforceDataSet::InitAccStone() {
    if (accUsedStone != 0) return;
    for (const ReinforceData* stat : Trained()) accUsedStone += stat->GetUsedStone();
}
