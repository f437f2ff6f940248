// The titles earned in the master dungeons. Every one gives its bonus for good; one of them may be shown.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/Stat.h"
#include "engine/base/Fields.h"

struct TitleSpecData;

class TitleData {
public:
    int _id = 0;
    FIELDS(_id)

    TitleData() = default;
    explicit TitleData(int id) : _id(id) {}

    int Id() const { return _id; }
    const TitleSpecData* SpecData() const;  // null: no such title
    std::string Name() const;
    float BonusValue() const;  // 0 when its row holds no number
    Stat TitleStat() const;    // the bonus, when it is a plain stat
    std::vector<std::string> StatDescriptions() const;
};

class TitleDataSet {
public:
    std::vector<std::shared_ptr<TitleData>> _titleDatas;  // in the order gained
    int _equippedItemId = 0;                              // the one shown; 0: none
    FIELDS(_titleDatas, _equippedItemId)

    std::vector<std::shared_ptr<TitleData>>& TitleDatas() { return _titleDatas; }
    bool IsExistId(int id) const { return Find(id) != nullptr; }
    void AddTitle(int id);                                    // tells the screens, and asks for a save
    std::shared_ptr<TitleData> GetEquippedTitleData() const;  // empty: none is shown
    bool TryEquipTitle(const TitleData& title);
    bool TryUnequipTitle(const TitleData& title);
    Stat GetStats() const;

private:
    std::shared_ptr<TitleData> Find(int id) const;
};
