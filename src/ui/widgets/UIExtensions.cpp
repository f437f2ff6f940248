/*
 * Switches lists of nodes on and off and moves single edges of a box. The four edge setters share
 * SetEdge; right and top pass a negated distance, because inward runs against the axis there.
 */
#include "ui/widgets/UIExtensions.h"

void ShowOnly(const std::vector<Node*>& nodes, int index) {
    for (int i = 0; Node * node : nodes) node->SetActive(i++ == index);
}

void ShowAll(const std::vector<Node*>& nodes, bool shown) {
    for (Node* node : nodes) node->SetActive(shown);
}

// `side`: 0 is the low edge, 1 the high one.
static void SetEdge(Node& rect, int axis, size_t side, double fromAnchor) {
    Box& box = *rect.box;
    Vec2 position = rect.position;
    // The position is that of the pivot, so both edges are derived from it, one is replaced, and
    // size and position are worked out again. At position 100, size 40 and pivot 0.5 the edges are
    // 80 and 120; moving the low one to 60 gives size 60 and position 90.
    const double low = position[axis] - box.size[axis] * box.pivot[axis];
    std::array edges{low, low + box.size[axis]};
    edges[side] = fromAnchor;
    box.size[axis] = edges[1] - edges[0];
    box.fits[size_t(axis)] = false;
    position[axis] = edges[0] + box.size[axis] * box.pivot[axis];
    rect.position = position;
}

void RectTransformExtensions::SetLeft(Node& rect, double left) { SetEdge(rect, kX, 0, left); }
void RectTransformExtensions::SetRight(Node& rect, double right) { SetEdge(rect, kX, 1, -right); }
void RectTransformExtensions::SetTop(Node& rect, double top) { SetEdge(rect, kY, 1, -top); }
void RectTransformExtensions::SetBottom(Node& rect, double bottom) { SetEdge(rect, kY, 0, bottom); }
