// The view of an interstitial or a reward ad. It plays, may be skipped after a while, and then offers its close button.
// For each show it reports either one finish or one skip, unless it is closed from outside before that.
#pragma once

#include "promo/crosspromotion/views/CrossPromotionUI.h"
#include "promo/crosspromotion/views/FullScreenResources.h"

namespace Quarix::CrossPromotion {

class CrossPromotionFullScreenUI : public CrossPromotionAdUI {
public:
    void Initialize(CrossPromotionController& controller, CrossPromotionAnalytics& analytics,
                    const CrossPromotionConfig& config);
    void PreloadAd(const AdInfo& adInfo, const AdResource& preloadData, ResourceCallback preparedCallback,
                   AdErrorCallback timeOutCallback);
    void ShowAd(const AdInfo& adInfo, const AdResource& resourceObject, Action successCallback,
                Action fallbackCallback) override;
    void CloseAd() override;
    void Created() override;

private:
    enum class Ending { Finished, Skipped };

    ICrossPromotionFullScreenResourceUI* ResourceViewOf(AdResourceType type) const;  // null: there is none
    void ShowControls();
    Routine WaitForVideoEnd();
    void ShowProgress(double currentTime, double totalPlayTime);
    void OnVideoEnd();
    void Conclude(Ending ending);

    void OnScreenClicked(Vec2 tap);
    void OnSkipButtonClicked();
    void OnCloseButtonClicked();
    void OnApplicationFocus(bool hasFocus);

    AdType adType = AdType::None;
    CrossPromotionFullScreenImage* fullScreenImage{};
    CrossPromotionFullScreenVideo* fullScreenVideo{};
    Button *closeObject{}, *skipObject{};
    CrossPromotionSoundButton* soundButton{};
    CrossPromotionGaugeUI *bottomPlayTimeUI{}, *circlePlayTimeUI{};
    SCENE(CrossPromotionAdUI, adType, fullScreenImage, fullScreenVideo, closeObject, skipObject, soundButton,
          bottomPlayTimeUI, circlePlayTimeUI)

    CrossPromotionController* _crossPromotionController = nullptr;
    ICrossPromotionFullScreenResourceUI* _fullScreenResourceUI = nullptr;
    Action _successCallback;               // until the finish or the skip has been reported
    Routine _waitingForVideoEndCoroutine;  // while the ad plays
};

}  // namespace Quarix::CrossPromotion
