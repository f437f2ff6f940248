// The smithy turns the levels of three SSS pieces of a kind into bonuses that stay for good.
#pragma once

#include <vector>

#include "data/Stat.h"
#include "engine/base/Fields.h"
#include "equipment/model/EquipmentSpecs.h"

// One step of the smithy's ladders.
struct SmithyData {
    int id = 0;
    bool isOpen = false;  // released, for good
    FIELDS(id, isOpen)

    const SmithySpecData* SpecData() const;
};

// The bonuses that SSS equipment has released.
class SmithyDataSet {
public:
    std::vector<SmithyData> smithyDataList;  // one for each row of the table
    FIELDS(smithyDataList)

    Stat SmithyStat;  // the sum of the released steps

    void InitializeDataSet();  // after making or loading a record
    void UpdateStat();
    bool HasReleasemithyStat(eEquipType equipType, eWeaponClass weaponClass) const;  // a step could be released now
    void CheckReleaseNoti() const;
};
