/*
 * Reads named styles from XML into one map per kind and hands them out by name. The first access
 * through All() reads theme.xml; Load lays further files over it. The readers look up earlier
 * styles through the same functions that the screens use, so a style must stand in the file before
 * those that name it. What they take over is copied: replacing a panel later leaves the buttons
 * made from it as they were.
 */
#include "engine/canvas/Theme.h"

#include <stdexcept>
#include <unordered_map>

#include "engine/io/Storage.h"
#include "engine/scene/AssetXml.h"

namespace {

// Together with std::equal_to<> this lets find() take a string_view without building a std::string
// for the lookup.
struct NameHash : std::hash<std::string_view> {
    using is_transparent = void;
};

template <class T>
using ByName = std::unordered_map<std::string, T, NameHash, std::equal_to<>>;  // every text asks in every frame

struct Styles {
    ByName<Color> colours;
    ByName<double> spaces;
    ByName<TextStyle> texts;
    ByName<PanelStyle> panels;
    ByName<ButtonStyle> buttons;
};

Styles& All() {
    static Styles styles;
    static bool begun = false;  // styles name earlier ones while the file is being read
    if (!begun) {
        // Set before Load, which calls All() itself: set afterwards, the two would call each other
        // without end.
        begun = true;  // once, since painting threads read it, too
        Theme::Load(Files::Asset("theme.xml"));
    }
    return styles;
}

// The reference leads into the map and stays valid while other names are added. Loading the same
// name again changes the style behind it.
template <class T>
const T& Named(const ByName<T>& styles, std::string_view kind, std::string_view name) {
    const auto found = styles.find(name);
    if (found == styles.end())
        throw std::invalid_argument("the theme has no " + std::string(kind) + " '" + std::string(name) + "'");
    return found->second;
}

template <class T>
T ReadValue(AssetXml& xml) {
    T value{};
    // Asked for first, so that a missing value is not taken for the zero that `value` starts with.
    xml.Required("value");
    xml.Read("value", value);
    return value;
}

TextStyle ReadText(AssetXml& xml) {
    TextStyle style;
    // Comes before the attributes, since it overwrites the whole style; they then change single
    // fields of the copy.
    xml.With("like", [&](std::string_view name) { style = Theme::Text(name); });
    xml.Read("size", style.size).Read("color", style.color).Read("bottom", style.bottom);
    xml.Read("bold", style.bold).Read("italic", style.italic).Read("font", style.font);
    xml.Read("outline", style.outline).Read("outlineWidth", style.outlineWidth).Read("drop", style.drop);
    xml.Read("align", style.align).Read("vertical", style.vertical);
    xml.Read("wrap", style.wrap).Read("smallest", style.smallest);
    return style;
}

PanelStyle ReadPanel(AssetXml& xml) {
    PanelStyle style;
    xml.With("like", [&](std::string_view name) { style = Theme::Panel(name); });
    xml.Read("top", style.top).Read("bottom", style.bottom).Read("radius", style.radius).Read("rim", style.rim);
    xml.Read("border", style.border).Read("borderBottom", style.borderBottom).Read("borderWidth", style.borderWidth);
    xml.Read("shine", style.shine).Read("gloss", style.gloss).Read("inset", style.inset).Read("lip", style.lip);
    xml.Read("shadow", style.shadow).Read("shadowSize", style.shadowSize).Read("shadowDrop", style.shadowDrop);
    return style;
}

// Makes a key look pushed in: a lip of 6 becomes 2, and shadow and gloss shrink alike. The inset
// is set outright, whatever the panel had.
PanelStyle PressedDown(PanelStyle style) {
    constexpr Color kShade{200, 190, 200};
    style.top = style.top * kShade;
    style.bottom = style.bottom * kShade;
    style.lip /= 3;
    style.shadowDrop /= 3;
    style.gloss /= 3;
    style.inset = 0.25;
    return style;
}

ButtonStyle ReadButton(AssetXml& xml) {
    ButtonStyle style;
    style.normal = Theme::Panel(xml.Required("panel"));
    style.pressed = PressedDown(style.normal);
    // Looked up for every button, as is the text "button" below, even when the button names its
    // own. Both must therefore be read before the first button.
    style.disabled = Theme::Panel("buttonDisabled");
    // Keeps the corners when the button is disabled; a panel named by `disabled` replaces this
    // radius, too.
    style.disabled.radius = style.normal.radius;
    style.text = Theme::Text("button");
    xml.With("pressed", [&](std::string_view name) { style.pressed = Theme::Panel(name); });
    xml.With("disabled", [&](std::string_view name) { style.disabled = Theme::Panel(name); });
    xml.With("text", [&](std::string_view name) { style.text = Theme::Text(name); });
    xml.Read("sound", style.sound);
    return style;
}

}  // namespace

void Theme::Load(const std::string& file) {
    Styles& styles = All();
    AssetXml::EachInFile(file, [&](AssetXml& xml) {
        const std::string name = xml.Required("name");
        // The right side runs before the map makes or changes the entry, so a text or panel in a
        // later file may be `like` its own name and alter the style it replaces.
        if (xml.Tag() == "colour") styles.colours[name] = ReadValue<Color>(xml);
        else if (xml.Tag() == "space") styles.spaces[name] = ReadValue<double>(xml);
        else if (xml.Tag() == "text") styles.texts[name] = ReadText(xml);
        else if (xml.Tag() == "panel") styles.panels[name] = ReadPanel(xml);
        else if (xml.Tag() == "button") styles.buttons[name] = ReadButton(xml);
        else throw std::invalid_argument("a theme holds colour, space, text, panel and button");
    });
}

const TextStyle& Theme::Text(std::string_view name) { return Named(All().texts, "text style", name); }
const PanelStyle& Theme::Panel(std::string_view name) { return Named(All().panels, "panel", name); }
const ButtonStyle& Theme::Button(std::string_view name) { return Named(All().buttons, "button style", name); }
Color Theme::Colour(std::string_view name) { return Named(All().colours, "colour", name); }
double Theme::Space(std::string_view name) { return Named(All().spaces, "space", name); }

// For names that may turn out to be no colour: an empty result in place of the exception.
std::optional<Color> Theme::FindColour(std::string_view name) {
    const auto found = All().colours.find(name);
    return found == All().colours.end() ? std::nullopt : std::optional(found->second);
}
