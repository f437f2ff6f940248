/*
 * Converts between world, screen and canvas from a shared screen size and safe area. The camera's
 * conversions all rest on WorldToScreen, so a change there reaches what is seen and what is
 * pointed at alike.
 */
#include "engine/world/Camera.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Template.h"

COMPONENT(Camera)

static constexpr double kStandsBefore = 10;  // the play field: what lies in it has a depth above 0

static Vec2 pixels{1280, 720};
static Rect safeArea;  // empty: all of the screen
static std::vector<Ref<Camera>> cameras;

void Camera::Created() {
    // References to destroyed cameras are cleared out only here, so Main has to test each one
    // again.
    std::erase_if(cameras, [](const auto& camera) { return !camera; });
    cameras.push_back(this);
}

Camera* Camera::Main() {
    const auto main = std::find_if(cameras.rbegin(), cameras.rend(), [](const auto& c) { return c && c->Active(); });
    return main == cameras.rend() ? nullptr : main->Get();
}

Transform Camera::WorldToScreen() const {
    // At 1280 by 720 and a size of 5 the height decides: 720 / 10 = 72 pixels per unit. At 600 by
    // 1200 the width does: 450 / 10 = 45.
    const double half = size * reach, scale = std::min(pixels.y, pixels.x / narrowest) / (2 * half);
    // In the second case 750 pixels of height are left over; half of them below puts the middle at
    // 225 + 375 = 600.
    const Vec2 middle{pixels.x / 2, half * scale + (pixels.y - 2 * half * scale) * addsBelow};
    return {scale, 0, 0, scale, middle - (node->World().at + offset) * scale};
}

Vec2 Camera::ToScreen(Vec3 world) const { return WorldToScreen()(world); }
Vec3 Camera::ToWorld(Vec2 screen) const { return WorldToScreen().Inverse()(screen); }

Vec3 Camera::ToViewport(Vec3 world) const {
    const Vec2 at = ToScreen(world);
    return {at.x / pixels.x, at.y / pixels.y, kStandsBefore + world.z - node->WorldPosition().z};
}

Rect Camera::View() const {
    const Vec2 corner = ToWorld({}), span = pixels / WorldToScreen().a;
    return {corner.x, corner.y, span.x, span.y};
}

bool Camera::Sees(Vec3 world, double margin) const { return View().Grown(margin).Contains(world); }

Vec2 Screen::Pixels() { return pixels; }

void Screen::SetPixels(Vec2 size) {
    pixels = size;
    // The old area was measured in the old size, so SetSafeArea has to come after this call.
    safeArea = {};
}

void Screen::SetSafeArea(Rect area) { safeArea = area; }
Rect Screen::SafeArea() { return safeArea.width > 0 ? safeArea : Rect{0, 0, pixels.x, pixels.y}; }

double Screen::PixelsPerUnit() {
    const Rect area = Screen::SafeArea();
    // The tighter side decides: 1024 by 768 gives 0.8, and so a canvas of 1280 by 960.
    return std::min(area.height / 720, area.width / 1280);
}

Vec2 Screen::CanvasSize() {
    const Rect area = SafeArea();
    return Vec2{area.width, area.height} / PixelsPerUnit();
}

Vec2 Screen::ToCanvas(Vec2 screen) {
    const Rect area = SafeArea();
    return (screen - Vec2{area.x, area.y}) / PixelsPerUnit();
}

Vec2 Screen::FromCanvas(Vec2 canvas) {
    const Rect area = SafeArea();
    return canvas * PixelsPerUnit() + Vec2{area.x, area.y};
}
