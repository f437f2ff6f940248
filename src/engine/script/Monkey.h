// A player without a plan: taps whatever it can reach, twice at times, drags, holds, steers, types and presses the back
// key. It is curious, so that it gets deep into the windows: it prefers the controls that it has tapped least.
#pragma once

#include <cstdint>
#include <map>
#include <random>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/script/Probe.h"

class Monkey {
public:
    // It has dice of its own, so that the game's stay as they would be. It leaves the controls of these names alone.
    Monkey(uint64_t seed, std::vector<std::string> spared) : dice(seed), spared(std::move(spared)) {}
    ~Monkey() { LetGo(); }

    void BeforeFrame();
    void TapControl();  // one of its moves, at once
    static void LetGo();

    std::vector<std::string> waysOut;  // controls of these names it passes over while it is absorbed

private:
    const Probe::Spot& Choose(const std::vector<Probe::Spot>& spots);
    void Touch(Vec2 point, int finger);
    void Steer();
    void Type();
    bool Spares(const Node* control) const;
    int Below(int end) { return int(dice() % uint64_t(end)); }
    Vec2 AnyPoint();

    std::mt19937_64 dice;
    const std::vector<std::string> spared;
    std::map<std::string, int> tapCounts;  // by the control's path
    int framesToWait = 0;
    bool absorbed = false;  // it keeps to the controls, and so seldom leaves a window
};
