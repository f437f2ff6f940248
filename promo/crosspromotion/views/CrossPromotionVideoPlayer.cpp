/*
 * Wraps the engine's player with a time limit on preparation and a play time that the owner
 * refreshes. Prepare starts the player and a time-out side by side, and the prepared event stops
 * the time-out. Play reads the length, after which UpdatePlayTime has to be called for the current
 * time to advance.
 */
#include "promo/crosspromotion/views/CrossPromotionVideoPlayer.h"

#include "engine/scene/Template.h"
#include "promo/crosspromotion/Utils.h"

namespace Quarix::CrossPromotion {

COMPONENT(CrossPromotionVideoPlayer)

static double InTenths(double seconds) { return std::nearbyint(seconds * 10) / 10; }

void CrossPromotionVideoPlayer::Created() {
    player->onPrepared.Add(this, [this] { OnVideoPrepared(); });
}

void CrossPromotionVideoPlayer::Prepare(const AdInfo& adInfo, const std::string& url, int timeOut,
                                        ResourceCallback preparedCallback, AdErrorCallback timeOutCallback) {
    // Stored before the player starts, so that the prepared event finds it however soon it comes.
    _preparedCallback = std::move(preparedCallback);
    node->SetActive(true);
    player->SetSource(url);
    player->Prepare();
    _timeOutCoroutine.Stop();
    _timeOutCoroutine = CheckTimeOut(adInfo.PlacementType, timeOut, std::move(timeOutCallback));
}

void CrossPromotionVideoPlayer::OnVideoPrepared() {
    _timeOutCoroutine.Stop();
    // Emptied before the call, so one Prepare is answered once even if the event repeats.
    if (const auto callback = std::exchange(_preparedCallback, nullptr)) callback({.path = player->Source()});
}

Routine CrossPromotionVideoPlayer::CheckTimeOut(AdType adType, int timeOut, AdErrorCallback callback) {
    for (double elapsed = 0; elapsed < timeOut; elapsed += TimeScale::DeltaTime()) co_await NextFrame;
    player->SetSource("");
    callback({adType, AdErrorType::TimeOutVideoPrepare, "Time out to prepare video."});
}

// Also resumes after a pause; the current time then reads 0 until the next UpdatePlayTime.
void CrossPromotionVideoPlayer::Play() {
    player->Play();
    _totalPlayTime = InTenths(player->Length());
    _currentPlayTime = 0;
}

// Rounded like the total, so the two can meet: a time of 12.31 and a length of 12.34 both become
// 12.3, and IsPlaying turns false.
void CrossPromotionVideoPlayer::UpdatePlayTime() { _currentPlayTime = InTenths(player->Time()); }

void CrossPromotionVideoPlayer::Skip() {
    player->Pause();
    player->SeekToEnd();
    _currentPlayTime = _totalPlayTime;
}

void CrossPromotionVideoPlayer::Stop() {
    _currentPlayTime = _totalPlayTime;
    player->SetSource("");
    node->SetActive(false);  // which ends the time-out too
}

}  // namespace Quarix::CrossPromotion
