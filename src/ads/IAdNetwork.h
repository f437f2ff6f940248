// Where AdNetworkManager gets its advertisements. A network never calls back: it is asked every frame what happened.
#pragma once

#include <string_view>

enum class AdNetworkState { None, Closed, Failed, Rewarded };

class IAdNetwork {
public:
    virtual ~IAdNetwork() = default;
    virtual void Init() = 0;

    virtual void CreateBanner() = 0;
    virtual void ShowBanner() = 0;
    virtual void HideBanner() = 0;
    virtual void DestroyBanner() = 0;

    virtual void RequestInterstitial() = 0;
    virtual void ShowInterstitial() = 0;
    virtual bool IsInterstitialReady() const = 0;

    virtual void RequestRewardedVideo() = 0;
    virtual void ShowRewardedVideo(std::string_view where) = 0;
    virtual bool IsRewardedVideoReady() const = 0;

    // Tells each outcome once. `Rewarded` may still follow `Closed`, until the next advertisement is shown.
    virtual AdNetworkState UpdateCheckState() = 0;
};
