// The one look of all screens, from assets/theme.xml: colours, panels, buttons, texts and spacing by name.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/drawing/Sprite.h"

ENUM(Align, Left, Center, Right)

struct TextStyle {
    double size = 26;
    Color color{};
    Color bottom{0, 0, 0, 0};  // with an alpha: the letters fade to this colour at their feet
    bool bold = false, italic = false;
    Color outline{0, 0, 0, 0};   // none while its alpha is 0
    double outlineWidth = 0.08;  // as a share of the size
    double drop = 0;             // the outline is repeated so much lower, as a share of the size
    Align align = Align::Center;
    Align vertical = Align::Center;  // Left: top, Right: bottom
    bool wrap = false;
    double smallest = 0;  // above 0: shrinks down to this size to fit its rectangle
    int font = 0;         // the font group: 0 ordinary texts, 1 titles
};

struct PanelStyle {
    Color top{}, bottom{};                               // a vertical gradient
    Color border{0, 0, 0, 0}, borderBottom{0, 0, 0, 0};  // without the second: the same all around
    double radius = 12, borderWidth = 2;
    Color rim{0, 0, 0, 0};  // a thin line around the border that sets it off from any background
    double shine = 0;       // 0 to 1: a light edge inside the top
    double gloss = 0;       // 0 to 1: a sheen on the upper half
    double inset = 0;       // 0 to 1: a shadow inside, as of a hollow
    double lip = 0;         // the height of a darker edge below, as of a key
    Color shadow{0, 0, 0, 0};
    double shadowSize = 8, shadowDrop = 3;
};

struct ButtonStyle {
    PanelStyle normal, pressed, disabled;
    TextStyle text;
    std::string sound = "sfx_click";
};

namespace Theme {
void Load(const std::string& file);  // adds to assets/theme.xml, or replaces styles of the same name
// An unknown name throws.
const TextStyle& Text(std::string_view name);
const PanelStyle& Panel(std::string_view name);
const ButtonStyle& Button(std::string_view name);
Color Colour(std::string_view name);  // templates write "$gold" where a colour is expected
std::optional<Color> FindColour(std::string_view name);
double Space(std::string_view name);
}  // namespace Theme

namespace TextLayout {
// Reads the tags <color=…>, <size=…>, <b>, <i> with their ends; picks the font for each stretch of letters.
Vec2 Measure(std::string_view text, const TextStyle& style, double width = 0);  // width 0: no wrapping
std::string WithoutTags(std::string_view text);

// Chinese characters have another shape in each of these languages.
enum class HanForms { Japanese, Korean, Simplified, Traditional };
void Use(HanForms forms);
}  // namespace TextLayout
