// Fills a list of stat rows from one stat, and shows what adding another would make of it.
#pragma once

#include <vector>

#include "data/Stat.h"
#include "engine/scene/Scene.h"

class StatUI;

class StatUISet : public Component {
public:
    void UpdateView();       // each row shows the sum, and the difference
    void UpdateGradeView();  // each row keeps the present value, and its NextGradeText shows the sum

    Stat BindedData;
    Stat CompareSource;  // the change; all zero: none
    std::vector<StatUI*> statUIList;
    bool percentCheck = true;  // flat values include their own fraction, as the hero's do
    bool changedOnly = false;  // UpdateView leaves out what stays as it is
    SCENE(Component, statUIList, percentCheck, changedOnly)

private:
    bool Compares() const { return BindedData != Stat::zero && CompareSource != Stat::zero; }
    std::string ValueOf(const Stat& stat, const StatUI& row) const;
    double Difference(const StatUI& row) const;  // of the two values as they are shown
};
