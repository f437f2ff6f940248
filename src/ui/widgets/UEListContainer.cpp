/*
 * Turns the recycling list's binding into one callback with an index and a UEListComponent.
 * InitListData sets the layout and the callbacks before it reloads with the new number of entries;
 * RefreshAll alone changes the number and keeps the rest.
 */
#include "ui/widgets/UEListContainer.h"

#include "engine/scene/Template.h"

COMPONENT(UEListComponent)
COMPONENT(UEListContainer)

void UEListContainer::InitListData(int entries, int countPerLine, double bottomMargin, OnUpdateItem onUpdateItem) {
    // The count stays 0 until RefreshAll at the end, so the new entries are not asked for before
    // their callback is in place.
    ClearList();
    ScrollTo({}, 0);
    perLine = countPerLine;
    if (vertical) padding.bottom = bottomMargin;
    count = [this] { return dataCount; };
    bind = [onUpdateItem = std::move(onUpdateItem)](Node& cell, int index) {
        UEListComponent& item = *Ref(cell.Get<UEListComponent>());
        item.index = index;
        onUpdateItem(index, item);
    };
    RefreshAll(entries);
}

void UEListContainer::RefreshAll(int entries) {
    dataCount = entries;
    Reload();
}

void UEListContainer::MoveToTop() {
    constexpr double kSecondsFromTheEnd = 1 / 3.0;
    const Vec2 position = Position();
    // The time grows with the way to go: a third of a second from 0, half of that from 0.5, none
    // at the top.
    SetPosition({position.x, 1}, (1 - position.y) * kSecondsFromTheEnd);
}

std::vector<UEListComponent*> UEListContainer::GetItems() const {
    std::vector<UEListComponent*> items;
    for (const Node* cell : Cells()) items.push_back(cell->Get<UEListComponent>());
    return items;
}
