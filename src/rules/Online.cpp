/*
 * Reports whether the network can be used and opens the game's web pages, whose addresses come
 * from the service settings.
 */
#include "rules/Online.h"

#include "core/ServiceSettings.h"
#include "core/UserConfiguration.h"
#include "engine/scene/Resources.h"
#include "net/protocol/ReachabilityManager.h"

bool Utils::NetWorkCheck(bool showPopup) {
    if (!ReachabilityManager::IsNetworkErrorOrOffline()) return true;
    // Only the notice goes out here; its followers tell the player, and the result is false either
    // way.
    if (showPopup) OnFoundOffline();
    return false;
}

void Utils::GoDiscord() {
    const ServiceSettings& settings = ServiceSettings::Get();
    const bool isKorean = UserConfiguration::CurrentLanguage() == Languages::kKorean;
    Resources::OpenAddress(isKorean ? settings.communityKorean : settings.community);
}

void Utils::GoStorePage() { Resources::OpenAddress(ServiceSettings::Get().storePage); }
void Utils::GoTermsPage() { Resources::OpenAddress(ServiceSettings::Get().termsPage); }
