// Sums the clips that are playing. The game's thread starts and steers them, the device's thread calls Mix.
#pragma once

#include <cstdint>
#include <future>
#include <map>
#include <mutex>
#include <span>
#include <vector>

class Mixer {
public:
    using Clip = std::vector<int16_t>;         // half the memory of floats: minutes of music are kept
    using Samples = std::shared_future<Clip>;  // a voice waits until its clip is made
    using Owner = const void*;
    struct Controls {
        double volume = 1, pitch = 1;
        bool loop = false;  // of the owner's own clip
        bool paused = false;
    };

    static Clip Packed(std::span<const float> samples);

    void Steer(Owner owner, Controls controls);  // all its voices
    void Play(Owner owner, Samples clip);
    void PlayOnce(Owner owner, Samples clip, double gain);
    void Stop(Owner owner);    // its own clip
    void Forget(Owner owner);  // all its voices
    void Mix(std::span<float> out);

private:
    struct Voice {
        Owner owner;  // null: fading out
        Samples clip;
        bool own;
        double gain;
        Controls controls;
        double level;  // follows the volume within a few thousandths of a second: a jump would click
        double at = 0;
    };
    void Start(Owner owner, Samples clip, bool own, double gain);
    static bool Add(Voice& voice, std::span<float> out);

    std::mutex lock;
    std::map<Owner, Controls> steered;
    std::vector<Voice> voices;
};
