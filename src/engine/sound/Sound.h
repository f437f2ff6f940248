// Clips synthesised from assets/sounds.csv, mixed by SDL's audio callback. Without a device everything runs silently.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"
#include "engine/sound/SoundTable.h"

class Mixer;

namespace Sounds {
void Open();                 // the device; headless runs never call it
void Follow(uint32_t lost);  // an output that is gone: when it was ours, another is opened as soon as there is one
void SetPaused(bool paused);
Mixer& OpenForRecording();  // in place of a device: the caller mixes what would be heard
}  // namespace Sounds

// One voice. A clip goes on by real time, at `pitch`; hiding its node silences it, showing it again lets it go on.
class AudioSource : public Component {
public:
    std::string clip;
    double volume = 1, pitch = 1;
    bool loop = false;  // switched off while it plays, the clip ends with its present pass
    void Play();        // from the start; a name without a clip plays nothing
    void Stop();
    void StopAll();  // also what it plays once
    bool Playing() const { return left > 0; }
    void PlayOnce(std::string_view other, double at = 1);  // beside its own clip, at this share of its volume

    void TemplateFilled() override;
    void EveryFrame() override;
    void Hidden() override { Steer(); }
    void Shown() override { Steer(); }
    void Destroyed() override { StopAll(); }
    SCENE(Component, clip, volume, pitch, loop)

private:
    void Steer() const;
    double length = 0, left = 0;  // seconds
};
