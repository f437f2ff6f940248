// Writes what a player would hear to a file, which `emberwake-loudness` judges: 32-bit floats at Synth::kRate.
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
