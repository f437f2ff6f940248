/*
 * Renders a score by adding up its notes in one buffer, sample by sample, and then treating the
 * buffer as a whole. Each note gets a Tone of its own, which renews pitch, brightness and the aim
 * of its loudness every few samples and moves phase and level on at each one. The echo comes next,
 * and the finishing last: it folds the tail of a loop into its start, or fades the end, and then
 * scales to the volume. This order matters, since echoes have to be folded too and the peak is
 * known only after that.
 */
#include "engine/sound/Synth.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>

struct Instrument {
    enum Wave { Sine, Saw, Noise };
    std::string_view name;
    Wave wave = Sine;
    double attack = 0.003;                           // seconds; below 0: that share of the note's length
    double decay = 100;                              // seconds in which it falls to a third
    double release = 0.05;                           // seconds after the note's end
    double overtone = 1, bite = 0, biteDecay = 100;  // a second sine at this multiple bends the first one
    double cutoff = 1;                               // of a saw, as a multiple of its pitch
    double damping = 1.2;                            // of the filter: less lets it ring
    double detune = 0;                               // of a second saw
    double vibrato = 0, vibratoRate = 5.2;           // half tones; a second
    double drop = 0;                                 // half tones above the pitch at which it is struck
};

namespace {

using enum Instrument::Wave;
using Synth::kRate;

constexpr double kTurn = 2 * std::numbers::pi;
constexpr double kEchoSeconds = 0.6;

// Notes keep pointers into this table, which lasts as long as the program.
constexpr Instrument kInstruments[] = {
    {.name = "sine", .attack = 0.01},
    {.name = "pop", .decay = 0.06, .release = 0.03},
    {.name = "harp", .decay = 0.35, .release = 0.35, .bite = 1.4, .biteDecay = 0.15},
    {.name = "wood", .decay = 0.14, .release = 0.15, .overtone = 4, .bite = 1.1, .biteDecay = 0.025},
    {.name = "bell", .decay = 0.4, .release = 0.5, .overtone = 3, .bite = 0.8, .biteDecay = 0.2},
    {.name = "metal", .attack = 0.001, .decay = 0.11, .release = 0.2, .overtone = 2.76, .bite = 1.6, .biteDecay = 0.1},
    {.name = "flute", .attack = 0.04, .decay = 3, .release = 0.12, .bite = 0.55, .vibrato = 0.1},
    {.name = "bass", .attack = 0.006, .decay = 0.7, .release = 0.06, .bite = 1.5, .biteDecay = 0.4},
    {.name = "drum", .attack = 0.001, .decay = 0.11, .release = 0.12, .drop = 20},
    {.name = "zap", .decay = 0.25, .overtone = 1.5, .bite = 2, .vibrato = 3, .vibratoRate = 43},
    {.name = "magic", .attack = -0.3, .release = 0.2, .overtone = 2, .bite = 0.7, .vibrato = 0.7, .vibratoRate = 13},
    {.name = "brass",
     .wave = Saw,
     .attack = 0.025,
     .decay = 1.6,
     .release = 0.1,
     .cutoff = 3.5,
     .detune = 0.002,
     .vibrato = 0.05},
    {.name = "strings", .wave = Saw, .attack = -0.25, .release = 0.45, .cutoff = 3, .detune = 0.005},
    {.name = "growl",
     .wave = Saw,
     .attack = 0.04,
     .decay = 0.6,
     .release = 0.15,
     .cutoff = 7,
     .damping = 0.5,
     .detune = 0.03,
     .vibrato = 1.6,
     .vibratoRate = 29},
    {.name = "hit", .wave = Noise, .attack = 0.001, .decay = 0.045},
    {.name = "blast", .wave = Noise, .decay = 0.28, .release = 0.25},
    {.name = "air", .wave = Noise, .attack = -0.6, .release = 0.12, .damping = 0.45},
};

// The corner of the saw is rounded, or high notes would fold back as whistles.
double SawAt(double phase, double step) {
    // The plain saw jumps from 1 to -1. Within one sample's step on either side of the jump a
    // parabola bends it, so that both sides meet at 0: at the start -1 + 1, at the end 1 - 1.
    const double at = phase - std::floor(phase);
    const double corner = at < step       ? std::pow(1 - at / step, 2)
                          : at > 1 - step ? -std::pow(1 - (1 - at) / step, 2)
                                          : 0;
    return 2 * at - 1 + corner;
}

class Tone {
public:
    // Keeps a reference, so the note must outlive the tone. The noise is seeded from the start
    // time, so a score sounds the same each time it is rendered.
    explicit Tone(const Note& played)
        : note(played), kind(*played.instrument), noise(unsigned(1 + played.start * kRate)) {}

