// The controls that screens are made of: docs/templates.md. The game may subclass any: <button is="CommonButton">.
// What code sets goes on the screen by itself, and raises no notice unless that says otherwise.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/canvas/Input.h"
#include "engine/world/Puppet.h"
#include "engine/world/Visual.h"

// The root of what lies above the world. A nested canvas can be switched off without hiding its nodes: nothing below a
// disabled canvas is laid out, drawn or touched, but its routines go on.
class Canvas : public Component {
public:
    Canvas();
    ~Canvas() override;
    static std::vector<Canvas*> Roots();        // those on the screen, in drawing order
    static bool SwitchedOff(const Node& node);  // it carries a disabled canvas

    void LayOut();  // a root: over all of the screen
    // All that is on it, with groups, clips and nested canvases. `painter.place` leads from canvas units to the screen.
    void Draw(Painter& painter) const;
    void TemplateFilled() override;

    int order = 0;  // of root canvases
    SCENE(Component, order)

private:
    bool IsRoot() const;
    void CoverScreen();
};

// Fades or greys all below it, and lets touches through when it takes none.
class Group : public Component {
public:
    double alpha = 1;
    Look look = Look::Normal;
    bool takesTouches = true;
    SCENE(Component, alpha, look, takesTouches)
};

// The size of a text, measured again only when it changes.
class TextSize {
public:
    Vec2 Of(const std::string& text, const TextStyle& style, double width = 0) const;  // width 0: no wrapping

private:
    mutable std::string lastText;
    mutable double lastSize = 0, lastWidth = 0;
    mutable bool lastBold = false;
    mutable Vec2 measured;
};

// Its `color`, unless white, takes the place of the style's. It shrinks when its rectangle is too small.
class Text : public Visual {
public:
    std::string text;
    std::string style = "normal";
    double fontSize = 0;        // above 0: in place of the style's
    std::optional<Spot> align;  // in place of the style's
    bool wrap = false;

    Vec2 Preferred() const;  // its size without wrapping, or wrapped in its width
    TextStyle Style() const;
    void Draw(Painter& painter) override;
    double RoomWanted(int axis) const override;
    void TemplateFilled() override { Style(); }
    SCENE(Visual, text, style, fontSize, align, wrap)

private:
    Vec2 SizeIn(const TextStyle& own) const;
    TextSize size;
};

class Image : public Visual {
public:
    Sprite sprite;
    Look look = Look::Normal;  // grey: locked
    double fill = 1;           // the share that is shown
    bool clockwise = false;    // radial fill
    bool keepShape = true;     // the picture keeps its proportions within the rectangle

    void UseNativeSize() { node->SetSize(sprite.Size()); }
    void Draw(Painter& painter) override;
    double RoomWanted(int axis) const override { return sprite.Size()[axis]; }
    SCENE(Visual, sprite, look, fill, clockwise, keepShape)
};

class Panel : public Visual {
public:
    std::string style = "inset";
    void Draw(Painter& painter) override;
    void TemplateFilled() override { Theme::Panel(style); }
    SCENE(Visual, style)
};

// Swallows touches and draws nothing, or a colour.
class Blocker : public Touchable {
public:
    Blocker() { color.a = 0; }
    ControlNotice<> onClick;
    void Clicked(Vec2) override { onClick(); }
    void Draw(Painter& painter) override;
    SCENE(Visual)
};

// Draws its panel, icon and text below its children.
class Button : public Touchable {
public:
    std::string text, style = "normal";  // "none": no panel
    Sprite icon;
    bool interactable = true;
    bool silent = false;
    bool toggles = false;
    ControlNotice<> onClick;
    ControlNotice<> onPress, onRelease;  // the finger; sliding off is a release

    void Click();  // as if tapped: only when interactable
    bool Held() const { return held; }

    void Pressed(Vec2) override;
    void Left(Vec2) override { LetGo(); }
    void Released(Vec2) override { LetGo(); }
    void Clicked(Vec2) override;
    void Lost() override { SetHeld(false); }
    bool Toggles() const override { return toggles; }
    void Draw(Painter& painter) override;
    double RoomWanted(int axis) const override;
    void TemplateFilled() override { Style(); }
    SCENE(Visual, text, style, icon, interactable, silent, toggles)

private:
    const ButtonStyle& Style() const;
    void SetHeld(bool now);
    void LetGo();
    TextSize label;
    bool held = false;
};

// A gauge, or a control. It draws its own bar, in `color` unless that is white, when it has no `fill`.
class Slider : public Touchable {
public:
    double least = 0, most = 1;
    bool interactable = false;
    Sprite bar;                      // none: the theme's
    Optional<Node> fill, handle;     // reaches from the left to the value; sits at the value
    ControlNotice<double> onChange;  // by the player

    double Value() const { return value; }
    void SetValue(double to);

    void Pressed(Vec2 screen) override { Dragged(screen); }
    void Dragged(Vec2 screen) override;
    bool TakesTouches() const override { return interactable; }
    bool GivesDragsUp() const override { return false; }
    void Draw(Painter& painter) override;
    void ArrangeChildren(int) override { MoveParts(); }
    SCENE(Visual, least, most, value, interactable, bar, fill, handle)

private:
    double Share() const;
    void MoveParts();
    double value = 0;
};

class CheckBox : public Touchable {
public:
    bool on = false;
    std::string text;
    ControlNotice<bool> onChange;  // by the player

    void Clicked(Vec2) override;
    bool Toggles() const override { return true; }
    void Draw(Painter& painter) override;
    double RoomWanted(int axis) const override;
    SCENE(Visual, on, text)

private:
    TextSize label;
};

