/*
 * Keeps the owned relics and a lookup of their summed effects, which is derived from them and
 * rebuilt as a whole. Adding a relic or changing its level does not touch the sums, so
 * RefreshStatData must follow; the draw and the developer's helpers call it themselves.
 */
#include "growth/model/RelicRecords.h"

#include <algorithm>

#include "core/Lists.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "growth/model/GrowthSpecs.h"

std::array<RelicEffect, 2> EffectsAt(const RelicsSpecData& row, int level) {
    // Level 1 gives the bare base value: with a base of 10 and 2 per level, level 5 gives 10 + 2 *
    // 4 = 18.
    const float levelsGained = float(level - 1);
    return {{{row.stats_1, row.n_value_1 + row.up_value_1 * levelsGained},
             {row.stats_2, row.n_value_2 + row.up_value_2 * levelsGained}}};
}

std::shared_ptr<RelicData> RelicsDataSet::GetRelicData(int id) const { return FindBy(relicDatas, &RelicData::id, id); }

// The pointer leads into the map, so it must not be kept across RefreshStatData, which clears it.
const RelicStatData* RelicsDataSet::GetRelicStatData(int effectId) const {
    const auto found = relicStatDataDic.find(effectId);
    return found == relicStatDataDic.end() ? nullptr : &found->second;
}

bool RelicsDataSet::IsMaxRelicGrade() const {
    return std::ranges::all_of(SpecDataManager::GetRelicsArray(), [&](const RelicsSpecData& row) {
        // Rows of other tiers pass unchecked, so a tier without rows counts as complete.
        return row.grade != relicGrade || GetRelicData(row.id);
    });
}

void RelicsDataSet::RefreshStatData() {
    relicStatDataDic.clear();
    for (const auto& relic : relicDatas) {
        const RelicsSpecData* row = SpecDataManager::GetRelicSpecData(relic->id);
        // Below level 1 the formula would fall under the base value, so such a relic adds nothing.
        if (!row || relic->level < 1) continue;
        for (const RelicEffect& effect : EffectsAt(*row, relic->level)) AddEffect(effect);
    }
}

void RelicsDataSet::AddEffect(const RelicEffect& effect) {
    if (effect.id == 0) return;
    // The first relic with an effect creates a zeroed entry and later ones add to it: 5 and 7 make
    // 12.
    RelicStatData& sum = relicStatDataDic[effect.id];
    sum.id = effect.id;
    sum.relicValue += effect.value;
}

std::shared_ptr<RelicData> RelicsDataSet::CreateRandomRelic() {
    std::vector<int> missing;
    for (const RelicsSpecData& row : SpecDataManager::GetRelicsArray())
        if (row.grade == relicGrade && !GetRelicData(row.id)) missing.push_back(row.id);
    if (missing.empty()) return nullptr;
    // `missing` keeps the order of the table, so its front is the next relic of the first tier.
    const auto relic = Append(relicGrade == 1 ? missing.front() : Random::Pick(missing));
    RefreshStatData();
    return relic;
}

std::shared_ptr<RelicData> RelicsDataSet::Append(int id) {
    // The caller and the list share one relic, so a change through either is seen by both.
    return relicDatas.emplace_back(std::make_shared<RelicData>(RelicData{.id = id, .level = 1}));
}

// ---- For the developer

void RelicsDataSet::MaxLevelUp() {
    for (const auto& relic : relicDatas)
        if (const RelicsSpecData* row = SpecDataManager::GetRelicSpecData(relic->id)) relic->level = row->max_level;
    RefreshStatData();
}

void RelicsDataSet::CreateAllRelics() {
    for (const RelicsSpecData& row : SpecDataManager::GetRelicsArray())
        if (!GetRelicData(row.id)) Append(row.id);
    RefreshStatData();
}

void RelicsDataSet::ResetData() { *this = {}; }
