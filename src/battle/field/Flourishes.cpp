#include "battle/field/Flourishes.h"

#include <algorithm>
#include <random>

#include "engine/scene/Template.h"

COMPONENT(Flash)
COMPONENT(Lightning)
COMPONENT(Cue)

static double Share(double time, double of) { return of > 0 ? std::clamp(time / of, 0.0, 1.0) : 1; }

double Flash::Strength(double time) const {
    const double rising = Share(time, fadeIn);
    return seconds == 0 ? rising : std::min(rising, Share(seconds - time, fadeOut < 0 ? seconds / 2 : fadeOut));
}

void Flash::Draw(Painter& painter) {
    constexpr double kPulseDegrees = 900;  // a second
    const double time = age - delay;
    if (time < 0 || (seconds != 0 && time >= seconds)) return;
    const double way = Curved(curve, Share(time, change > 0 ? change : seconds));
    const Vec2 scale = (from + (to - from) * way) * (1 + pulse * Heading(time * kPulseDegrees).y);
    const PainterState before(painter);
    painter.place =
        painter.place * Transform::Place(start + (end - start) * way, sweep * way + spin * time, scale.x, scale.y);
    painter.look = look;
    painter.glow = glow;
    const Color now = Mix(color, endColor.value_or(color), Share(time, seconds));
    painter.Picture(sprite, Rect::Pivoted(size, pivot), now * Color().WithAlpha(Strength(time)));
}

void Lightning::Shown() {
    static unsigned bolts = 0;
    age = 0;
    seed = ++bolts * 7919;
}

void Lightning::Draw(Painter& painter) {
    constexpr double kKink = 0.55, kSway = 0.38, kFlicker = 0.06;
    if (age >= seconds || length <= 0) return;
    std::mt19937 source(seed + unsigned(age / kFlicker));  // not the game's: a look must not change a seeded run
    const int kinks = std::max(2, int(length / kKink));
    const Color fade = Color().WithAlpha(Share(seconds - age, seconds / 2));
    std::vector<RibbonPoint> bolt;
    for (int i = 0; i <= kinks; i++) {
        const double sway = i == 0 || i == kinks ? 0 : kSway * (2 * double(source()) / double(source.max()) - 1);
        bolt.push_back({{sway, length * i / kinks}, width, color * fade});
    }
    const PainterState before(painter);
    painter.glow = 0.2;
    painter.Ribbon(bolt);
    for (RibbonPoint& point : bolt) point = {point.at, width * 0.4, fade};
    painter.Ribbon(bolt);
}

void Cue::Shown() {
    After(delay, [this] { ShowChildren(node->Active()); }).For(this);
}

void Cue::ShowChildren(bool shown) {
    for (const auto& child : node->children) child->SetActive(shown);
}
