// Owns the video player of a full-screen view: gives its preparation a time limit, and counts in tenths of a second.
#pragma once

#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"
#include "promo/crosspromotion/AdInfo.h"
#include "promo/crosspromotion/media/VideoPlayer.h"

namespace Quarix::CrossPromotion {

class CrossPromotionVideoPlayer : public Component {
public:
    // Ends in one of the callbacks, unless another Prepare or a Stop comes first. Whatever keeps the video from being
    // prepared ends in the time-out.
    void Prepare(const AdInfo& adInfo, const std::string& url, int timeOut, ResourceCallback preparedCallback,
                 AdErrorCallback timeOutCallback);
    bool IsPrepared() const { return player->IsPrepared(); }

    void Play();  // also after a pause
    void Pause() { player->Pause(); }
    void Skip();  // to its last frame
    void Stop();  // it is no longer prepared
    void SetDirectAudioMute(bool mute) { player->SetMuted(mute); }
    bool GetDirectAudioMute() const { return player->Muted(); }

    void UpdatePlayTime();
    bool IsPlaying() const { return _currentPlayTime < _totalPlayTime; }
    double TotalPlayTime() const { return _totalPlayTime; }
    double CurrentTime() const { return _currentPlayTime; }

    int Width() const { return player->Width(); }
    int Height() const { return player->Height(); }
    void SetTargetTexture(std::shared_ptr<Texture> texture) { player->target = std::move(texture); }

    void Created() override;

private:
    Routine CheckTimeOut(AdType adType, int timeOut, AdErrorCallback callback);
    void OnVideoPrepared();

    VideoPlayer* player{};
    SCENE(Component, player)

    Routine _timeOutCoroutine;
    ResourceCallback _preparedCallback;
    double _totalPlayTime = 0, _currentPlayTime = 0;
};

}  // namespace Quarix::CrossPromotion
