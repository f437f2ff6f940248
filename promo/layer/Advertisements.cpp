/*
 * Small helpers of the ad layer: failure results, local time, the banner's screen condition and
 * the registering of ads.
 */
#include "promo/layer/Advertisements.h"

#include "engine/base/Clock.h"
#include "engine/world/Camera.h"
#include "promo/crosspromotion/Utils.h"

namespace Quarix::Ads {

void ReportFailure(const ResultCallback& resultCallback, AdType adType) {
    if (resultCallback) resultCallback(false, false, adType);
}

DateTime LocalNow() {
    // The offset becomes seconds: 540 minutes add 32400.
    return Utils::ConvertFromUnixTimestamp(Clock::Date() +
                                           60.0 * CrossPromotion::DeviceDetectingUtils::TimezoneOffsetMinutes());
}

bool BannerConditionByResolution::CanShowBanner() const {
    // A 1080 by 1920 screen gives 1.78 and passes the default 1.5; 768 by 1024 gives 1.33 and does
    // not.
    return Screen::Pixels().y / Screen::Pixels().x > _aspectRatio;
}

void IAdvertisement::Initialize(AdType adType, const std::string& adUnit) {
    Type = adType;
    AdUnitId = adUnit;
}

void AdsTable::Add(std::unique_ptr<IAdvertisement> ad, AdType adType, const std::string& adUnit) {
    (ads[adType] = std::move(ad))->Initialize(adType, adUnit);
}

}  // namespace Quarix::Ads
