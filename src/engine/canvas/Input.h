// Touches, keys and the back key. Touches go to the topmost control below the finger.
#pragma once

#include <string_view>

#include "engine/world/Visual.h"

// A component that takes the touches on its node's rectangle; all of those on one node are told. Points are in screen
// pixels.
class Touchable : public Visual {
public:
    virtual void Pressed(Vec2) {}
    virtual void Dragged(Vec2) {}
    virtual void Left(Vec2) {}      // the finger slid off
    virtual void Released(Vec2) {}  // wherever the finger is by then
    virtual void Clicked(Vec2) {}   // released on it
    virtual void Lost() {}          // it was hidden while it was held: no release will come

    virtual bool TakesTouches() const { return true; }  // else they go to what lies below
    virtual bool GivesDragsUp() const { return true; }  // to a scroll view above it, once the finger moved a little
    virtual bool Toggles() const { return false; }      // each click undoes the last, so a double click counts as one
    void Draw(Painter&) override {}
    SCENE(Component)
};

// What a key does in a text, beside adding letters.
enum class EditKey { Left, Right, Home, End, Delete, SelectAll };

namespace Input {

bool BackPressed();   // in this frame
bool EnterPressed();  // the same
int TouchCount();
Vec2 Touch(int index);
Vec2 Axis();           // of the arrow and WASD keys, length 0 to 1
double IdleSeconds();  // of real time since the last touch or key
bool Inside(const Node& node, Vec2 screen);
Vec2 Within(const Node& node, Vec2 screen);  // the point in the node's own coordinates
Touchable* At(Vec2 screen);                  // the topmost control there, or null
// A press there would be ignored: half a second ago a tap met another control there, and this one has taken its place;
// or it met this one, which toggles.
bool IsHasty(Vec2 screen);
inline Ref<Node> selected;      // the control pressed last
inline Ref<Touchable> focused;  // the text input that letters go to
inline Notice<Vec2> onPressAnywhere;

// What the window, tests and script mode feed in; it counts from the next frame on.
void Press(Vec2 screen, int finger = 0);
void Move(Vec2 screen, int finger = 0);
void Release(int finger = 0);
void ReleaseAll();  // no finger clicks: the game left the screen, and their own releases may never come
void Wheel(Vec2 screen, Vec2 lines);  // up and right count positive
void Back();
void Key(std::string_view name, bool down);  // "Left", "W", "Return"
void Letters(std::string_view text);         // into the focused text input; "\b" deletes
void Edit(EditKey key);                      // the same text input
void HoldAxis(Vec2 axis);                    // in place of the keys, until it is zero again
void RunFrame();                             // step 1

}  // namespace Input
