#include "engine/sound/Mixer.h"

#include <algorithm>
#include <cmath>

#include "engine/sound/Synth.h"

static constexpr size_t kMostVoices = 40;
static constexpr double kSilent = 1e-4, kFollows = 0.004;
static constexpr double kApart = 0.045 * Synth::kRate;  // copies that start closer together sound as one, only louder
static constexpr double kLoudest = 32767;

// One that is to be made when it is first needed counts as ready.
static bool Ready(const Mixer::Samples& clip) {
    return clip.wait_for(std::chrono::seconds(0)) != std::future_status::timeout;
}

Mixer::Clip Mixer::Packed(std::span<const float> samples) {
    Clip clip(samples.size());
    std::ranges::transform(samples, clip.begin(), [](float sample) {
        return int16_t(std::lround(std::clamp(double(sample), -1.0, 1.0) * kLoudest));
    });
    return clip;
}

void Mixer::Steer(Owner owner, Controls controls) {
    const std::lock_guard guard(lock);
    steered[owner] = controls;
    for (Voice& voice : voices)
        if (voice.owner == owner) voice.controls = controls;
}

void Mixer::Play(Owner owner, Samples clip) {
    Stop(owner);
    Start(owner, std::move(clip), true, 1);
}

void Mixer::PlayOnce(Owner owner, Samples clip, double gain) { Start(owner, std::move(clip), false, gain); }

void Mixer::Start(Owner owner, Samples clip, bool own, double gain) {
    const std::lock_guard guard(lock);
    // Twenty monsters that fall at once would be one clip twenty times as loud.
    const auto isTwin = [&](const Voice& voice) {
        return voice.at < kApart && voice.level > 0 && Ready(voice.clip) && Ready(clip) &&
               &voice.clip.get() == &clip.get();
    };
    if (!own && (voices.size() >= kMostVoices || std::ranges::any_of(voices, isTwin))) return;
    voices.push_back({owner, std::move(clip), own, gain, steered[owner], gain * steered[owner].volume});
}

void Mixer::Stop(Owner owner) {
    const std::lock_guard guard(lock);
    for (Voice& voice : voices)
        if (voice.owner == owner && voice.own) voice.owner = nullptr;
}

void Mixer::Forget(Owner owner) {
    const std::lock_guard guard(lock);
    steered.erase(owner);
    for (Voice& voice : voices)
        if (voice.owner == owner) voice.owner = nullptr;
}

// False: it has ended.
bool Mixer::Add(Voice& voice, std::span<float> out) {
    const bool held = !voice.owner || voice.controls.paused;
    if (!Ready(voice.clip) || (held && (voice.level < kSilent || voice.at == 0))) return voice.owner != nullptr;
    const Clip& clip = voice.clip.get();
    const auto length = double(clip.size());
    const double wanted = held ? 0 : voice.gain * voice.controls.volume, pitch = std::max(0.0, voice.controls.pitch);
    if (clip.empty()) return false;
    if (voice.at == 0) voice.level = wanted;
    for (float& sample : out) {
        if (voice.at >= length && !(voice.own && voice.controls.loop)) return false;
        if (voice.at >= length) voice.at = std::fmod(voice.at, length);
        const auto i = size_t(voice.at);
        voice.level = std::abs(wanted - voice.level) < kSilent ? wanted : std::lerp(voice.level, wanted, kFollows);
        const double now = clip[i], next = clip[(i + 1) % clip.size()];
        sample += float(voice.level / kLoudest * std::lerp(now, next, voice.at - double(i)));
        voice.at += pitch;
    }
    return true;
}

void Mixer::Mix(std::span<float> out) {
    std::ranges::fill(out, 0.f);
    const std::lock_guard guard(lock);
    for (auto voice = voices.begin(); voice != voices.end();)
        voice = Add(*voice, out) ? voice + 1 : voices.erase(voice);
    constexpr float kKnee = 0.6f;  // louder sums are bent, not cut
    for (float& sample : out)
        if (const float over = std::abs(sample) - kKnee; over > 0)
            sample = std::copysign(kKnee + (1 - kKnee) * std::tanh(over / (1 - kKnee)), sample);
}
