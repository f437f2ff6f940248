#include "stage/hud/ButtonLayout.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <optional>

#include "core/NumberText.h"
#include "core/PlayerPrefEx.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"
#include "engine/world/Camera.h"

namespace ButtonLayout {
namespace {

using Texts = std::array<std::string, 4>;  // x, y, scale, and the width of the screen that x is a place on

Texts KeysOf(std::string_view set, size_t index) {
    Texts keys{"X", "Y", "scale", "width"};
    for (std::string& key : keys) key = Format("{0}{1}_{2}", set, key, index);
    return keys;
}

// Some devices wrote a decimal comma.
Texts Read(std::string_view set, size_t index) {
    Texts texts = KeysOf(set, index);
    for (std::string& text : texts) {
        text = PlayerPrefEx::getString(text);
        std::ranges::replace(text, ',', '.');
    }
    return texts;
}

void Write(std::string_view set, size_t index, const Texts& texts) {
    const Texts keys = KeysOf(set, index);
    for (size_t i = 0; i < keys.size(); i++) PlayerPrefEx::setString(keys[i], texts[i]);
}

std::optional<double> NumberIn(const std::string& text) {
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number)) return {};
    return number;
}

bool HasTwoPoints(const std::string& text) { return std::ranges::count(text, '.') > 1; }

void ResetButtonPosParams(const std::vector<Node*>& buttons) {
    Log::Info("There's buttons size error.");
    for (size_t i = 0; i < buttons.size(); i++)
        for (const std::string_view set : {kHudFallback, kSaved}) Store(set, i, *buttons[i]);
}

// The controls hang from the lower right corner, and places count from the left. Earlier versions stored no width.
double OnThisScreen(double x, const std::string& storedWidth) {
    const double width = Screen::CanvasSize().x;
    return x + width - NumberIn(storedWidth).value_or(width);
}

void FallBack(const std::vector<Node*>& buttons) {
    Log::Info("The saved layout of the buttons cannot be read.");
    for (size_t i = 0; i < buttons.size(); i++) Load(kHudFallback, i, *buttons[i]);
}

}  // namespace

Result Load(std::string_view set, size_t index, Node& button) {
    const auto [textX, textY, textScale, textWidth] = Read(set, index);
    if (textX.empty() || textY.empty()) return Result::NotStored;
    const auto x = NumberIn(textX), y = NumberIn(textY);
    const auto scale = textScale.empty() ? button.scale.x : NumberIn(textScale);
    if (!x || !y || !scale) return Result::Unreadable;
    button.scale = {*scale, *scale, *scale};
    MoveWithinScreen(button, OnThisScreen(*x, textWidth), *y);
    return Result::Placed;
}

void Store(std::string_view set, size_t index, const Node& button) {
    const Vec3 place = button.WorldPosition();
    Write(set, index,
          {NumberText(float(place.x)), NumberText(float(place.y)), NumberText(float(button.scale.x)),
           NumberText(float(Screen::CanvasSize().x))});
}

void Copy(std::string_view fromSet, std::string_view toSet, size_t index) { Write(toSet, index, Read(fromSet, index)); }

void MoveWithinScreen(Node& button, double x, double y) {
    constexpr double kEdge = 32;
    const Vec2 screen = Screen::CanvasSize();
    button.SetWorldPosition({std::clamp(x, kEdge, screen.x - kEdge), std::clamp(y, kEdge, screen.y - kEdge)});
}

void ButtonPositionSetting(const std::vector<Node*>& buttons) {
    for (size_t i = 0; i < buttons.size(); i++) Store(kEditorBase, i, *buttons[i]);
    for (size_t i = 0; i < buttons.size(); i++) {
        if (std::ranges::any_of(Read(kSaved, i), HasTwoPoints)) return ResetButtonPosParams(buttons);
        if (Load(kSaved, i, *buttons[i]) == Result::Unreadable) return FallBack(buttons);
    }
}

}  // namespace ButtonLayout
