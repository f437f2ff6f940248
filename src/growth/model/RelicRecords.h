// The player's relics, and the sums of their numbered effects, which rules all over the game read.
#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Notice.h"

struct RelicData {
    int id = 0;
    int level = 0;
    int usedStone = 0;  // spent on its levels since it was drawn or last reset
    FIELDS(id, level, usedStone)
};

struct RelicStatData {
    int id = 0;  // of the effect
    float relicValue = 0;
    float GetRelicValue() const { return relicValue; }
};

class RelicsDataSet {
public:
    inline static Notice<> OnUpdateRelics;

    std::vector<std::shared_ptr<RelicData>> relicDatas;  // in the order drawn
    int relicGrade = 1;                                  // the tier of the collection, 1 to 5
    FIELDS(relicDatas, relicGrade)

    std::shared_ptr<RelicData> GetRelicData(int id) const;      // empty: not owned
    const RelicStatData* GetRelicStatData(int effectId) const;  // null: no relic has this effect
    int GetRelicGrade() const { return relicGrade; }
    int GetRelicCnt() const { return int(relicDatas.size()); }
    bool IsMaxRelicGrade() const;  // every relic of the tier is owned
    void RefreshStatData();        // after loading, and after every change of a relic

private:
    void AddEffect(int effectId, float value);

    std::unordered_map<int, RelicStatData> relicStatDataDic;
};
