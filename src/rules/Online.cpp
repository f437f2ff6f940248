#include "rules/Online.h"

#include "core/UserConfiguration.h"
#include "engine/Resources.h"
#include "net/ServiceSettings.h"
#include "net/protocol/ReachabilityManager.h"
#include "ui/PopupNetWorkError.h"

bool Utils::NetWorkCheck(bool showPopup) {
    if (!ReachabilityManager::IsNetworkErrorOrOffline()) return true;
    if (showPopup) PopupNetWorkError::Show(1, "", nullptr);
    return false;
}

void Utils::GoDiscord() {
    constexpr int kKorean = 23;
    const ServiceSettings& settings = ServiceSettings::Get();
    const bool isKorean = UserConfiguration::CurrentLanguage() == kKorean;
    Resources::OpenAddress(isKorean ? settings.communityKorean : settings.community);
}
