/*
 * Draws one frame, the world first and the canvases over it. Collect flattens the tree into a
 * list, passing transform and tint down from parent to child, and DrawWorld sorts that list before
 * it draws. The list holds bare pointers, so no visual may go away until it has been drawn.
 */
#include "engine/drawing/Render.h"

#include <algorithm>
#include <tuple>
#include <vector>

#include "engine/canvas/Widgets.h"
#include "engine/world/Camera.h"

namespace {

struct Placed {
    Visual* visual;
    Transform place;
    Color tint;
    int rank;  // in the tree
    // The sort is not stable, so the rank settles ties: with equal layer and order, what comes
    // later in the tree is drawn on top.
    auto Order() const { return std::tuple(visual->layer, visual->order, rank); }
};

void Collect(const Node& node, const Transform& above, Color tint, std::vector<Placed>& found) {
    // Ends the walk for the whole branch. Canvases are left to Frame, which would otherwise draw
    // them twice.
    if (!node.Active() || node.Get<Canvas>()) return;
    const Transform place = above * node.DrawnInParent();
    if (const Group* group = node.Get<Group>()) tint = tint * Color().WithAlpha(group->alpha);
    for (const auto& component : node.components)
        if (auto* visual = dynamic_cast<Visual*>(component.get()); visual && visual->enabled)
            found.push_back({visual, place, tint, int(found.size())});
    for (const auto& child : node.children) Collect(*child, place, tint, found);
}

// A visual may leave the painter changed, so each one starts from fresh values.
void Prepare(Painter& painter, const Transform& place, Color tint) {
    painter.place = place;
    painter.tint = tint;
    painter.look = Look::Normal;
    painter.glow = 0;
}

void DrawWorld(Painter& painter, const Node& root, const Camera& camera) {
    std::vector<Placed> visuals;
    Collect(root, camera.WorldToScreen(), {}, visuals);
    std::ranges::sort(visuals, {}, &Placed::Order);
    for (const Placed& placed : visuals) {
        Prepare(painter, placed.place, placed.tint);
        Faults::Guard(placed.visual->node->name, "Draw", [&] { placed.visual->Draw(painter); });
    }
}

}  // namespace

void Render::Frame(Painter& painter, Node& root) {
    if (const Camera* camera = Camera::Main(); camera && !cover) DrawWorld(painter, root, *camera);
    const double scale = Screen::PixelsPerUnit();
    for (const Canvas* canvas : Canvas::Roots()) {
        // A canvas with the same order as the cover is still drawn, and so is the cover itself.
        if (cover && canvas->order < cover->order) continue;
        Prepare(painter, {scale, 0, 0, scale, Screen::FromCanvas({})}, {});
        Faults::Guard(canvas->node->name, "Draw", [&] { canvas->Draw(painter); });
    }
}
