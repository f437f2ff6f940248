#include "engine/canvas/Layout.h"

#include <algorithm>

#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"

COMPONENT(Row)
COMPONENT(Column)
COMPONENT(Grid)

template <class Visit>
static void EachFlowing(const Node& node, Visit visit) {
    for (const auto& child : node.children)
        if (child->ActiveSelf() && child->box && child->box->flows) visit(*child, *child->box);
}

static double Outer(const Box& box, int axis) { return box.wanted[axis] + box.margin.Sum(axis); }

static double Largest(const Node& node, int axis) {
    double largest = 0;
    EachFlowing(node, [&](Node&, const Box& box) { largest = std::max(largest, Outer(box, axis)); });
    return largest;
}

static int FlowingCount(const Node& node) {
    int count = 0;
    EachFlowing(node, [&](Node&, const Box&) { count++; });
    return count;
}

static double Gaps(int count, double gap) { return std::max(count - 1, 0) * gap; }

int HowManyFit(double length, double gap, double room) {
    return length + gap > 0 ? std::max(int((room + gap + 1e-6) / (length + gap)), 1) : 1;
}

double LayoutGroup::Inner(int axis) const { return node->Size()[axis] - padding.Sum(axis); }

namespace {

// One axis of a group's rectangle, counted as one reads: from the left, or from the top.
struct Ruler {
    Ruler(const LayoutGroup& group, int axis)
        : axis(axis), whole(group.node->Size()[axis]), start(axis == kX ? group.padding.left : group.padding.top) {}

    // `outer` includes the child's margins.
    void Put(Node& child, double from, double outer) const {
        Box& box = *child.box;
        const double length = std::max(outer - box.margin.Sum(axis), 0.0);
        const double low = (axis == kX ? start + from : whole - start - from - outer) + box.margin.Low(axis);
        const double anchor = whole * (box.anchorMin[axis] + box.Span(axis) * box.pivot[axis]);
        (axis == kX ? child.position.x : child.position.y) = low + length * box.pivot[axis] - anchor;
        if (box.fits[size_t(axis)] || box.Span(axis) > 0) box.size[axis] = length - whole * box.Span(axis);
    }

    const int axis;
    const double whole, start;
};

}  // namespace

// ---- Rows and columns

static double OuterIn(double room, const Box& box, int axis) {
    return box.Span(axis) > 0 ? room * box.Span(axis) : Outer(box, axis);
}

double LineGroup::RoomWanted(int axis) const {
    if (axis != way) return padding.Sum(axis) + Largest(*node, axis);
    double sum = padding.Sum(axis) + Gaps(FlowingCount(*node), gap[axis]), weights = 0, perWeight = 0;
    EachFlowing(*node, [&](Node&, const Box& box) {
        if (box.Span(axis) < 1 || box.grow <= 0) return void(sum += Outer(box, axis));
        weights += box.grow;
        perWeight = std::max(perWeight, Outer(box, axis) / box.grow);
    });
    return sum + weights * perWeight;
}

void LineGroup::ArrangeChildren(int axis) { axis == way ? ArrangeAlong() : ArrangeAcross(axis); }

// A text of one line can be written smaller, so it gives way where a row is too short.
static bool GivesWay(const Node& child, int axis) {
    const Text* text = axis == kX && child.box->fits[kX] ? child.Get<Text>() : nullptr;
    return text && !text->wrap;
}

void LineGroup::ArrangeAlong() {
    const double room = Inner(way) - Gaps(FlowingCount(*node), gap[way]);
    double spare = room, weights = 0, texts = 0;
    EachFlowing(*node, [&](Node& child, const Box& box) {
        if (box.Span(way) >= 1) weights += box.grow;
        else spare -= OuterIn(room, box, way);
        if (GivesWay(child, way)) texts += Outer(box, way);
    });
    const double lent = std::clamp(-spare, 0.0, texts), kept = texts > 0 ? 1 - lent / texts : 1;
    spare += lent;
    const double perWeight = weights > 0 ? std::max(spare, 0.0) / weights : 0;
    const Ruler ruler(*this, way);
    double from = (spare - perWeight * weights) * Before(way);
    EachFlowing(*node, [&](Node& child, const Box& box) {
        double outer = box.Span(way) >= 1 ? perWeight * box.grow : OuterIn(room, box, way);
        if (GivesWay(child, way)) outer *= kept;
        ruler.Put(child, from, outer);
        from += outer + gap[way];
    });
}

