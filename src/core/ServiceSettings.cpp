/*
 * Loads the settings on first use and shares that one changeable object, so a replaced host counts
 * for later Address calls. If loading throws, the next Get tries again.
 */
#include "core/ServiceSettings.h"

#include "engine/scene/Resources.h"

ServiceSettings& ServiceSettings::Get() {
    static ServiceSettings settings = [] {
        ServiceSettings loaded;
        if (!Resources::Load("services", loaded)) throw std::runtime_error("assets/resources/services.json is missing");
        return loaded;
    }();
    return settings;
}

std::string ServiceSettings::Address(std::string_view address) const {
    if (address.find("://") != address.npos) return std::string(address);
    return host + (host.ends_with('/') ? "" : "/") + std::string(address);
}
