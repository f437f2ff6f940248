// The player's relics, and the sums of their numbered effects, which rules all over the game read.
#pragma once

#include <array>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Notice.h"

struct RelicsSpecData;

struct RelicEffect {
    int id = 0;  // a Relic; 0: none
    float value = 0;
};
std::array<RelicEffect, 2> EffectsAt(const RelicsSpecData& row, int level);

struct RelicData {
    int id = 0;
    int level = 0;
    int usedStone = 0;  // spent on its levels since it was drawn or last reset
    FIELDS(id, level, usedStone)
};

struct RelicStatData {
    int id = 0;  // of the effect
    float relicValue = 0;
};

class RelicsDataSet {
public:
    inline static Notice<> OnUpdateRelics;

    std::vector<std::shared_ptr<RelicData>> relicDatas;  // in the order drawn
    int relicGrade = 1;                                  // the tier of the collection, 1 to 5
    FIELDS(relicDatas, relicGrade)

    std::shared_ptr<RelicData> GetRelicData(int id) const;      // empty: not owned
    const RelicStatData* GetRelicStatData(int effectId) const;  // null: no relic has this effect
    int GetRelicCnt() const { return int(relicDatas.size()); }
    bool IsMaxRelicGrade() const;  // every relic of the tier is owned
    void RefreshStatData();        // after loading, and after every change of a relic

    // One of the tier that the player lacks; those of the first tier come in order. Empty: there is none left.
    std::shared_ptr<RelicData> CreateRandomRelic();

    // ---- For the developer
    void MaxLevelUp();
    void CreateAllRelics();
    void ResetData();

private:
    std::shared_ptr<RelicData> Append(int id);
    void AddEffect(const RelicEffect& effect);

    std::unordered_map<int, RelicStatData> relicStatDataDic;
};
