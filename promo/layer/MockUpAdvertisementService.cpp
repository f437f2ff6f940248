/*
 * Answers every call by itself: a registered type reports success from inside Show, and a type
 * without an ad goes to the fallback instead. Register fills the table that LoadAd and Show look
 * in, so it has to come before them.
 */
#include "promo/layer/MockUpAdvertisementService.h"

#include "engine/world/Camera.h"

namespace Quarix::Ads {
namespace {

class MockUpAdvertisement : public IAdvertisement {
public:
    void LoadAd() override {}
    bool IsAdReady() const override { return true; }
    void Show(ResultCallback resultCallback, const AdEventData&) override {
        // Success, not canceled. The callback has run by the time Show returns, so a caller must
        // have its own state ready before it calls.
        if (resultCallback) resultCallback(true, false, Type);
    }
    void Close() override {}
    bool IsRunning() const override { return false; }
    bool IsShowing() const override { return false; }
};

}  // namespace

void MockUpAdvertisementService::Initialize() {
    OnInitializedEvent();
    // Whoever listened has been told once; calling Initialize again does not repeat it to them.
    OnInitializedEvent.Clear();
}

void MockUpAdvertisementService::Register(AdType adType, const std::string& adUnit) {
    // The first registration of a type stays: a later one with another ad unit changes nothing.
    if (adType != AdType::None && !_adsTable.Find(adType))
        _adsTable.Add(std::make_unique<MockUpAdvertisement>(), adType, adUnit);
}

void MockUpAdvertisementService::LoadAd(AdType adType) {
    if (IAdvertisement* ad = _adsTable.Find(adType)) ad->LoadAd();
}

void MockUpAdvertisementService::Show(AdType adType, ResultCallback resultCallback, FallbackCallback fallbackCallback,
                                      const AdEventData& adEventData) {
    if (IAdvertisement* ad = _adsTable.Find(adType)) ad->Show(std::move(resultCallback), adEventData);
    else if (fallbackCallback) fallbackCallback();
}

// On a screen 1920 pixels high the second value is -960; the 320 by 100 does not depend on the
// screen.
Rect MockUpAdvertisementService::GetBannerSize() const { return {0, -Screen::Pixels().y / 2, 320, 100}; }

}  // namespace Quarix::Ads
