#include <algorithm>

#include "engine/canvas/Layout.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"

COMPONENT(Canvas)
COMPONENT(Group)

static std::vector<Canvas*>& All() {
    static auto& all = *new std::vector<Canvas*>;  // outlives every canvas
    return all;
}

Canvas::Canvas() { All().push_back(this); }
Canvas::~Canvas() { std::erase(All(), this); }

bool Canvas::IsRoot() const { return !node->Parent() || !node->Parent()->box; }

std::vector<Canvas*> Canvas::Roots() {
    std::vector<Canvas*> roots;
    for (Canvas* canvas : All())
        if (canvas->node && canvas->Alive() && canvas->Active() && canvas->IsRoot()) roots.push_back(canvas);
    std::ranges::stable_sort(roots, {}, &Canvas::order);
    return roots;
}

bool Canvas::SwitchedOff(const Node& node) {
    return std::ranges::any_of(node.components, [](const auto& component) {
        return !component->enabled && dynamic_cast<const Canvas*>(component.get());
    });
}

void Canvas::CoverScreen() {
    if (!node->box) node->box = std::make_unique<Box>();
    node->box->pivot = {};
    node->SetSize(Screen::CanvasSize());
}

void Canvas::TemplateFilled() {
    if (IsRoot()) CoverScreen();
}

void Canvas::LayOut() {
    CoverScreen();
    LayoutNow(*node);
}

static Transform ScaledAbout(Vec2 point, double scale) { return {scale, 0, 0, scale, point * (1 - scale)}; }

static void DrawVisuals(const Node& node, Painter& painter) {
    for (const auto& component : node.components) {
        auto* visual = dynamic_cast<Visual*>(component.get());
        if (!visual || !visual->enabled) continue;
        const PainterState state(painter);
        Faults::Guard(node.name, "Draw", [&] { visual->Draw(painter); });
    }
}

static void DrawNode(const Node& node, Painter& painter, bool clipped) {
    constexpr double kOverhang = 60;  // of badges and glows beyond the cell that they sit on
    if (!node.Active() || node.scale.x * node.scale.y == 0 || Canvas::SwitchedOff(node)) return;
    const PainterState state(painter);
    const Rect area = node.Area();
    painter.place = painter.place * node.Local() * ScaledAbout(area.Center(), node.drawnScale);
    if (clipped && area.width * area.height > 0 && !painter.Sees(area.Grown(kOverhang))) return;
    if (const Group* group = node.Get<Group>(); group && group->enabled) {
        if (group->alpha <= 0) return;
        painter.tint = painter.tint * Color().WithAlpha(group->alpha);
        if (group->look != Look::Normal) painter.look = group->look;
    }

    DrawVisuals(node, painter);
    const bool clips = node.box && node.box->clips;
    if (clips) painter.PushClip(area);
    for (const auto& child : node.children) DrawNode(*child, painter, clipped || clips);
    if (clips) painter.PopClip();
}

void Canvas::Draw(Painter& painter) const {
    const PainterState state(painter);
    if (node->Parent()) painter.place = painter.place * node->Parent()->World();
    DrawNode(*node, painter, false);
}
