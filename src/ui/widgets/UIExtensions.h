// Small operations on the nodes of a screen.
#pragma once

#include <vector>

#include "engine/scene/Template.h"

// Shows the entry with this index and hides the others; all of them for an index outside the list.
void ShowOnly(const std::vector<Node*>& nodes, int index);
void ShowAll(const std::vector<Node*>& nodes, bool shown);

// Shows a clone of `cell` for each of the items and hides the rest: `bind(cell, item)` fills each, in order.
template <class Cell, class Items, class Bind>
std::vector<Cell*> BindCells(Cell* cell, Items&& items, Bind bind) {
    std::vector<Cell*> cells = ShowCells(cell, std::size(items));
    for (auto next = cells.begin(); auto&& item : items) bind(**next++, item);
    return cells;
}

// Each moves one edge to this distance inside its anchor, and leaves the opposite edge where it is.
namespace RectTransformExtensions {
void SetLeft(Node& rect, double left);
void SetRight(Node& rect, double right);
void SetTop(Node& rect, double top);
void SetBottom(Node& rect, double bottom);
}  // namespace RectTransformExtensions
