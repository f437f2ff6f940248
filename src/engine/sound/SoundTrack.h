// A voice for samples that come from outside the game's sound table: the sound of a video.
#pragma once

#include <vector>

class SoundTrack {
public:
    SoundTrack() = default;
    SoundTrack(const SoundTrack&) = delete;
    ~SoundTrack();

    void Play(std::vector<float> samples);  // one channel at Synth::kRate
    void Steer(bool paused, bool muted);    // a muted track goes on unheard
};
