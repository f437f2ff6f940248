// Plays a video into a texture, and its sound directly, by real time.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/Notice.h"
#include "engine/sound/SoundTrack.h"
#include "promo/crosspromotion/media/Decoding.h"

namespace Quarix::CrossPromotion {

class VideoPlayer : public Component {
public:
    // A file or an address; empty: none. What was prepared, or is being prepared, is dropped.
    void SetSource(std::string to);
    const std::string& Source() const { return source; }
    void Prepare();  // in the background. A source that cannot be played is logged, and never becomes prepared
    bool IsPrepared() const { return clip != nullptr; }
    Notice<> onPrepared;

    void Play();  // also after a pause
    void Pause();
    void SeekToEnd();
    void SetMuted(bool on);
    bool Muted() const { return muted; }

    double Length() const { return clip ? clip->length : 0; }  // seconds
    double Time() const { return time; }
    int Width() const { return clip ? clip->width : 0; }
    int Height() const { return clip ? clip->height : 0; }
    std::shared_ptr<Texture> target;

    void EveryFrame() override;

private:
    void Open(std::function<std::string()> read);
    void FollowTime();
    void SteerSound();

    std::string source;
    int sourceNumber = 0;  // tells the late end of a preparation that its source has been replaced
    std::shared_ptr<VideoClip> clip;
    std::optional<SoundTrack> track;  // from the first Play on
    double time = 0;
    double reached = 0;     // the time whose frame is shown
    bool decoding = false;  // the clip is busy in the background
    bool playing = false, muted = false;
};

}  // namespace Quarix::CrossPromotion
