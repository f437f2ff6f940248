// How loud samples at Synth::kRate sound to the ear, in LUFS: by the K-weighting of ITU-R BS.1770.
#pragma once

#include <span>
#include <vector>

namespace Loudness {
double Mean(std::span<const float> samples);
double Loudest(std::span<const float> samples);               // 0.4 seconds of them
std::vector<float> OnAPhone(std::span<const float> samples);  // whose speaker plays little below 300 Hz
}  // namespace Loudness
