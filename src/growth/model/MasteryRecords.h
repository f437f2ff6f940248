// The levels of the mastery tree.
#pragma once

#include <vector>

#include "engine/base/Fields.h"

struct MasteryData {
    int idx = 0;  // the node
    int lv = 0;   // 0 to 5
    FIELDS(idx, lv)

    float GetValue() const;
};

class MasteryDataSet {
public:
    std::vector<MasteryData> _marsteryData;  // one for each node of the table
    FIELDS(_marsteryData)

    void Init() { InitializeDataCheck(); }  // of a new player
    void InitializeDataCheck();             // after loading: adds the nodes that the tables have gained
    MasteryData* GetMasteryData(int idx);   // null: no such node
};