    double Next(double second) {
        constexpr int kSamplesPerChange = 16;
        // The costly functions run once in 16 samples, about every 0.36 ms. The first call gets
        // here too, so step and tuning are set before Wave needs them.
        if (samples++ % kSamplesPerChange == 0) Follow(second, double(kSamplesPerChange) / kRate);
        phase += step;
        level += levelStep / kSamplesPerChange;
        return Wave() * level;
    }

private:
    void Follow(double second, double ahead) {
        // The glide ends with the note, and the release stays on the last pitch. A drum is struck
        // 20 half tones too high; after 0.02 seconds about 7.4 of them are left.
        const double pitch = std::lerp(note.from, note.to, std::min(1.0, second / note.length)) +
                             kind.vibrato * std::sin(kTurn * kind.vibratoRate * second) +
                             kind.drop * std::exp(-second / 0.02);
        // In turns per sample: pitch 69 gives 440 / 44100, about 0.01, and 12 more double it. The
        // limit keeps it below half a turn, beyond which a tone would fold back.
        step = std::min(0.4, 440 * std::exp2((pitch - 69) / 12) / kRate);
        bite = kind.bite * std::exp(-second / kind.biteDecay);
        // The tangent grows without bound towards half of pi; the limit of 0.4 stops it near 3.1.
        tuning = std::tan(std::numbers::pi * std::min(0.4, step * kind.cutoff));
        // Measured from the present level, so rounding errors do not add up. Next spreads the
        // difference over the 16 samples, as a jump would click.
        levelStep = LevelAt(second + ahead) - level;
    }

    double LevelAt(double second) const {
        // With -0.6 a note of half a second takes 0.3 seconds to swell.
        const double attack = kind.attack < 0 ? -kind.attack * note.length : kind.attack;
        // Stays 1 until the note ends and is 0 when the release is over, which is where Render
        // stops. Halfway through the release the square leaves a quarter of the level.
        const double left = std::clamp(1 - (second - note.length) / kind.release, 0.0, 1.0);
        return note.gain * std::min(1.0, second / attack) * std::exp(-second / kind.decay) * left * left;
    }

    double Wave() {
        // The phase is not wrapped to a single turn: with an overtone such as 2.76 the inner sine
        // would jump at each wrap.
        if (kind.wave == Sine) return std::sin(kTurn * phase + bite * std::sin(kTurn * phase * kind.overtone));
        if (kind.wave == Saw)
            return Filter((SawAt(phase, step) + SawAt(phase * (1 + kind.detune) + 0.3, step)) * 0.7).low;
        const double hiss = 2.0 * double(noise()) / double(noise.max()) - 1;
        return Filter(hiss).band * std::sqrt(0.4 * kind.damping / tuning);  // as loud at every pitch
    }

    struct Filtered {
        double low, band;
    };
    Filtered Filter(double sample) {
        // Low and band depend on each other within the same sample, so band is solved for first,
        // hence the division. The divisor is above 1 whatever the tuning. The state is not the
        // output but what the next sample starts from; with a steady input low settles on it and
        // band on 0.
        const double band = (state.band + tuning * (sample - state.low)) / (1 + tuning * (tuning + kind.damping));
        const double low = state.low + tuning * band;
        state = {2 * low - state.low, 2 * band - state.band};
        return {low, band};
    }

