// The one look of all screens, from assets/theme.xml: colours, panels, buttons, texts and spacing by name.
#pragma once

#include <string>
#include <string_view>

#include "engine/Enum.h"
#include "engine/Geometry.h"
#include "engine/Sprite.h"

ENUM(Align, Left, Center, Right)

struct TextStyle {
    double size = 26;
    Color color;
    bool bold = false, italic = false;
    Color outline{0, 0, 0, 0};  // none while its alpha is 0
    Align align = Align::Center;
    Align vertical = Align::Center;  // Left: top, Right: bottom
    bool wrap = false;
    double smallest = 0;  // above 0: shrinks down to this size to fit its rectangle
    int font = 0;         // the font group of the language
};

struct PanelStyle {
    Color top, bottom, border;  // a vertical gradient, a border
    double radius = 12, borderWidth = 2;
    Color shadow{0, 0, 0, 0};
};

struct ButtonStyle {
    PanelStyle normal, pressed, disabled;
    TextStyle text;
    std::string sound = "sfx_click";
};

namespace Theme {
void Load(const std::string& file);
// An unknown name throws.
const TextStyle& Text(std::string_view name);
const PanelStyle& Panel(std::string_view name);
const ButtonStyle& Button(std::string_view name);
Color Colour(std::string_view name);  // templates write "$gold" where a colour is expected
double Space(std::string_view name);
}  // namespace Theme

namespace TextLayout {
// Reads the tags <color=…>, <size=…>, <b>, <i> with their ends; picks the font for each stretch of letters.
Vec2 Measure(std::string_view text, const TextStyle& style, double width = 0);  // width 0: no wrapping
std::string WithoutTags(std::string_view text);
}  // namespace TextLayout
