/*
 * Picks an index by taking the weights off a random draw, one by one, until it falls below zero.
 */
#include "rules/Chance.h"

#include <algorithm>

int Chance::Weighted(std::span<const double> weights) {
    double total = 0;
    for (const double weight : weights) total += std::max(weight, 0.0);
    if (total <= 0) return -1;

    double draw = Random::Real(0, total);
    // Should the draw equal the total, the last weight above 0 stays drawn.
    int drawn = -1;
    for (size_t i = 0; i < weights.size() && draw >= 0; i++) {
        if (weights[i] <= 0) continue;
        drawn = int(i);
        draw -= weights[i];
    }
    return drawn;
}
