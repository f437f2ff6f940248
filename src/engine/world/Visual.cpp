/*
 * Draws pictures, texts, trails and particles, and ages the last two. Trail and Particles each add
 * up their own clock, now, from FrameSeconds and store only starting values and times. Their frame
 * methods add and remove entries, while Draw works out fading and flight from the age of each
 * entry.
 */
#include "engine/world/Visual.h"

#include <algorithm>
#include <random>

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"

COMPONENT(Picture)
COMPONENT(Label)
COMPONENT(Trail)
COMPONENT(Particles)

double Visual::FrameSeconds() const { return node->box ? Clock::realFrame : Clock::gameFrame; }

void Picture::Draw(Painter& painter) {
    const PainterState before(painter);
    painter.look = look;
    painter.glow = glow;
    painter.Picture(sprite, Rect::Pivoted(size, pivot), color);
}

void Label::Draw(Painter& painter) {
    constexpr Vec2 kPadding{32, 20};
    const TextStyle& letters = Theme::Text(style);
    // The empty text measures one line, so height stays the height of a line however many the text
    // has.
    const double scale = height / TextLayout::Measure("", letters).y;
    const Rect area = Rect::Around({}, TextLayout::Measure(text, letters));
    const PainterState before(painter);
    painter.place = painter.place * Transform::Place({}, 0, scale, scale);
    // Stays readable on a unit that has turned around.
    if (painter.place.a * painter.place.d < painter.place.b * painter.place.c)
        painter.place = painter.place * Transform::Place({}, 0, -1, 1);
    if (!panel.empty() && !text.empty())
        painter.Panel(Theme::Panel(panel), Rect::Around({}, Vec2{area.width, area.height} + kPadding), {.a = color.a});
    painter.Letters(text, letters, area, color);
}

void Trail::Clear() { points.clear(); }

void Trail::AfterFrame() {
    now += FrameSeconds();
    std::erase_if(points, [this](const Point& point) { return now - point.time > seconds; });
    // A node at rest adds no points, so its trail runs out after `seconds`.
    if (const Vec2 at = node->Drawn().at; points.empty() || at != points.back().at) points.push_back({at, now});
}

void Trail::Draw(Painter& painter) {
    std::vector<RibbonPoint> ribbon;
    for (const Point& point : points) {
        // With 0.2 seconds, a point 0.05 old keeps 0.75 of its width and alpha.
        const double fresh = seconds > 0 ? 1 - (now - point.time) / seconds : 1;
        ribbon.push_back({point.at, width * fresh, color * Color().WithAlpha(fresh)});
    }
    const PainterState before(painter);
    // The points are not relative to the node; the inverse cancels its place, so the ribbon stays
    // where the node has passed.
    painter.place = painter.place * node->Drawn().Inverse();
    painter.glow = glow;
    painter.Ribbon(ribbon);
}

// Not the game's random source: another look must not change what a seeded run plays.
static double Chance(double from = 0, double to = 1) {
    static std::minstd_rand source;
    return from + (to - from) * double(source()) / double(source.max());
}

void Particles::Play() {
    playing = true;
    began = now;
    due = 0;
    Emit(burst);
}

void Particles::Stop() { playing = false; }

void Particles::Shown() {
    if (onShow) Play();
}

void Particles::Hidden() {
    Stop();
    bits.clear();
}

void Particles::Emit(int count) {
    const auto varied = [this](double value) { return value * (1 - variety * Chance()); };
    for (int i = 0; i < count; i++) {
        // The square root spreads the starts evenly over the ellipse instead of crowding its
        // middle; halving is needed because area is a full width and height.
        const Vec2 from = Heading(Chance(0, 360)) * (std::sqrt(Chance()) / 2);
        bits.push_back({{from.x * area.x, from.y * area.y},
                        direction + Chance(-spread, spread) / 2,
                        varied(speed),
                        varied(size),
                        Chance(-spin, spin),
                        now,
                        varied(seconds)});
    }
}

void Particles::EveryFrame() {
    // The clock and the removal run before the test of playing, so bits in the air still age after
    // Stop.
    now += FrameSeconds();
    std::erase_if(bits, [this](const Bit& bit) { return now - bit.born >= bit.life; });
    if (!playing) return;
    due += rate * FrameSeconds();
    Emit(int(due));
    // The fraction is carried over: at 30 a second and 60 frames a second, every other frame emits
    // one.
    due -= int(due);
    if (now - began < duration) return;
    if (!looping) Stop();
    else if (rate == 0) Play();
}

void Particles::Draw(Painter& painter) {
    static const Sprite dot("dot");
    const Sprite& picture = sprite ? sprite : dot;
    const Vec2 shape = picture.Size() / picture.Size().x;
    const PainterState before(painter);
    painter.glow = glow;
    for (const Bit& bit : bits) {
        const double age = now - bit.born, share = bit.life > 0 ? age / bit.life : 1;
        // The distance under drag in closed form, independent of the frame rate; it nears speed /
        // drag, so speed 2 with drag 4 never gets beyond 0.5.
        const double flown = bit.speed * (drag > 0 ? (1 - std::exp(-drag * age)) / drag : age);
        const Vec2 at = bit.from + Heading(bit.heading) * flown - Vec2{0, gravity * age * age / 2};
        // Most of the size change comes early: with grow 0.5, half of the life gives 0.625 of the
        // size.
        const double scale = bit.size * (1 + (grow - 1) * share * (2 - share));
        // A burst is at full strength until share 0.6 and then fades to 0; with a rate, bits also
        // fade in, so share 0.05 gives 0.4.
        const double fade = std::min(2.5 * (1 - share), rate > 0 ? 8 * share : 1);
        painter.place = before.place * Transform::Place(at, (aligned ? bit.heading : 0) + bit.spin * age, scale, scale);
        painter.Picture(picture, Rect::Around({}, shape),
                        Mix(color, endColor.value_or(color), share) * Color().WithAlpha(fade));
    }
}
