#include "engine/Resources.h"

#include <SDL.h>

#include <cstdio>
#include <set>

#include "engine/Storage.h"
#include "engine/Template.h"

std::optional<std::string> Resources::Text(std::string_view name) {
    for (const char* ending : {"", ".json", ".txt"})
        if (auto text = Files::Read(Files::Asset("resources/" + std::string(name) + ending))) return text;
    return std::nullopt;
}

static std::string TemplateFile(std::string_view name) {
    return Files::Asset("templates/" + std::string(name) + ".xml");
}

Node* Resources::Build(std::string_view name, Node& parent) { return BuildTemplate(TemplateFile(name), parent); }
bool Resources::HasTemplate(std::string_view name) { return Files::Exists(TemplateFile(name)); }

void Resources::OpenAddress(const std::string& address) {
    if (address.starts_with("https://") || address.starts_with("mailto:")) SDL_OpenURL(address.c_str());
}

void Resources::SetClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

std::string Resources::Clipboard() {
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

Resources::DeviceFacts Resources::Device() { return {}; }

void NotBuilt(std::string_view what) {
    static std::set<std::string, std::less<>> told;
    if (told.emplace(what).second) std::fprintf(stderr, "NOT BUILT %.*s\n", int(what.size()), what.data());
}
