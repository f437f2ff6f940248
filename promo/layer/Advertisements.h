// The ad service layer: every source of advertisements behind one interface. The game itself shows its ads through
// AdNetworkManager; this layer is for a host that combines several sources (docs/promotion.md).
#pragma once

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "core/DateText.h"
#include "engine/base/Enum.h"
#include "engine/base/Notice.h"

namespace Quarix::Ads {

ENUM(AdType, None, Interstitial, Reward, Banner, MREC)  // MREC: a medium rectangle
ENUM(AdEventType, CommonInterstitial, CommonReward, CommonBanner)

using ResultCallback = std::function<void(bool success, bool canceled, AdType adType)>;  // may be empty
using FallbackCallback = std::function<void()>;
using AdEventData = std::any;  // the caller's own; only passed on

void ReportFailure(const ResultCallback& resultCallback, AdType adType);
DateTime LocalNow();

struct AdMRECData {
    const float X, Y;
};

// Allows banners only on screens that are tall enough.
class BannerConditionByResolution {
public:
    void SetCondition(double aspectRatio) { _aspectRatio = aspectRatio; }
    bool CanShowBanner() const;

private:
    double _aspectRatio = 1.5;  // height to width
};

// One type of ad of one source.
class IAdvertisement : public Mortal {
public:
    virtual ~IAdvertisement() = default;

    virtual void Initialize(AdType adType, const std::string& adUnit);
    virtual void LoadAd() = 0;
    virtual bool IsAdReady() const = 0;
    virtual void Show(ResultCallback resultCallback, const AdEventData& adEventData) = 0;
    virtual void Close() = 0;
    virtual bool IsRunning() const = 0;  // a show was asked for and has not ended
    virtual bool IsShowing() const = 0;
    virtual DateTime GetWatchedTime() const { return LocalNow(); }

    AdType Type = AdType::None;
    std::string AdUnitId;
};

// One source.
class IAdvertisementsService : public Mortal {
public:
    virtual ~IAdvertisementsService() = default;

    virtual void Initialize() = 0;
    virtual bool IsAvailable() const = 0;
    virtual void Register(AdType adType, const std::string& adUnit) = 0;
    virtual void LoadAd(AdType adType) = 0;
    virtual bool IsAdReady(AdType adType) const = 0;
    // `fallbackCallback` is for a source that cannot show this type.
    virtual void Show(AdType adType, ResultCallback resultCallback, FallbackCallback fallbackCallback,
                      const AdEventData& adEventData) = 0;
    virtual void CloseAds(AdType adType) = 0;
    virtual bool IsAdsShowing(AdType adType) const = 0;
    virtual Rect GetBannerSize() const = 0;  // in pixels, from the middle of the screen
    virtual DateTime GetWatchedTime(AdType adType) const = 0;

    Notice<> OnInitializedEvent;
};

// The ads that a source has registered.
class AdsTable {
public:
    IAdvertisement* Find(AdType adType) const { return ads.contains(adType) ? ads.at(adType).get() : nullptr; }
    void Add(std::unique_ptr<IAdvertisement> ad, AdType adType, const std::string& adUnit);  // and initialises it

private:
    std::map<AdType, std::unique_ptr<IAdvertisement>> ads;
};

}  // namespace Quarix::Ads
