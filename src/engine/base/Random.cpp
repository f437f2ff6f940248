#include "engine/base/Random.h"

#include <random>

// The engine's numbers are the same everywhere; those of the standard distributions are not.
static std::mt19937_64 source{std::random_device{}()};

void Random::Seed(uint64_t seed) { source.seed(seed); }

int Random::Below(int from, int end) {
    if (end <= from) return from;
    const uint64_t range = uint64_t(int64_t(end) - from);
    return int(from + int64_t((source() >> 32) * range >> 32));
}

int Random::Within(int from, int last) {
    if (last <= from) return from;
    const uint64_t range = uint64_t(int64_t(last) - from) + 1;
    return int(from + int64_t((source() >> 32) * range >> 32));
}

double Random::Real(double from, double to) { return from + (to - from) * double(source() >> 11) * 0x1p-53; }

Vec2 Random::InDisc() {
    for (;;) {
        const double x = Real(-1, 1), y = Real(-1, 1);
        if (x * x + y * y <= 1) return {x, y};
    }
}
