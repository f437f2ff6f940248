#include "growth/model/RelicRecords.h"

#include <algorithm>

#include "core/Lists.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"

std::shared_ptr<RelicData> RelicsDataSet::GetRelicData(int id) const { return FindBy(relicDatas, &RelicData::id, id); }

const RelicStatData* RelicsDataSet::GetRelicStatData(int effectId) const {
    const auto found = relicStatDataDic.find(effectId);
    return found == relicStatDataDic.end() ? nullptr : &found->second;
}

bool RelicsDataSet::IsMaxRelicGrade() const {
    return std::ranges::all_of(SpecDataManager::GetRelicsArray(), [&](const RelicsSpecData& row) {
        return row.grade != relicGrade || GetRelicData(row.id);
    });
}

void RelicsDataSet::RefreshStatData() {
    relicStatDataDic.clear();
    for (const auto& relic : relicDatas) {
        const RelicsSpecData* row = SpecDataManager::GetRelicSpecData(relic->id);
        if (!row || relic->level < 1) continue;
        const float levelsGained = float(relic->level - 1);
        AddEffect(row->stats_1, row->n_value_1 + row->up_value_1 * levelsGained);
        AddEffect(row->stats_2, row->n_value_2 + row->up_value_2 * levelsGained);
    }
}

void RelicsDataSet::AddEffect(int effectId, float value) {
    if (effectId == 0) return;
    RelicStatData& sum = relicStatDataDic[effectId];
    sum.id = effectId;
    sum.relicValue += value;
}
