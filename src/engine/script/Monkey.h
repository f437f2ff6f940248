// A player without a plan: taps whatever it can reach, twice at times, drags, holds, steers and presses the back key.
#pragma once

#include <cstdint>
#include <random>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"

class Node;

class Monkey {
public:
    // It has dice of its own, so that the game's stay as they would be. It leaves the controls of these names alone.
    Monkey(uint64_t seed, std::vector<std::string> spared) : dice(seed), spared(std::move(spared)) {}
    ~Monkey();  // lets go of everything

    void BeforeFrame();

private:
    void TapControl();
    void Touch(Vec2 point, int finger);
    void Steer();
    bool Spares(const Node* control) const;
    int Below(int end) { return int(dice() % uint64_t(end)); }
    Vec2 AnyPoint();

    std::mt19937_64 dice;
    const std::vector<std::string> spared;
    int framesToWait = 0;
};
