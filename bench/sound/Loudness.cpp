/*
 * Measures loudness from running sums of squares. Energy sends the samples through two filters in
 * a row and returns the sums, of which Mean takes the last and Loudest the greatest difference
 * across a window; Lufs turns either into decibels. OnAPhone measures nothing itself but returns
 * filtered samples, which a caller can measure in turn.
 */
#include "Loudness.h"

#include <algorithm>
#include <cmath>

#include "engine/sound/Synth.h"

namespace {

// The memory must start at zero for each sound, so the users below work on copies of the
// constants.
struct Filter {
    double b0, b1, b2, a1, a2;
    double first = 0, second = 0;  // what it remembers
    double Next(double in) {
        const double out = b0 * in + first;
        first = b1 * in - a1 * out + second;
        second = b2 * in - a2 * out;
        return out;
    }
};

// All for 44,100 samples a second.
static_assert(Synth::kRate == 44100);
constexpr Filter kHead = {1.53084123, -2.65098000, 1.16907908, -1.66365511, 0.71259543};
constexpr Filter kNoRumble = {1, -2, 1, -1.98916967, 0.98919904};
constexpr Filter kAbove300[] = {{0.94567995, -1.8913599, 0.94567995, -1.92228695, 0.92404424},
                                {1, -2, 1, -1.96602496, 0.96782224}};

// The sum of the weighted squares before each sample, and behind the last one.
std::vector<double> Energy(std::span<const float> samples) {
    std::vector<double> sums = {0};
    Filter head = kHead, noRumble = kNoRumble;
    for (const float sample : samples)
        sums.push_back(sums.back() + std::pow(noRumble.Next(head.Next(double(sample))), 2));
    return sums;
}

// The tiny addend keeps the logarithm finite: silence gives about -120.7. The number of samples
// must not be 0.
double Lufs(double energy, size_t samples) { return -0.691 + 10 * std::log10(energy / double(samples) + 1e-12); }

}  // namespace

double Loudness::Mean(std::span<const float> samples) { return Lufs(Energy(samples).back(), samples.size()); }

double Loudness::Loudest(std::span<const float> samples) {
    constexpr size_t kWindow = size_t(0.4 * Synth::kRate);
    const std::vector<double> sums = Energy(samples);
    // A clip shorter than the window gives all its energy but is still divided by the full 17,640
    // samples, so 0.2 seconds of a steady tone count about 3 dB less.
    double most = sums[std::min(kWindow, samples.size())];
    for (size_t end = kWindow; end < sums.size(); end++) most = std::max(most, sums[end] - sums[end - kWindow]);
    return Lufs(most, kWindow);
}

std::vector<float> Loudness::OnAPhone(std::span<const float> samples) {
    std::vector<float> heard(samples.begin(), samples.end());
    for (Filter filter : kAbove300)
        for (float& sample : heard) sample = float(filter.Next(double(sample)));
    return heard;
}
