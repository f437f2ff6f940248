#include "engine/scene/Elements.h"

#include <map>

#include "engine/scene/Template.h"

static Element Widget(std::string components, std::string size, std::vector<Blueprint::Attribute> defaults = {}) {
    return {std::move(components), true, std::move(size), {"", "", std::move(defaults), {}}};
}

const Element* Element::Find(std::string_view name) {
    static const std::vector<Blueprint::Attribute> sideways = {{"horizontal", "true"}, {"vertical", "false"}};
    static std::map<std::string, Element, std::less<>> elements = {
        {"node", {"", false, "room", {}}},
        {"canvas", Widget("Canvas", "fill")},
        {"group", Widget("Group", "room")},
        {"panel", Widget("Panel", "room")},
        {"popup", Widget("Panel Touchable Column", "auto",
                         {{"style", "window"}, {"padding", "28 24"}, {"gap", "16"}, {"align", "center"}})},
        {"row", Widget("Row", "auto")},
        {"column", Widget("Column", "auto")},
        {"grid", Widget("Grid", "auto")},
        {"space", Widget("", "fill")},
        {"text", Widget("Text", "auto")},
        {"paragraph", Widget("Text", "fill auto", {{"wrap", "true"}})},
        {"image", Widget("Image", "auto")},
        {"button", Widget("Button", "auto")},
        {"slider", Widget("Slider", "fill 24")},
        {"checkbox", Widget("CheckBox", "auto")},
        {"input", Widget("TextInput", "fill 64")},
        {"dropdown", Widget("DropDown", "220 64")},
        {"scroll", Widget("ScrollView", "fill")},
        {"hscroll", Widget("ScrollView", "fill", sideways)},
        {"list", Widget("RecyclingList", "fill")},
        {"hlist", Widget("RecyclingList", "fill", sideways)},
        {"stick", Widget("Stick", "200")},
        {"blocker", Widget("Blocker", "fill")},
    };
    if (const auto found = elements.find(name); found != elements.end()) return &found->second;

    std::string component(name);
    component[0] = char(std::toupper(uint8_t(component[0])));
    if (component == name || !Components::Find(component)) return nullptr;
    return &elements.emplace(name, Element{component, false, "auto", {}}).first->second;
}
