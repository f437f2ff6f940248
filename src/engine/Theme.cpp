#include "engine/Theme.h"

void Theme::Load(const std::string&) {}
const TextStyle& Theme::Text(std::string_view) {
    static const TextStyle style;
    return style;
}
const PanelStyle& Theme::Panel(std::string_view) {
    static const PanelStyle style;
    return style;
}
const ButtonStyle& Theme::Button(std::string_view) {
    static const ButtonStyle style;
    return style;
}
Color Theme::Colour(std::string_view) { return {}; }
double Theme::Space(std::string_view) { return 12; }
