// Clips synthesised from assets/sounds.csv, mixed by SDL's audio callback. Without a device everything runs silently.
#pragma once

#include <string>
#include <string_view>

#include "engine/Node.h"
#include "engine/Scene.h"

namespace Sounds {
bool Exists(std::string_view clip);
double Length(std::string_view clip);  // seconds
void Open();                           // the device; headless runs never call it
}  // namespace Sounds

// One voice. A clip goes on by real time, at `pitch`; hiding its node silences it, showing it again lets it go on.
class AudioSource : public Component {
public:
    std::string clip;
    double volume = 1, pitch = 1;
    bool loop = false;
    void Play();  // from the start
    void Stop();
    bool Playing() const;
    void PlayOnce(std::string_view other, double at = 1);  // beside its own clip

    void EveryFrame() override;
    void Hidden() override;
    void Shown() override;
    void Destroyed() override;
    SCENE(Component, clip, volume, pitch, loop)

private:
    int voice = 0;
    bool playing = false;
    double left = 0;  // seconds
};
