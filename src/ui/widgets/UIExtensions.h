// Small operations on the nodes of a screen.
#pragma once

#include <vector>

#include "engine/scene/Node.h"

// Shows the entry with this index and hides the others; all of them for an index outside the list.
void ShowOnly(const std::vector<Node*>& nodes, int index);
void ShowAll(const std::vector<Node*>& nodes, bool shown);

// Each moves one edge to this distance inside its anchor, and leaves the opposite edge where it is.
namespace RectTransformExtensions {
void SetLeft(Node& rect, double left);
void SetRight(Node& rect, double right);
void SetTop(Node& rect, double top);
void SetBottom(Node& rect, double bottom);
}  // namespace RectTransformExtensions
