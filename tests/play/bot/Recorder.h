// Writes what a player would hear to a file: 32-bit floats, one channel, Synth::kRate. `emberwake-loudness FILE` judges
// it.
#pragma once

#include <fstream>
#include <string_view>

#include "engine/scene/Node.h"

class Recorder : public Component {
public:
    static void Start(std::string_view file);
    void AfterFrame() override;

private:
    std::ofstream out;
    double owed = 0;  // samples
};
