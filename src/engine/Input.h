// Touches, keys and the back key. Touches go to the topmost control below the finger.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/Node.h"
#include "engine/Notice.h"
#include "engine/Scene.h"

// A component that takes the touches on its node's rectangle. Points are in screen pixels.
class Touchable : public Component {
public:
    virtual void Pressed(Vec2) {}
    virtual void Dragged(Vec2) {}
    virtual void Left(Vec2) {}                          // the finger slid off
    virtual void Released(Vec2) {}                      // wherever the finger is by then
    virtual void Clicked(Vec2) {}                       // released on it
    virtual bool TakesTouches() const { return true; }  // else they go to what lies below
    virtual bool GivesDragsUp() const { return true; }  // to a scroll view above it, once the finger moved a little
};

namespace Input {

bool BackPressed();       // in this frame
bool PressedThisFrame();  // the first finger
int TouchCount();
Vec2 Touch(int index);
Vec2 Axis();  // of the arrow and WASD keys, length 0 to 1
bool Inside(const Node& node, Vec2 screen);
Touchable* At(Vec2 screen);     // the topmost control there, or null
Rect RectOf(const Node& node);  // its rectangle as seen from its own place
inline Ref<Node> selected;      // the control pressed last
inline Ref<Touchable> focused;  // the text input that letters go to
inline Notice<Vec2> onPressAnywhere;

// What the window, tests and script mode feed in; it counts from the next frame on.
void Press(Vec2 screen, int finger = 0);
void Move(Vec2 screen, int finger = 0);
void Release(int finger = 0);
void Wheel(Vec2 screen, Vec2 lines);  // up and right count positive
void Back();
void Key(std::string_view name, bool down);
void Letters(std::string_view text);  // into the focused text input
void HoldAxis(Vec2 axis);
void RunFrame();  // step 1

// For tests and script mode: the visible controls of this name that a finger can reach, in the order of the tree,
// counted from 1; null: there are not so many. What only has to be scrolled to counts; Tap brings it into view.
Touchable* FindControl(std::string_view name, int nth = 1);
void Tap(Touchable& control);  // presses and releases it in the next frame

}  // namespace Input
