// The smithy's ladder for one kind of equipment, and the release of its next step.
#pragma once

#include "equipment/model/Bag.h"
#include "equipment/model/SmithyRecords.h"

namespace Equipment {

// A view of the record as it is now: make a new one after any change.
struct SmithyLadder {
    static constexpr size_t kPiecesNeeded = 3;

    SmithyLadder(const SmithyDataSet& smithy, Filter kind);
    const SmithySpecData* Releasable() const;  // the first step that is reached and not released; null: none
    bool IsComplete() const;

    size_t owned = 0;               // the kind's SSS pieces
    Items pieces;                   // the three of them that count, those of the highest levels, by series
    int sumLevel = 0;               // 0 unless there are three
    std::vector<SmithyData> steps;  // by id
};

// Answers the id of the step. 0: refused with an alert, and nothing has changed.
int ReleaseStat(Filter kind);

}  // namespace Equipment
