// Where AdNetworkManager gets its advertisements. A network never calls back: it is asked every frame what happened.
#pragma once

#include <string_view>

enum class AdNetworkState { None, Closed, Failed, Rewarded };

struct AdOutcome {
    AdNetworkState state = AdNetworkState::None;
    int showing = 0;  // the one that earned the reward
};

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
    virtual void ShowRewardedVideo(std::string_view where, int showing) = 0;
    virtual bool IsRewardedVideoReady() const = 0;

    // Tells each outcome once. `Rewarded` may still follow `Closed`, also after later advertisements.
    virtual AdOutcome UpdateCheckState() = 0;
};
