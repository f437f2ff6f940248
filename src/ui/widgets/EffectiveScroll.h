// A recycling list that holds its entries and hands each to the cell that shows it: <list is="EffectiveScroll">, or
// <hlist>; with `perLine` a grid.
#pragma once

#include "engine/canvas/Widgets.h"

class EffectiveScroll : public RecyclingList {
public:
    // `Item` is the component of the cell, with an `UpdateView(const Data&)`: `list->SetCellDatas<TitleCell>(titles)`.
    template <class Item, class Data>
    void SetCellDatas(std::vector<Data> cellDatas) {
        count = [size = int(cellDatas.size())] { return size; };
        bind = [cellDatas = std::move(cellDatas)](Node& cell, int index) {
            Ref(cell.Get<Item>())->UpdateView(cellDatas.at(size_t(index)));
        };
        Reload();
    }
    void OnDataChanged() { Refresh(); }
};
