// A bar with one segment for each step of a ladder, however far apart the steps are, and a marker that names the
// player's value. The template ui/StepBar.
#pragma once

#include <cstdint>
#include <span>

#include "engine/canvas/Widgets.h"

class StepBar : public Component {
public:
    // Segment i leads from the threshold before it, or from 0, to threshold i. Answers the one that holds the value.
    size_t Show(std::span<const uint64_t> thresholds, uint64_t value);

private:
    Slider* segment{};  // the others are its clones
    SCENE(Component, segment)
};
