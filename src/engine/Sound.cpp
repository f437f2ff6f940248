#include "engine/Sound.h"

#include "engine/Template.h"

COMPONENT(AudioSource)

bool Sounds::Exists(std::string_view) { return false; }
double Sounds::Length(std::string_view) { return 0; }
void Sounds::Open() {}

void AudioSource::Play() {
    Stop();
    playing = true;
    left = Sounds::Length(clip);
}
void AudioSource::Stop() { playing = false, voice = 0; }
bool AudioSource::Playing() const { return playing && (loop || left > 0 || voice > 0); }
void AudioSource::PlayOnce(std::string_view, double) {}
void AudioSource::EveryFrame() {}
void AudioSource::Hidden() {}
void AudioSource::Shown() {}
void AudioSource::Destroyed() {}