    const Note& note;
    const Instrument& kind;
    std::minstd_rand noise;
    int samples = 0;
    double phase = 0, step = 0, bite = 0, tuning = 0, level = 0, levelStep = 0;
    Filtered state{0, 0};
};

size_t SamplesIn(double seconds) { return size_t(std::lround(seconds * kRate)); }
double End(const Note& note) { return note.start + note.length + note.instrument->release; }

// A ring of fixed length, silent at first. Oldest has to be read before Push, which overwrites
// that very sample.
class Delay {
public:
    explicit Delay(size_t length) : line(length) {}
    float Oldest() const { return line[at]; }
    void Push(float sample) {
        line[at] = sample;
        at = (at + 1) % line.size();
    }

private:
    std::vector<float> line;
    size_t at = 0;
};

// A room: a few dull echoes of lengths that share no beat, smeared out.
class Room {
public:
    float Next(float sample) {
        float echo = 0;
        for (Wall& wall : walls) {
            const float back = wall.delay.Oldest();
            // Moves halfway to the returning sample, which takes off the highs. As it is fed back,
            // an echo gets duller with each round, and the factor 0.72 makes it die away.
            wall.dull += (back - wall.dull) * 0.5f;
            wall.delay.Push(sample + wall.dull * 0.72f + 1e-12f);  // never so small that the processor slows down
            echo += back / 4;
        }
        for (Delay& smear : smears) {
            // Feeds part of itself forwards and backwards, with the same 0.6, so all pitches pass
            // equally loud and are only spread in time.
            const float back = smear.Oldest(), passed = echo + back * 0.6f;
            smear.Push(passed);
            echo = back - passed * 0.6f;
        }
        return echo;
    }

private:
    struct Wall {
        Delay delay;
        float dull = 0;
    };
    Wall walls[4] = {{Delay(1423)}, {Delay(1619)}, {Delay(1867)}, {Delay(2111)}};
    Delay smears[2] = {Delay(241), Delay(557)};
};

void Finish(std::vector<float>& samples, const Score& score) {
    const size_t length = SamplesIn(score.Length()), fade = std::min(length, SamplesIn(0.01));
    // With a loop of 8 seconds, what rings at 8.2 is added at 0.2. The remainder also copes with a
    // tail longer than the loop. A clip without a loop instead fades over its last 10 ms, down to
    // 0.
    if (score.loop > 0)
        for (size_t i = length; i < samples.size(); i++) samples[i % length] += samples[i];
    else
        for (size_t i = 0; i < fade; i++) samples[length - 1 - i] *= float(i) / float(fade);
    samples.resize(length);
    // Not 0, so that a silent score is not divided by nothing.
    float peak = 1e-6f;
    for (const float sample : samples) peak = std::max(peak, std::abs(sample));
    for (float& sample : samples) sample *= float(score.volume) / peak;
}

double RingsUntil(const Score& score) {
    double end = score.loop;
    for (const Note& note : score.notes) end = std::max(end, End(note));
    return end + score.echo * kEchoSeconds;
}

}  // namespace

double Score::Length() const { return loop > 0 ? loop : RingsUntil(*this); }

const Instrument* Synth::FindInstrument(std::string_view name) {
    const Instrument* found = std::ranges::find(kInstruments, name, &Instrument::name);
    return found == std::end(kInstruments) ? nullptr : found;
}

std::vector<float> Synth::Render(const Score& score) {
    // RingsUntil is at least the end of each note, and rounding keeps that order, so the notes
    // stay inside the buffer. A loop gets more room for its echoes.
    std::vector<float> samples(SamplesIn(RingsUntil(score) + (score.loop > 0 ? kEchoSeconds : 0)));
    for (const Note& note : score.notes) {
        Tone tone(note);
        for (size_t first = SamplesIn(note.start), end = SamplesIn(End(note)), i = first; i < end; i++)
            samples[i] += float(tone.Next(double(i - first) / kRate));
    }
    // One room for the whole buffer, in order of time, because its walls remember what came
    // before.
    if (score.echo > 0)
        for (Room room; float& sample : samples) sample += room.Next(sample) * float(score.echo);
    Finish(samples, score);
    return samples;
}
