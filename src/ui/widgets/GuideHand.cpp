#include "ui/widgets/GuideHand.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"

COMPONENT(GuideHand)

// The hand reaches in from the middle of the screen, so that it is never cut off at an edge.
void GuideHand::PointAt(Vec2 target) {
    const Vec2 inward = Screen::CanvasSize() / 2 - target;
    node->SetWorldPosition({target, 0});
    node->scale = {inward.x < 0 ? -1.0 : 1.0, inward.y > 0 ? -1.0 : 1.0, 1};
    const double reach = 50 + 7 * std::sin(Clock::real * 7);
    hand->position = {reach, -reach, 0};
}

// Near the inner end of a wide control, beside its own words and those around it.
void GuideHand::PointInto(const Rect& control, Vec2 aside) {
    constexpr double kFromEnd = 56;
    const double toEnd = std::max(control.width / 2 - kFromEnd, 0.0);
    const double inward = Screen::CanvasSize().x / 2 - control.Center().x;
    PointAt(control.Center() + Vec2(std::copysign(toEnd, inward), 0) + aside);
}

void GuideHand::Encircle(const Rect& control) {
    constexpr double kLine = 16, kSmallest = 104, kLargest = 150;
    const double across = std::clamp(std::hypot(control.width, control.height) + kLine, kSmallest, kLargest);
    ring->SetSize({across, across});
    PointAt(control.Center());
}
