/*
 * Spreads one value over a row of sliders, one for each threshold, and puts the marker on the
 * segment that holds the value. The thresholds have to ascend, since each segment starts where the
 * one before it ends.
 */
#include "ui/widgets/StepBar.h"

#include <algorithm>

#include "core/NumberText.h"
#include "engine/scene/Template.h"

COMPONENT(StepBar)

size_t StepBar::Show(std::span<const uint64_t> thresholds, uint64_t value) {
    const std::vector<Slider*> segments = ShowCells(segment, thresholds.size());
    if (segments.empty()) return 0;

    // A value equal to a threshold stays in the segment that ends there: with 100 and 300, a value
    // of 300 passes one and fills segment 1. Beyond the last threshold, the last segment stays
    // current.
    const auto passed = std::ranges::count_if(thresholds, [value](uint64_t threshold) { return threshold < value; });
    const size_t current = std::min(size_t(passed), segments.size() - 1);
    for (size_t i = 0; i < segments.size(); i++) {
        const uint64_t from = i == 0 ? 0 : thresholds[i - 1], to = thresholds[i];
        // With 100 and 300, a value of 150 fills a quarter of segment 1. The two comparisons come
        // first, so the unsigned subtraction can't wrap and the divisor is never zero.
        segments[i]->SetValue(value >= to ? 1 : value <= from ? 0 : double(value - from) / double(to - from));
        segments[i]->handle->SetActive(i == current);
    }
    Node* marker = segments[current]->handle.Get();
    marker->box->pivot.x = segments[current]->Value();  // keeps it off the next segment, which would cover it
    marker->Find("markerText")->Get<Text>()->text = NumberText(value, ",");
    return current;
}
