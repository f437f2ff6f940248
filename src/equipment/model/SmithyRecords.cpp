/*
 * Keeps the player's list of smithy steps in line with the table and sums the bonuses of the
 * released ones. InitializeDataSet drops steps whose row is gone and adds new rows as unreleased,
 * then UpdateStat rebuilds the sum.
 */
#include "equipment/model/SmithyRecords.h"

#include <algorithm>

#include "core/Lists.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"

const SmithySpecData* SmithyData::SpecData() const { return SpecDataManager::GetSmithySpecData(id); }

void SmithyDataSet::InitializeDataSet() {
    const bool isNew = smithyDataList.empty();
    std::erase_if(smithyDataList, [](const SmithyData& step) { return !step.SpecData(); });
    for (const SmithySpecData& row : SpecDataManager::Spec().spec_smithy)
        if (!FindBy(smithyDataList, &SmithyData::id, row.id)) smithyDataList.push_back({row.id});
    UpdateStat();
    // Rows added to a loaded record stay at the end of the list, so its order by id is not
    // certain.
    if (isNew) std::ranges::sort(smithyDataList, {}, &SmithyData::id);
    else CheckReleaseNoti();
}

void SmithyDataSet::UpdateStat() {
    // Starting from zero lets this run after any change without counting a step twice.
    SmithyStat = Stat::zero;
    for (const SmithyData& step : smithyDataList)
        if (const SmithySpecData* row = step.isOpen ? step.SpecData() : nullptr)
            SmithyStat.AddValueByKey(row->stat_key, row->stat_value);
}
