// What a full-screen view shows: a picture or a video, as large as the screen allows.
#pragma once

#include "promo/crosspromotion/CrossPromotionConfig.h"
#include "promo/crosspromotion/Utils.h"
#include "promo/crosspromotion/views/AdWidgets.h"
#include "promo/crosspromotion/views/CrossPromotionVideoPlayer.h"

namespace Quarix::CrossPromotion {

// Gives the full-screen view one way to handle pictures and videos. A show runs through PreloadAd,
// IsAdPrepared, BeforeShowAd and ShowAd, then UpdatePlayTime once per frame, and ends with
// CloseAd. The picture keeps its own clock, while the video takes its state and times from its
// player. Both draw on the surface held by the base, which is fitted again when the screen turns.
class ICrossPromotionFullScreenResourceUI : public Component {
public:
    virtual void PreloadAd(const AdInfo& adInfo, const AdResource& preloadData, ResourceCallback preparedCallback,
                           AdErrorCallback timeOutCallback) = 0;
    virtual bool IsAdPrepared() const = 0;
    virtual bool HasSound() const = 0;

    // Hides the surface but keeps its texture; CloseAd is what releases it.
    void BeforeShowAd() { surface->node->SetActive(false); }
    virtual void ShowAd(const AdResource& resourceObject) = 0;
    virtual void SkipAd() {}
    virtual void CloseAd();
    virtual void OnAdFocused(bool /*hasFocus*/) {}

    virtual void UpdatePlayTime() = 0;
    virtual double GetTotalPlayTime() const = 0;  // seconds
    virtual double GetCurrentTime() const = 0;
    // A picture shown for 6 of its 15 seconds gives 0.4. A video's total is 0 until its first
    // Play, so this has meaning only once the show has begun.
    double GetNormalizedCurrentTime() const { return GetCurrentTime() / GetTotalPlayTime(); }
    bool IsPlaying() const { return GetCurrentTime() < GetTotalPlayTime(); }
    // The size after fitting, not that of the texture; the view uses it to place a tap on the
    // picture or video.
    Vec2 GetResourceSize() const { return surface->node->Size(); }

    void Created() override;

protected:
    void ShowSurface(std::shared_ptr<const Texture> texture);
    void OnScreenOrientationChanged();

    RawImage* surface{};
    ScreenOrientationDetector* detector{};
    SCENE(Component, surface, detector)
};

class CrossPromotionFullScreenImage : public ICrossPromotionFullScreenResourceUI {
public:
    // Seconds. The full-screen view waits longer if the ad's skippable time exceeds this.
    static constexpr double TotalPlayTime = 15;

    void PreloadAd(const AdInfo&, const AdResource& preloadData, ResourceCallback preparedCallback,
                   AdErrorCallback) override {
        // The picture is already in the data, so the callback runs before PreloadAd returns and
        // the time-out is not needed.
        preparedCallback(preloadData);
    }
    bool IsAdPrepared() const override { return true; }
    bool HasSound() const override { return false; }
    void ShowAd(const AdResource& resourceObject) override;

    // With no player to ask, the frame times are added up; a second call in the same frame would
    // make the clock run fast.
    void UpdatePlayTime() override { _currentPlayTime += TimeScale::DeltaTime(); }
    double GetTotalPlayTime() const override { return TotalPlayTime; }
    double GetCurrentTime() const override { return _currentPlayTime; }

private:
    SCENE(ICrossPromotionFullScreenResourceUI)
    double _currentPlayTime = 0;
};

class CrossPromotionFullScreenVideo : public ICrossPromotionFullScreenResourceUI {
public:
    // Has to come before PreloadAd: with the initial 0 the time-out would not wait a single frame.
    void Initialize(const CrossPromotionConfig& config) { _videoLoadingTimeOut = config.VideoLoadingTimeOut; }
    void PreloadAd(const AdInfo& adInfo, const AdResource& preloadData, ResourceCallback preparedCallback,
                   AdErrorCallback timeOutCallback) override;
    // Turns false after CloseAd, which stops the player, so another show needs another PreloadAd.
    bool IsAdPrepared() const override { return videoPlayer->IsPrepared(); }
    bool HasSound() const override { return true; }

    void ShowAd(const AdResource&) override;  // its player holds the video already
    void SkipAd() override { videoPlayer->Skip(); }
    void CloseAd() override;
    // Gaining focus plays the video whatever its state, so the caller must hold this back once the
    // ad was skipped.
    void OnAdFocused(bool hasFocus) override { hasFocus ? videoPlayer->Play() : videoPlayer->Pause(); }

    void UpdatePlayTime() override { videoPlayer->UpdatePlayTime(); }
    double GetTotalPlayTime() const override { return videoPlayer->TotalPlayTime(); }
    double GetCurrentTime() const override { return videoPlayer->CurrentTime(); }

private:
    CrossPromotionVideoPlayer* videoPlayer{};
    SCENE(ICrossPromotionFullScreenResourceUI, videoPlayer)
    int _videoLoadingTimeOut = 0;
};

}  // namespace Quarix::CrossPromotion
