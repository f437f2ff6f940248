/*
 * Plays a clip onto a texture and a sound track. Prepare fetches and decodes the source that
 * SetSource named, and onPrepared tells when Play can begin. From then on EveryFrame moves the
 * time, and FollowTime has a worker bring the picture after it, one job at a time.
 */
#include "promo/crosspromotion/media/VideoPlayer.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/io/Storage.h"
#include "engine/io/Web.h"
#include "engine/io/Worker.h"
#include "engine/scene/Template.h"

namespace Quarix::CrossPromotion {

COMPONENT(VideoPlayer)

void VideoPlayer::SetSource(std::string to) {
    source = std::move(to);
    // Answers still under way carry the old number and are ignored. A running job holds its own
    // share of the clip.
    sourceNumber++;
    clip.reset();
    track.reset();
    time = 0;
    // The old job's callback will not clear decoding any more, so it is done here.
    playing = decoding = false;
}

void VideoPlayer::Prepare() {
    if (!source.starts_with("https://") && !source.starts_with("http://"))
        return Open([file = source] { return Files::Read(file).value_or(""); });
    WebRequest request;
    request.url = source;
    Web::Send(request, this, [this, number = sourceNumber](const WebAnswer& answer) {
        if (number == sourceNumber) Open([body = answer.body] { return body; });
    });
}

void VideoPlayer::Open(std::function<std::string()> read) {
    struct Outcome {
        std::shared_ptr<VideoClip> clip;
        std::string failure;
    };
    const auto outcome = std::make_shared<Outcome>();
    // Reading is part of the job as well, and an exception ends in the outcome instead of leaving
    // the worker.
    const auto decode = [outcome, read = std::move(read)] {
        try {
            outcome->clip = std::make_shared<VideoClip>(read());
        } catch (const std::exception& error) {
            outcome->failure = error.what();
        }
    };
    Worker::Run(this, decode, [this, outcome, number = sourceNumber] {
        if (number != sourceNumber) return;
        clip = outcome->clip;
        if (clip) onPrepared();
        else Log::Info("a video cannot be played: " + outcome->failure);
    });
}

void VideoPlayer::Play() {
    if (!clip) return;
    playing = true;
    const bool starts = !track;
    if (starts) track.emplace();
    SteerSound();  // first, or a muted video would begin aloud
    if (!starts) return;
    // The samples are moved out of the clip, which works only once; a Play after Pause merely
    // steers the track.
    track->Play(std::move(clip->sound));
    // No Approach can be running yet, as EveryFrame waits for the track.
    if (target) clip->Draw(*target);
    reached = 0;
}

void VideoPlayer::Pause() {
    playing = false;
    SteerSound();
}

void VideoPlayer::SeekToEnd() { time = Length(); }

void VideoPlayer::SetMuted(bool on) {
    muted = on;
    SteerSound();
}

void VideoPlayer::EveryFrame() {
    if (playing) time = std::min(Length(), time + Clock::realFrame);
    if (track && !decoding && reached != time) FollowTime();
}

void VideoPlayer::FollowTime() {
    decoding = true;
    const auto there = std::make_shared<bool>();
    const auto decode = [there, clip = clip, time = time] { *there = clip->Approach(time); };
    Worker::Run(this, decode, [this, there, asked = time, number = sourceNumber] {
        if (number != sourceNumber) return;
        decoding = false;
        // If the frame was not reached, reached stays behind and the next EveryFrame starts
        // another job. Time has moved on meanwhile, hence asked.
        if (*there) reached = asked;
        if (target) clip->Draw(*target);
    });
}

void VideoPlayer::SteerSound() {
    if (track) track->Steer(!playing, muted);
}

}  // namespace Quarix::CrossPromotion
