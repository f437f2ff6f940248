// Fills a list of stat rows from one stat, and shows what adding another would make of it.
#pragma once

#include <vector>

#include "engine/scene/Scene.h"
#include "rules/Stat.h"

class StatUI;

class StatUISet : public Component {
public:
    void UpdateView();       // each row shows the sum, and the difference
    void UpdateGradeView();  // each row keeps the present value, and its NextGradeText shows the sum

    Stat BindedData;
    Stat CompareSource;  // the change; all zero: none
    std::vector<StatUI*> statUIList;
    SCENE(Component, statUIList)

private:
    bool Compares() const { return BindedData != Stat::zero && CompareSource != Stat::zero; }
    float Difference(const StatUI& row) const;
};
