// A recycling list that calls back for each cell that comes into view: <list is="UEListContainer">, or <hlist>, around
// a cell that is a UEListComponent.
#pragma once

#include "engine/canvas/Widgets.h"

class UEListComponent : public Component {
public:
    int index = -1;  // of the entry that it shows
    int group = -1;  // for its screen's own use
};

class UEListContainer : public RecyclingList {
public:
    using OnUpdateItem = std::function<void(int index, UEListComponent& cell)>;

    // Begins at the top. `countPerLine` 0: as many as fit.
    void InitListData(int entries, int countPerLine, double bottomMargin, OnUpdateItem onUpdateItem);
    void RefreshAll() { Refresh(); }
    void RefreshAll(int entries);  // stays where it is scrolled to
    void ClearList() { RefreshAll(0); }

    void CenterItem(int line) { ShowItem(line * InLine()); }
    void MoveToTop();

    int Count() const { return dataCount; }
    std::vector<UEListComponent*> GetItems() const;  // those in view

private:
    int dataCount = 0;
};
