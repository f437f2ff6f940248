/*
 * Turns saved node levels into bonus values and adds a record at level 0 for each table row that
 * lacks one.
 */
#include "growth/model/MasteryRecords.h"

#include "core/Lists.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"

float MasteryData::GetValue() const {
    const MarsterySpecData* row = SpecDataManager::GetMarsterySpecData(idx);
    // The value grows evenly with the level: 0.5 per level gives 1.5 at level 3.
    return row ? row->value * float(lv) : 0;
}

void MasteryDataSet::InitializeDataCheck() {
    // Adding can move the records in memory, so pointers from GetMasteryData() must not be kept
    // across this call.
    for (const MarsterySpecData& row : SpecDataManager::GetMasteryArray())
        if (!GetMasteryData(row.id)) _marsteryData.push_back({row.id});
}

MasteryData* MasteryDataSet::GetMasteryData(int idx) { return FindBy(_marsteryData, &MasteryData::idx, idx); }