void LineGroup::ArrangeAcross(int axis) {
    const double room = Inner(axis);
    const Ruler ruler(*this, axis);
    EachFlowing(*node, [&](Node& child, const Box& box) {
        const double outer = OuterIn(room, box, axis);
        ruler.Put(child, (room - outer) * Before(axis), outer);
    });
}

// ---- Grids

double Grid::CellLength(int axis) const { return cell[axis] > 0 ? cell[axis] : Largest(*node, axis); }

int Grid::Columns() const {
    if (columns > 0) return columns;
    return node->box->Fits(kX) ? std::max(FlowingCount(*node), 1) : HowManyFit(CellLength(kX), gap.x, Inner(kX));
}

int Grid::Count(int axis) const {
    const int children = FlowingCount(*node), perLine = Columns();
    if (axis == kY) return (children + perLine - 1) / perLine;
    return node->box->Fits(kX) ? std::min(perLine, children) : perLine;
}

double Grid::RoomWanted(int axis) const {
    const int count = Count(axis);
    return padding.Sum(axis) + count * CellLength(axis) + Gaps(count, gap[axis]);
}

void Grid::ArrangeChildren(int axis) {
    const int count = Count(axis), perLine = Columns();
    const double room = Inner(axis) - Gaps(count, gap[axis]);
    double length = CellLength(axis);
    int cells = 0;
    EachFlowing(*node, [&](Node&, const Box& box) {
        cells++;
        if (cell[axis] <= 0 && box.Span(axis) > 0) length = room / count;
    });
    const Ruler ruler(*this, axis);
    const double first = (room - count * length) * Before(axis);
    int index = 0;
    EachFlowing(*node, [&](Node& child, const Box& box) {
        const int place = axis == kX ? index % perLine : index / perLine;
        const double outer = box.Fits(axis) || box.Span(axis) > 0 ? length : Outer(box, axis);
        const int missing =
            axis == kX && centerLastLine && index >= cells - cells % perLine ? perLine - cells % perLine : 0;
        ruler.Put(child, first + (place + missing / 2.0) * (length + gap[axis]) + (length - outer) / 2, outer);
        index++;
    });
}

// ---- The passes

static double ContentLength(const Node& node, int axis) {
    double length = node.box->clips ? 0 : Largest(node, axis);
    for (const auto& component : node.components) length = std::max(length, component->RoomWanted(axis));
    return length;
}

// `asked`: its parent's length follows what it wants. Content is measured only where it matters: texts are dear.
static void Measure(Node& node, int axis, bool asked) {
    Box& box = *node.box;
    const bool spans = box.Span(axis) > 0, byContent = spans ? asked : box.fits[size_t(axis)];
    for (const auto& child : node.children) {
        Box* inner = child->box.get();
        if (!inner) continue;
        if (axis == kX) inner->reached = child->ActiveSelf() && !Canvas::SwitchedOff(*child);
        if (inner->reached) Measure(*child, axis, byContent && inner->flows && !box.clips);
    }
    box.wanted[axis] = byContent ? ContentLength(node, axis) : spans ? 0 : box.size[axis];
    if (byContent && !spans) box.size[axis] = box.wanted[axis];
}

static void Arrange(Node& node, int axis) {
    for (const auto& component : node.components)
        if (component->enabled) component->ArrangeChildren(axis);
    for (const auto& child : node.children)
        if (child->box && child->box->reached) Arrange(*child, axis);
}

static bool HasOwnSize(const Box& box) { return box.anchorMin == box.anchorMax && !box.fits[kX] && !box.fits[kY]; }

void LayoutNow(Node& node) {
    if (!node.box) return;
    // Its size may come from above, and a pass from there ends at what is hidden.
    if (node.Parent() && node.Parent()->box && !HasOwnSize(*node.box)) {
        LayoutNow(*node.Parent());
        if (node.ActiveSelf() && !Canvas::SwitchedOff(node)) return;
    }
    for (const int axis : {kX, kY}) {
        Measure(node, axis, false);
        Arrange(node, axis);
    }
}
