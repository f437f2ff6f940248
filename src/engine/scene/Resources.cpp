#include "engine/scene/Resources.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <cstring>

#include "engine/base/Clock.h"
#include "engine/io/Storage.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Template.h"

std::optional<std::string> Resources::Text(std::string_view name) {
    for (const char* ending : {"", ".json", ".txt"})
        if (auto text = Files::Read(Files::Asset("resources/" + std::string(name) + ending))) return text;
    return std::nullopt;
}

Node* Resources::Build(std::string_view name, Node& parent) { return BuildTemplate(Blueprints::Get(name), parent); }
bool Resources::HasTemplate(std::string_view name) { return Blueprints::Find(name) != nullptr; }

void Resources::OpenAddress(const std::string& address) {
    if (!address.starts_with("https://") && !address.starts_with("mailto:") && !address.starts_with("app-settings:"))
        return;
    if (Clock::Driven()) addressesAskedFor.push_back(address);
    else SDL_OpenURL(address.c_str());
}

void Resources::SetClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

std::string Resources::Clipboard() {
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

static std::string DeviceLanguage() {
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    if (!locales || !locales->language || std::strlen(locales->language) < 2) return "en";  // "C" is none
    return locales->language + (locales->country ? std::string("_") + locales->country : "");
}

Resources::DeviceFacts Resources::Device() {
    DeviceFacts facts{"Linux", "Desktop"};
    if (Clock::Driven()) return facts;
    if (utsname host; uname(&host) == 0) {
        facts.system = std::string(host.sysname) + " " + host.release;
        facts.model = host.machine;
    }
    if (const auto product = Files::TryRead("/sys/class/dmi/id/product_name"); product && !Trim(*product).empty())
        facts.model = Trim(*product);
    facts.language = DeviceLanguage();
    int percent = -1;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_GetPowerInfo(nullptr, &percent);  // asks the desktop: not in headless runs
    if (percent >= 0) facts.battery = percent / 100.0;
    return facts;
}
