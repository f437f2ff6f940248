// Several sources as one. A show tries them from the highest weight down, until one does not decline.
#pragma once

#include <optional>
#include <vector>

#include "promo/layer/Advertisements.h"

namespace Quarix::Ads {

struct CombinedAdvertisementServiceInfo {
    int32_t Weight;
    std::shared_ptr<IAdvertisementsService> Service;
};
using WeightedServices = std::vector<CombinedAdvertisementServiceInfo>;  // the heaviest first

// One type of ad over all sources.
class CombinedAdvertisement : public Mortal {
public:
    CombinedAdvertisement(const WeightedServices& services, AdType adType);  // starts loading

    void LoadAd();
    // A banner takes the place of the one on the screen; a full-screen ad is refused while another is showing.
    void Show(ResultCallback resultCallback, const AdEventData& adEventData);
    void Close();

private:
    struct CrossPromotionFallbackInfo {
        ResultCallback resultCallback;
        AdEventData adEventData;
    };
    IAdvertisementsService* CurrentService() const;  // null: beyond the last
    void TryCurrentService();
    void OnFallback();

    const WeightedServices& _advertisementsServices;  // the combined service's own, so later sources are seen
    const AdType _adType;
    size_t _currentServiceIndex = 0;
    std::optional<CrossPromotionFallbackInfo> _fallbackInfo;  // while a show is in progress
};

class CombinedAdvertisementsService {
public:
    void AddService(int32_t weight, std::shared_ptr<IAdvertisementsService> service);
    void Initialize();
    bool IsAvailable() const;

    void Register(AdType adType, const std::string& adUnit);  // without an ad unit the type cannot be shown
    void LoadAd(AdType adType);
    bool IsAdReady(AdType adType) const;
    void Show(AdType adType, ResultCallback resultCallback, const AdEventData& adEventData = {});
    void CloseAds(AdType adType);
    bool IsAdsShowing(AdType adType) const;
    Rect GetBannerSize() const;  // of the first source that shows a banner; empty when none does
    [[noreturn]] DateTime GetWatchedTime(AdType adType) const;  // only the single sources know it

private:
    WeightedServices _advertisementsServices;
    std::map<AdType, CombinedAdvertisement> _adsTable;
};

}  // namespace Quarix::Ads
