// Keeps one rewarded advertisement of the mediation service loaded, and an interstitial once one was asked for; and
// turns the service's notices into the state that AdNetworkManager asks for.
#pragma once

#include <deque>
#include <string>

#include "ads/IAdNetwork.h"
#include "ads/MediationService.h"

class AdNetworkMediation : public IAdNetwork {
public:
    // The host owns this object: listeners and waits end with it.
    AdNetworkMediation(Component* host, MediationService* service);
    void Init() override;

    void CreateBanner() override;
    void ShowBanner() override { service->SetBannerShown(BannerAdUnitId, true); }
    void HideBanner() override { service->SetBannerShown(BannerAdUnitId, false); }
    void DestroyBanner() override;

    void RequestInterstitial() override { service->Load(InterstitialAdUnitId); }
    void ShowInterstitial() override;
    bool IsInterstitialReady() const override { return service->IsReady(InterstitialAdUnitId); }

    void RequestRewardedVideo() override { service->Load(RewardedAdUnitId); }
    void ShowRewardedVideo(std::string_view where, int number) override;
    bool IsRewardedVideoReady() const override;

    AdOutcome UpdateCheckState() override;

private:
    void LoadAgainWhenGone(const std::string& unit, int& retryAttempt);
    void ReloadLater(const std::string& unit, int& retryAttempt);
    void InitializeRewardedAds();
    void OnRewardedAdReceivedRewardEvent(const AdImpression& impression);

    // What has happened to the advertisement shown last, and has not been told yet.
    struct Showing {
        bool onScreen = false;
        bool failed = false, closed = false, rewarded = false;
    };

    Component* const host;
    const Ref<MediationService> service;
    const std::string SdkKey, RewardedAdUnitId, InterstitialAdUnitId;
    const std::string BannerAdUnitId;  // the game has none
    bool IsSdkInitialized = false;
    int rewardedRetryAttempt = 0, interstitialRetryAttempt = 0;
    int lastShown = 0;
    Showing showing;
    std::deque<int> earned;         // the showings whose rewards have not been told yet
    double rewardAwaitedUntil = 0;  // real time; set by a close that came without a reward
};
