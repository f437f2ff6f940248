// Turns notes into samples.
#pragma once

#include <string_view>
#include <vector>

struct Instrument;

struct Note {
    const Instrument* instrument;
    double start, length;  // seconds
    double from, to;       // pitches in half tones, 69 being the A of 440 Hz; it glides between them
    double gain;
};

struct Score {
    std::vector<Note> notes;
    double loop = 0;    // above 0: music of this length, whose last tones ring on into its start
    double echo = 0;    // 0 to 1
    double volume = 1;  // of its loudest sample
    double Length() const;
};

namespace Synth {
inline constexpr int kRate = 44100;
const Instrument* FindInstrument(std::string_view name);
std::vector<float> Render(const Score& score);
}  // namespace Synth
