/*
 * Runs one full-screen ad from its preparation to its closing. ShowAd picks the picture or the
 * video view, resets the controls and starts a per-frame wait that moves the gauges, offers the
 * skip button and at last the close button. The wait and the skip button both end in Conclude,
 * which hands out the stored success callback once. Initialize must come before a show, since the
 * endings and the buttons use the pointers it stores.
 */
#include "promo/crosspromotion/views/CrossPromotionFullScreenUI.h"

#include "engine/platform/Loop.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "promo/crosspromotion/CrossPromotionController.h"

namespace Quarix::CrossPromotion {

COMPONENT(CrossPromotionFullScreenUI)

static constexpr double kCountsAsFinished = 30;  // seconds; a longer ad plays on

void CrossPromotionFullScreenUI::Created() {
    touchArea->onClick += [this](Vec2 tap) { OnScreenClicked(tap); };
    skipObject->onClick += [this] { OnSkipButtonClicked(); };
    closeObject->onClick += [this] { OnCloseButtonClicked(); };
    Loop::onPause.Add(this, [this](bool paused) { OnApplicationFocus(!paused); });
}

void CrossPromotionFullScreenUI::Initialize(CrossPromotionController& controller, CrossPromotionAnalytics& analytics,
                                            const CrossPromotionConfig& config) {
    _crossPromotionController = &controller;
    _crossPromotionAnalytics = &analytics;
    fullScreenVideo->Initialize(config);
}

ICrossPromotionFullScreenResourceUI* CrossPromotionFullScreenUI::ResourceViewOf(AdResourceType type) const {
    if (type == AdResourceType::Image) return fullScreenImage;
    return type == AdResourceType::Video ? fullScreenVideo : nullptr;
}

void CrossPromotionFullScreenUI::PreloadAd(const AdInfo& adInfo, const AdResource& preloadData,
                                           ResourceCallback preparedCallback, AdErrorCallback timeOutCallback) {
    // A type without a view has nothing to prepare, so its data goes straight back; ShowAd
    // declines such an ad later.
    ICrossPromotionFullScreenResourceUI* view = ResourceViewOf(adInfo.ResourceType);
    if (view) view->PreloadAd(adInfo, preloadData, std::move(preparedCallback), std::move(timeOutCallback));
    else preparedCallback(preloadData);
}

// ---- A show

void CrossPromotionFullScreenUI::ShowAd(const AdInfo& adInfo, const AdResource& resourceObject, Action successCallback,
                                        Action fallbackCallback) {
    _adInfo = adInfo;
    // Both surfaces are hidden, so that the picture of an earlier show cannot stay behind a new
    // video.
    fullScreenImage->BeforeShowAd();
    fullScreenVideo->BeforeShowAd();
    _fullScreenResourceUI = ResourceViewOf(adInfo.ResourceType);
    // Declines before the callback is stored or the controls change. A picture counts as prepared
    // at once, while a video must have been preloaded.
    if (!_fullScreenResourceUI || !_fullScreenResourceUI->IsAdPrepared()) return fallbackCallback();

    _successCallback = std::move(successCallback);
    ShowControls();
    CrossPromotionLog::Debug("[QCrossPromotionUI.ShowAd] " + adInfo.IdText() + ", " +
                             std::string(NameOf(adInfo.PlacementType)) + ", " + adInfo.ResourceUrl + ", " +
                             adInfo.LadingDestination);
    // Play sets a video's total time and the wait reads that total as it begins, so the view has
    // to start first.
    _fullScreenResourceUI->ShowAd(resourceObject);
    _waitingForVideoEndCoroutine.Stop();
    _waitingForVideoEndCoroutine = WaitForVideoEnd();
}

// Needs _adInfo and the chosen view to be set. The circle gauge stays off when there is no
// skippable time, because it fills up towards the skip button.
void CrossPromotionFullScreenUI::ShowControls() {
    bottomPlayTimeUI->UpdateGauge(0);
    bottomPlayTimeUI->EnableUI(true);
    circlePlayTimeUI->UpdateGauge(0);
    circlePlayTimeUI->EnableUI(_adInfo->SkippableTime > 0);
    soundButton->EnableUI(_fullScreenResourceUI->HasSound());
    soundButton->SetMute(_adInfo->StartAsMute);
    skipObject->node->SetActive(false);
    closeObject->node->SetActive(false);
    uiObject->SetActive(true);
}

Routine CrossPromotionFullScreenUI::WaitForVideoEnd() {
    // A skippable time beyond the ad's own length prolongs the show: a 15-second picture with a
    // skippable time of 20 runs for 20 seconds.
    const double totalPlayTime = std::max<double>(_fullScreenResourceUI->GetTotalPlayTime(), _adInfo->SkippableTime);
    for (double currentTime = 0; currentTime < totalPlayTime;) {
        co_await NextFrame;
        currentTime += TimeScale::DeltaTime();
        _fullScreenResourceUI->UpdatePlayTime();
        ShowProgress(currentTime, totalPlayTime);
        // A 45-second video reports its finish on the first frame past 30 seconds, but offers the
        // close button after 45. The Conclude behind the loop then finds no callback and does
        // nothing.
        if (currentTime > kCountsAsFinished) Conclude(Ending::Finished);
    }
    // Comes after the last ShowProgress, which may just have switched the skip button on.
    OnVideoEnd();
    Conclude(Ending::Finished);
}

// With 20 seconds in all and a skippable time of 5, second 5 puts the lower gauge at 0.25, hides
// the circle and brings up the skip button. The total is above zero here, because the loop runs
// only while the time is below it.
void CrossPromotionFullScreenUI::ShowProgress(double currentTime, double totalPlayTime) {
    bottomPlayTimeUI->UpdateGauge(currentTime / totalPlayTime);
    const double skippableTime = _adInfo->SkippableTime;
    if (skippableTime <= 0) return;
    circlePlayTimeUI->UpdateGauge(currentTime / skippableTime);
    circlePlayTimeUI->EnableUI(currentTime < skippableTime);
    skipObject->node->SetActive(currentTime >= skippableTime);
}

void CrossPromotionFullScreenUI::OnVideoEnd() {
    closeObject->node->SetActive(true);
    skipObject->node->SetActive(false);
    soundButton->EnableUI(false);
    bottomPlayTimeUI->EnableUI(false);
}

// Only the first ending of a show counts.
void CrossPromotionFullScreenUI::Conclude(Ending ending) {
    // The callback is taken out before it runs, so a later ending, such as a skip after the finish
    // was counted, logs and reports nothing.
    const Action finished = std::exchange(_successCallback, nullptr);
    if (!finished) return;
    // The log comes before the callback, since a CloseAd from inside the callback would clear
    // _adInfo.
    if (ending == Ending::Skipped) _crossPromotionAnalytics->LogAdSkip(_adInfo->IdText());
    else _crossPromotionAnalytics->LogAdFinish(_adInfo->IdText());
    finished();
}

void CrossPromotionFullScreenUI::CloseAd() {
    if (_adInfo)
        CrossPromotionLog::Debug("[QCrossPromotionUI.CloseAd] Id: " + _adInfo->IdText() +
                                 ", Type: " + std::string(NameOf(_adInfo->PlacementType)));
    _waitingForVideoEndCoroutine.Stop();
    // Dropped without a call, so a show that is closed early reports no ending.
    _successCallback = nullptr;
    if (_fullScreenResourceUI) _fullScreenResourceUI->CloseAd();
    uiObject->SetActive(false);
    _adInfo.reset();
}

// ---- What the player does

void CrossPromotionFullScreenUI::OnScreenClicked(Vec2 tap) {
    if (!_adInfo) return;
    const Rect media = Rect::Around(Screen::CanvasSize() / 2, _fullScreenResourceUI->GetResourceSize());
    FollowClick(*_crossPromotionAnalytics, *_adInfo, tap, media, _fullScreenResourceUI->GetCurrentTime());
}

void CrossPromotionFullScreenUI::OnSkipButtonClicked() {
    // Were the wait left running, its next ShowProgress would switch the skip button on again.
    _waitingForVideoEndCoroutine.Stop();
    _fullScreenResourceUI->SkipAd();
    OnVideoEnd();
    Conclude(Ending::Skipped);
}

void CrossPromotionFullScreenUI::OnCloseButtonClicked() { _crossPromotionController->Close(adType); }

// The client's clock stands still by itself while the application is away.
void CrossPromotionFullScreenUI::OnApplicationFocus(bool hasFocus) {
    // Once the wait has been stopped by a skip, a return to the application must not start the
    // video again.
    if (_waitingForVideoEndCoroutine) _fullScreenResourceUI->OnAdFocused(hasFocus);
}

}  // namespace Quarix::CrossPromotion
