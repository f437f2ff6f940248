#include "engine/base/Geometry.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Text.h"
#include "engine/canvas/Theme.h"

Transform Transform::Place(Vec2 at, double turn, double scaleX, double scaleY) {
    if (turn == 0) return {scaleX, 0, 0, scaleY, at};
    const double cosine = std::cos(turn * kDegrees), sine = std::sin(turn * kDegrees);
    return {cosine * scaleX, sine * scaleX, -sine * scaleY, cosine * scaleY, at};
}

Transform Transform::Inverse() const {
    const double area = a * d - b * c;
    if (area == 0) return {};
    Transform inverse{d / area, -b / area, -c / area, a / area, {}};
    inverse.at = -inverse(at);
    return inverse;
}

static uint8_t Byte(double share) { return uint8_t(std::lround(std::clamp(share, 0.0, 1.0) * 255)); }

Color Color::WithAlpha(double alpha) const { return {r, g, b, Byte(alpha)}; }

Color Color::operator*(Color o) const {
    const auto times = [](int x, int y) { return uint8_t((x * y + 127) / 255); };
    return {times(r, o.r), times(g, o.g), times(b, o.b), times(a, o.a)};
}

Color Mix(Color from, Color to, double share) {
    share = std::clamp(share, 0.0, 1.0);
    const auto mix = [share](int x, int y) { return uint8_t(std::lround(x + (y - x) * share)); };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

void Parse(std::string_view text, Color& color) {
    if (text.starts_with('$')) return void(color = Theme::Colour(text.substr(1)));
    uint32_t value = 0;
    const auto end = text.data() + text.size();
    const bool fits = (text.size() == 7 || text.size() == 9) && text[0] == '#';
    if (!fits || std::from_chars(text.data() + 1, end, value, 16).ptr != end)
        throw std::invalid_argument("a colour is written #rrggbb, #rrggbbaa or $name");
    if (text.size() == 7) value = value << 8 | 0xff;
    color = {uint8_t(value >> 24), uint8_t(value >> 16), uint8_t(value >> 8), uint8_t(value)};
}

static std::vector<double> Numbers(std::string_view text) {
    std::vector<double> numbers;
    for (const std::string_view part : Split(text, ' '))
        if (!part.empty()) Parse(part, numbers.emplace_back());
    return numbers;
}

void Parse(std::string_view text, Vec2& value) {
    const auto numbers = Numbers(text);
    if (numbers.empty() || numbers.size() > 2) throw std::invalid_argument("one or two numbers expected");
    value = {numbers.front(), numbers.back()};
}

void Parse(std::string_view text, Vec3& value) {
    const auto numbers = Numbers(text);
    if (numbers.size() < 2 || numbers.size() > 3) throw std::invalid_argument("two or three numbers expected");
    value = {numbers[0], numbers[1], numbers.size() > 2 ? numbers[2] : 0};
}

void Parse(std::string_view text, Insets& insets) {
    const auto n = Numbers(text);
    if (n.size() == 4) insets = {n[0], n[1], n[2], n[3]};
    else if (n.size() == 1 || n.size() == 2) insets = {n.front(), n.front(), n.back(), n.back()};
    else throw std::invalid_argument("one, two or four numbers expected");
}

void Parse(std::string_view text, Spot& spot) {
    if (text.empty() || !std::isalpha(uint8_t(text[0]))) return Parse(text, static_cast<Vec2&>(spot));
    spot = {{0.5, 0.5}};
    for (const std::string_view word : Split(text, '-')) {
        if (word == "left" || word == "right") spot.x = word == "right";
        else if (word == "bottom" || word == "top") spot.y = word == "top";
        else if (word != "center") throw std::invalid_argument("'" + std::string(text) + "' is no side or corner");
    }
}
