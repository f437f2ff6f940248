// The arithmetic of damage and hit points: 64 bits, held at the ends of the type.
#pragma once

#include <cstdint>

#include "core/Truncate.h"

// In single precision, and cut at once.
inline int64_t Product(int64_t amount, float factor) { return Truncate<int64_t>(float(amount) * factor); }

inline int64_t Sum(int64_t a, int64_t b) {
    int64_t sum;
    return !__builtin_add_overflow(a, b, &sum) ? sum : b > 0 ? INT64_MAX : INT64_MIN;
}

inline int64_t Multiple(int64_t amount, int times) {
    int64_t product;
    return !__builtin_mul_overflow(amount, times, &product) ? product : INT64_MAX;
}
