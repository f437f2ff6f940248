#include "engine/canvas/TouchArea.h"

#include <algorithm>
#include <typeinfo>

#include "engine/canvas/Widgets.h"

bool TouchArea::IsControl(const Node& node) {
    return std::ranges::any_of(node.components, [](const auto& component) {
        const auto* taker = dynamic_cast<const Touchable*>(component.get());
        return taker && taker->enabled && taker->TakesTouches() && typeid(*taker) != typeid(Touchable) &&
               !dynamic_cast<const Blocker*>(taker) && !dynamic_cast<const ScrollView*>(taker);
    });
}

Rect TouchArea::Of(const Node& node) {
    constexpr double kLeastScale =
        0.5;  // below it the area shrinks too, or all buttons of a window that pops in would pile up
    const Rect area = node.Area();
    if (area.width <= 0 || area.height <= 0 || !IsControl(node)) return area;
    Vec2 size{area.width, area.height};
    for (const int axis : {kX, kY})
        size[axis] = std::max(size[axis], kSmallest / std::max(std::abs(node.WorldScale()[axis]), kLeastScale));
    return Rect::Around(area.Center(), size);
}

bool TouchArea::Contains(const Node& node, Vec2 screen, bool held) {
    constexpr double kStretch = 1.06;  // buttons are squashed below the finger, which must not lose their edge by it
    const Vec2 scale = node.WorldScale();
    if (scale.x * scale.y == 0) return false;
    const Rect area = Of(node);
    const Vec2 fromMiddle = Input::Within(node, screen) - area.Center();
    return area.Contains(area.Center() + fromMiddle / (held ? kStretch : 1));
}
