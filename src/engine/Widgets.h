// The controls that screens are made of, as templates name them: <text>, <image>, <button>, <slider>, …
// What code sets goes on the screen by itself; no control raises its notice when code sets its value.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/Input.h"
#include "engine/Puppet.h"
#include "engine/Visual.h"

// The root of what lies above the world. A nested canvas can be switched off without hiding its nodes: nothing below a
// disabled canvas is drawn or touched, but its routines go on.
class Canvas : public Component {
public:
    Canvas();
    ~Canvas() override;
    int order = 0;                        // of root canvases
    static std::vector<Canvas*> Roots();  // those on the screen, in drawing order
    // All that is on it, with groups, clips and nested canvases. `painter.place` leads from canvas units to the screen.
    void Draw(Painter& painter) const;
    SCENE(Component, order)
};

// Fades all below it, and lets touches through when it takes none.
class Group : public Component {
public:
    double alpha = 1;
    bool takesTouches = true;
    SCENE(Component, alpha, takesTouches)
};

class Text : public Visual {
public:
    std::string text;  // "@key" in a template: the localised text, followed when the language changes
    std::string style = "normal";
    double fontSize = 0;             // above 0: in place of the style's
    std::optional<Align> align;      // in place of the style's
    bool wrap = false, fit = false;  // fit: shrinks to its rectangle
    Vec2 Preferred() const;          // its size without wrapping, or wrapped in its width
    TextStyle Style() const;
    void Draw(Painter& painter) override;
    void Created() override;
    SCENE(Visual, text, style, fontSize, align, wrap, fit)
};

class Image : public Visual {
public:
    Sprite sprite;
    std::string panel;         // a panel of the theme in place of a picture
    Look look = Look::Normal;  // grey: locked
    double fill = 1;           // the share that is shown
    bool clockwise = false;    // radial fill
    bool keepShape = true;     // the picture keeps its proportions within the rectangle
    void UseNativeSize();
    void Draw(Painter& painter) override;
    SCENE(Visual, sprite, panel, look, fill, clockwise, keepShape)
};

// Swallows touches and draws nothing, or a colour.
class Blocker : public Touchable {
public:
    ControlNotice<> onClick;
    void Clicked(Vec2) override { onClick(); }
    SCENE(Component)
};

class Button : public Touchable {
public:
    std::string text, style = "normal";
    Sprite icon;
    bool interactable = true;
    ControlNotice<> onClick;
    ControlNotice<> onPress, onRelease;  // the finger
    void Click();                        // as if tapped: only when interactable
    bool Held() const { return held; }

    void Pressed(Vec2) override;
    void Left(Vec2) override;
    void Released(Vec2) override;
    void Clicked(Vec2) override;
    void Created() override;  // draws its panel, icon and text below its children
    SCENE(Component, text, style, icon, interactable)

private:
    bool held = false;
};

class Slider : public Touchable {
public:
    double least = 0, most = 1;
    bool interactable = false;       // a gauge, or a control
    Color color{0, 0, 0, 0};         // of the filled part; none: the theme's
    ControlNotice<double> onChange;  // by the player
    double Value() const { return value; }
    void SetValue(double to);
    Node* Handle() const;  // moves with the value; null when the template has none named "handle"
    void Pressed(Vec2) override;
    void Dragged(Vec2) override;
    bool TakesTouches() const override { return interactable; }
    bool GivesDragsUp() const override { return false; }
    SCENE(Component, least, most, value, interactable, color)

private:
    double value = 0;
};

class CheckBox : public Touchable {
public:
    bool on = false;
    std::string text;
    ControlNotice<bool> onChange;  // by the player
    void Clicked(Vec2) override;
    SCENE(Component, on, text)
};

class TextInput : public Touchable {
public:
    std::string text, hint;
    int longest = 0;  // in letters; 0: no limit
    ControlNotice<const std::string&> onChange;
    void Focus();
    bool Focused() const;
    void Type(std::string_view letters);  // "\b" deletes
    void Clicked(Vec2) override;
    SCENE(Component, text, hint, longest)
};

// One of a list; its options open below it.
class DropDown : public Touchable {
public:
    struct Option {
        std::string text;
        Sprite sprite;
    };
    std::vector<Option> options;
    ControlNotice<int> onChange;  // by the player
    int Index() const { return index; }
    void SetIndex(int to);
    void Clicked(Vec2) override;
    SCENE(Component)

private:
    int index = 0;
};

// Shows a part of its one child, the content, and moves it by drags and the wheel.
class ScrollView : public Touchable {
public:
    bool horizontal = false, vertical = true, draggable = true;
    ControlNotice<Vec2> onChange;
    Node* Content() const;
    Vec2 Position() const;  // 0..1; y: 1 is the top
    void SetPosition(Vec2 to);
    void Center(const Node& item, double seconds = 0);  // real time
    void Pressed(Vec2) override;
    void Dragged(Vec2) override;
    void Released(Vec2) override;
    void AfterFrame() override;
    SCENE(Component, horizontal, vertical, draggable)

private:
    Vec2 from, speed;
};

// A list of any length whose few cells are reused: clones of the node named `cell` below it.
class RecyclingList : public Component {
public:
    Vec2 cellSize{100, 100}, gap;
    int perLine = 1;  // 0: as many as fit
    std::function<int()> count;
    std::function<void(Node& cell, int index)> bind;
    std::function<double(int index)> length;  // of single cells along the way, where they differ

    void Reload();                                 // counts again and binds all cells
    void Refresh();                                // binds the visible cells again
    void ShowItem(int index, double seconds = 0);  // brings it to the middle
    Node* Cell(int index) const;                   // null: not in view
    std::vector<Node*> Cells() const;              // those in view, in order
    void Created() override;
    void AfterFrame() override;
    SCENE(Component, cellSize, gap, perLine)

private:
    struct Live {
        int index;
        Node* cell;
    };
    std::vector<Live> live;
    std::vector<Node*> spare;
};

// An on-screen stick. Direction has length 0 to 1, and is back at zero only after `onRelease` was told.
class Stick : public Touchable {
public:
    double deadZone = 0, reach = 60;  // canvas units from the middle to the rim
    bool locked = false;
    Vec2 direction;
    ControlNotice<> onPress, onDrag, onRelease;
    void Pressed(Vec2) override;
    void Dragged(Vec2) override;
    void Released(Vec2) override;
    bool GivesDragsUp() const override { return false; }
    SCENE(Component, deadZone, reach)
};

// The hooks that the game installs.
inline std::function<std::string(std::string_view key)> localize;  // for "@key" in templates
void LanguageChanged();                                            // reads all texts with a key again
inline std::function<void(std::string_view clip)> clickSound;

// What stands on a node or, if nothing does, on the visible ones below it. Without tags.
std::string TextOf(const Node& node);

// Any of these widgets can be subclassed in the game: <button is="CommonButton">.