class TextInput : public Touchable {
public:
    std::string text, hint;
    int longest = 0;                             // in letters; 0: no limit
    ControlNotice<const std::string&> onChange;  // by the player

    void Focus();  // with the cursor at the end
    bool Focused() const { return Input::focused.Get() == this; }
    void Type(std::string_view letters);  // at the cursor, or in place of what is selected; "\b" deletes
    void Edit(EditKey key);

    void Clicked(Vec2 screen) override;
    void Draw(Painter& painter) override;
    SCENE(Visual, text, hint, longest)

private:
    Rect Line() const;
    size_t Cursor() const;
    double Reach(size_t bytes) const;  // of the text's beginning, in canvas units
    size_t behind = 0;                 // bytes after the cursor
    bool selected = false;             // the whole text
};

struct DropDownOption {
    std::string text;
    Sprite sprite;
    FIELDS(text, sprite)
};

// One of a list; its options open below it, as buttons named "option".
class DropDown : public Touchable {
public:
    std::vector<DropDownOption> options;
    ControlNotice<int> onChange;  // by the player

    int Index() const { return index; }
    void SetIndex(int to) { index = to; }
    const DropDownOption* Chosen() const;  // null: the index is outside the options

    void Clicked(Vec2) override;
    void Hidden() override { Close(); }
    void Draw(Painter& painter) override;
    SCENE(Visual, options)

private:
    void Open();
    void Close();
    void Choose(int option);
    int index = 0;
    Ref<Node> menu;
};

// Shows a part of its content and moves it by drags and the wheel. Times are real time.
class ScrollView : public Touchable {
public:
    bool horizontal = false, vertical = true, draggable = true;
    ControlNotice<Vec2> onChange;  // once in a frame in which it moved, whoever moved it

    // Its first shown child that flows, or null. That one's position is how far it is scrolled: up, and to the left.
    Node* Content() const;
    Vec2 Position() const;  // 0..1; y: 1 is the top
    void SetPosition(Vec2 to, double seconds = 0);
    void Center(const Node& item, double seconds = 0);
    void Halt();

    // For Input.
    bool Follows(Vec2 way) const;
    void BeginDrag(Vec2 screen);
    void Roll(Vec2 lines);

    void Dragged(Vec2 screen) override;
    void Released(Vec2) override { dragging = false; }
    void Lost() override { dragging = false; }
    void AfterFrame() override;
    void Draw(Painter& painter) override;
    void ArrangeChildren(int axis) override;
    void TemplateFilled() override;
    SCENE(Component, horizontal, vertical, draggable)

protected:
    Vec2 Scrolled() const;  // from the left and from the top
    void ScrollTo(Vec2 scrolled, double seconds);

private:
    bool Moves(int axis) const { return axis == kX ? horizontal : vertical; }
    Vec2 Range() const;
    Vec2 Clamped(Vec2 scrolled) const;
    void SetScrolled(Vec2 scrolled);
    void Glide();
    std::string TweenId() const;

    Vec2 grip;  // where the finger holds the content
    Vec2 speed, last;
    bool dragging = false, loose = false;  // loose: a finger left it moving, or beyond an end
};

// A list of any length whose few cells are reused: clones of its one child.
class RecyclingList : public ScrollView {
public:
    Vec2 gap;
    Insets padding;
    int perLine = 1;  // 0: as many as fit
    std::function<int()> count;
    std::function<void(Node& cell, int index)> bind;  // only while the list is shown
    std::function<double(int index)> length;          // of single cells along the way, where they differ

    void Reload();                                 // counts again and binds the cells in view
    void Refresh();                                // binds them again
    void ShowItem(int index, double seconds = 0);  // brings it to the middle
    Node* Cell(int index) const;                   // null: not in view
    std::vector<Node*> Cells() const;              // those in view, in order
    int InLine() const { return inLine; }          // cells side by side

    void Shown() override { stale = true; }
    void AfterFrame() override;
    void TemplateFilled() override;
    SCENE(ScrollView, gap, padding, perLine)

private:
    struct Live {
        int index;
        Node* cell;
    };
    int Way() const { return vertical ? kY : kX; }
    void MeasureLines();
    void ShowCellsInView();
    Node* TakeCell(int index);
    void Place(Node& cell, int index) const;

    Node *pattern = nullptr, *content = nullptr;
    std::vector<Live> live;  // by index
    std::vector<Node*> spare;
    std::vector<double> starts;  // of the lines, and where the next would start
    Vec2 view, cellSize;
    int items = 0, inLine = 1;
    bool stale = true;
};

// An on-screen stick. It draws itself unless it has a `handle`.
class Stick : public Touchable {
public:
    double deadZone = 0;                // a share of the reach
    double reach = 60;                  // canvas units from the middle to the rim
    bool floating = false;              // its middle jumps to the finger
    bool keys = false;                  // while no finger holds it, it follows Input::Axis
    bool locked = false;                // ignores presses and releases
    Optional<Node> background, handle;  // marks the middle; follows the finger
    ControlNotice<> onPress, onDrag, onRelease;

    Vec2 Direction() const;  // length 0 to 1; back at zero only after `onRelease` was told
    bool Held() const { return held; }

    void Pressed(Vec2 screen) override;
    void Dragged(Vec2 screen) override;
    void Released(Vec2) override;
    void Lost() override;
    bool GivesDragsUp() const override { return false; }
    void Draw(Painter& painter) override;
    void ArrangeChildren(int axis) override;
    SCENE(Visual, deadZone, reach, floating, keys, background, handle)

protected:
    Vec2 Middle() const;
    void MoveMiddle(Vec2 by);

private:
    void Follow(Vec2 screen);
    Vec2 direction, shift;
    bool held = false;
};

inline std::function<void(std::string_view clip)> clickSound;  // the game installs it
