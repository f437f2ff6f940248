/*
 * Connects the sources of the game to one mixer, which the audio device calls from its own thread.
 * A source hands the mixer its controls and a future of the clip, and counts the seconds left by
 * itself, so what it says about playing does not depend on a device. The mixer exists once Open
 * has found a device or a recording has asked for it; until then the calls to it are skipped.
 */
#include "engine/sound/Sound.h"

#include <SDL.h>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundTrack.h"

COMPONENT(AudioSource)

static SDL_AudioDeviceID device = 0;
static bool silent = false;     // while the game is paused
static Mixer* mixer = nullptr;  // never freed: the device's thread runs until the program has ended

// Made in the background: a piece of music takes longer than a frame. A recording does not wait for it.
static Mixer::Samples SamplesOf(std::string_view clip) {
    // Never destroyed: the last holder of a future from std::async waits for its task, which would
    // hold up the exit.
    static auto& made = *new std::map<std::string, Mixer::Samples, std::less<>>;
    if (const auto found = made.find(clip); found != made.end()) return found->second;
    // The score is copied into the task, so the worker does not read the sound table while Load
    // changes it.
    const auto make = [score = Sounds::ScoreOf(clip)] { return Mixer::Packed(Synth::Render(score)); };
    return made[std::string(clip)] = std::async(device ? std::launch::async : std::launch::deferred, make).share();
}

static SDL_AudioDeviceID OpenDevice() {
    SDL_AudioSpec wanted{};
    wanted.freq = Synth::kRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 1;
    wanted.samples = 1024;
    wanted.callback = [](void*, Uint8* out, int bytes) {
        mixer->Mix({reinterpret_cast<float*>(out), size_t(bytes) / sizeof(float)});
    };
    // No changes are allowed, so SDL converts for the hardware and the callback gets mono floats
    // at kRate, 1024 of them lasting about 23 ms.
    return SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
}

void Sounds::Open() {
    if (device) return;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = OpenDevice();
    if (!device) return Log::Info(std::string("playing without sound: ") + SDL_GetError());
    // SDL opens a device paused, so the mixer is there before SetPaused lets the first callback
    // run.
    mixer = new Mixer;
    SetPaused(false);
}

// The lost device goes on asking the mixer, so that the clips keep their time until another takes its place.
static void Replace() {
    constexpr double kSecondsBetweenTries = 2;
    const SDL_AudioDeviceID opened = OpenDevice();
    if (!opened) return void(After(kSecondsBetweenTries, Replace).Real());
    // The new device is still paused here, so the two do not call the mixer at the same time.
    SDL_CloseAudioDevice(std::exchange(device, opened));
    Sounds::SetPaused(silent);
}

void Sounds::Follow(uint32_t lost) {
    if (lost == device) Replace();
}

Mixer& Sounds::OpenForRecording() {
    if (!mixer) mixer = new Mixer;
    return *mixer;
}

void Sounds::SetPaused(bool paused) {
    silent = paused;
    if (device) SDL_PauseAudioDevice(device, paused);
}

void AudioSource::Steer() const {
    if (mixer) mixer->Steer(this, {volume, pitch, loop, !Active()});
}

void AudioSource::Play() {
    Stop();
    left = length = Sounds::Length(clip);
    Steer();
    if (mixer && Playing()) mixer->Play(this, SamplesOf(clip));
}

void AudioSource::Stop() {
    left = 0;
    if (mixer) mixer->Stop(this);
}

void AudioSource::PlayOnce(std::string_view other, double at) {
    if (!mixer || !Active() || !Sounds::Exists(other)) return;
    Steer();
    mixer->PlayOnce(this, SamplesOf(other), at);
}

void AudioSource::TemplateFilled() {
    if (!clip.empty()) Within("clip", [this] { Sounds::ScoreOf(clip); });
}

void AudioSource::EveryFrame() {
    Steer();
    if (!Playing()) return;
    left -= Clock::realFrame * pitch;
    // The overshoot is kept, so the count stays in step with the sound: with a length of 2, -0.5
    // becomes 1.5, and so does -4.5 after a long frame.
    if (left <= 0 && loop) left = length + std::fmod(left, length);
}

void AudioSource::StopAll() {
    left = 0;
    if (mixer) mixer->Forget(this);
}

SoundTrack::~SoundTrack() {
    if (mixer) mixer->Forget(this);
}

void SoundTrack::Play(std::vector<float> samples) {
    // These samples are ready already; the promise only gives them the form of a future, which the
    // mixer takes.
    std::promise<Mixer::Clip> made;
    made.set_value(Mixer::Packed(samples));
    if (mixer) mixer->Play(this, made.get_future().share());
}

void SoundTrack::Steer(bool paused, bool muted) {
    if (mixer) mixer->Steer(this, {.volume = muted ? 0.0 : 1.0, .paused = paused});
}
