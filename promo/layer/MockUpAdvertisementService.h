// A source whose ads succeed at once, for running a host without real ones.
#pragma once

#include "promo/layer/Advertisements.h"

namespace Quarix::Ads {

// Says yes to being available, ready and showing for any type, registered or not, so these answers
// tell nothing about the table. Only Register, LoadAd and Show look in it, and CloseAds has
// nothing to take down. The watched time is the moment of the question.
class MockUpAdvertisementService : public IAdvertisementsService {
public:
    void Initialize() override;
    bool IsAvailable() const override { return true; }
    void Register(AdType adType, const std::string& adUnit) override;
    void LoadAd(AdType adType) override;
    bool IsAdReady(AdType) const override { return true; }
    void Show(AdType adType, ResultCallback resultCallback, FallbackCallback fallbackCallback,
              const AdEventData& adEventData) override;
    void CloseAds(AdType) override {}
    bool IsAdsShowing(AdType) const override { return true; }
    Rect GetBannerSize() const override;
    DateTime GetWatchedTime(AdType) const override { return LocalNow(); }

private:
    AdsTable _adsTable;
};

}  // namespace Quarix::Ads
