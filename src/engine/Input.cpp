#include "engine/Input.h"

bool Input::BackPressed() { return false; }
bool Input::PressedThisFrame() { return false; }
int Input::TouchCount() { return 0; }
Vec2 Input::Touch(int) { return {}; }
Vec2 Input::Axis() { return {}; }
bool Input::Inside(const Node&, Vec2) { return false; }
Touchable* Input::At(Vec2) { return nullptr; }
Rect Input::RectOf(const Node& node) {
    const Vec2 size = node.Size(), pivot = node.box ? node.box->pivot : Vec2();
    return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}
void Input::Press(Vec2, int) {}
void Input::Move(Vec2, int) {}
void Input::Release(int) {}
void Input::Wheel(Vec2, Vec2) {}
void Input::Back() {}
void Input::Key(std::string_view, bool) {}
void Input::Letters(std::string_view) {}
void Input::HoldAxis(Vec2) {}
void Input::RunFrame() {}
Touchable* Input::FindControl(std::string_view, int) { return nullptr; }
void Input::Tap(Touchable&) {}
