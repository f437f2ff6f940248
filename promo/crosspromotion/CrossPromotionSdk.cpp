/*
 * Passes the calls of a few free functions on to one controller, which the first Initialize
 * creates and a static pointer holds. While that pointer is null, the functions that need the
 * controller skip the call or answer with a default. The banner's size alone is worked out here,
 * without the controller.
 */
#include "promo/crosspromotion/CrossPromotionSdk.h"

#include "promo/crosspromotion/CrossPromotionController.h"
#include "promo/crosspromotion/Utils.h"

namespace Quarix::CrossPromotion {

static CrossPromotionController* client = nullptr;  // never freed: it lives as long as the process

void CrossPromotionSdk::Initialize(const std::string& adKey, bool debugMode, User userInformation) {
    if (!client)
        client = new CrossPromotionController(adKey, debugMode, std::move(userInformation), CrossPromotionCallbacks);
    client->Initialize();
}

bool CrossPromotionSdk::IsInitialized() { return client && client->IsInitialized(); }
bool CrossPromotionSdk::IsLoaded(AdType adType) { return client && client->IsLoaded(adType); }
bool CrossPromotionSdk::IsShowing(AdType adType) { return client && client->IsShowing(adType); }

void CrossPromotionSdk::Load(AdType adType) {
    if (client) client->Load(adType);
}

void CrossPromotionSdk::Show(AdType adType) {
    if (client) client->Show(adType);
}

void CrossPromotionSdk::Close(AdType adType) {
    if (client) client->Close(adType);
}

void CrossPromotionSdk::OpenDebugger(const std::string& devKey, const std::string& liveKey) {
    if (client) client->DataController().OpenDebugger(devKey, liveKey);
}

Vec2 CrossPromotionSdk::GetBannerSize() {
    // Decided by the first call and then kept, so a window that changes its shape later leaves the
    // banner as it was.
    static const Vec2 size = DeviceDetectingUtils::IsTablet() ? Vec2{728, 90} : Vec2{320, 50};
    return size;
}

Color CrossPromotionSdk::GetBannerBackgroundColor() {
    return client ? client->DataController().GetBannerBackgroundColor() : Color{0, 0, 0, 255};
}

void CrossPromotionSdk::SetBannerBackgroundColor(Color color) {
    // A colour that is set before Initialize is dropped, not kept for the controller to come.
    if (client) client->DataController().SetBannerBackgroundColor(color);
}

}  // namespace Quarix::CrossPromotion
