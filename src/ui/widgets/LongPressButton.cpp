#include "ui/widgets/LongPressButton.h"

#include <utility>

#include "engine/base/Clock.h"
#include "engine/scene/Template.h"

COMPONENT(LongPressButton)

static int Grown(int pressCount) {
    static constexpr std::pair<int, int> kSteps[] = {{30, 6},  {60, 5},  {120, 4}, {150, 3},
                                                     {180, 2}, {240, 1}, {500, 0}};
    for (const auto& [upTo, step] : kSteps)
        if (pressCount <= upTo) return pressCount + step + (pressCount + step) / 10;
    return pressCount;
}

void LongPressButton::Pressed(Vec2 screen) {
    CommonButton::Pressed(screen);
    if (!Held()) return;
    pressCount = 0;
    handled = false;
    delay = 0;
    nextStep = Clock::real + LongPressDuration;
    onLongPress();
}

void LongPressButton::Clicked(Vec2 screen) {
    if (!handled) CommonButton::Clicked(screen);
}

// In steps of a sixtieth of a second, so that a slow frame buys as much as those whose place it has taken.
void LongPressButton::EveryFrame() {
    static constexpr double kSame = 1e-6;  // sums of frame times are never exact
    for (; Held() && nextStep <= Clock::real + kSame; nextStep += Clock::kStep) {
        delay -= Clock::kStep * Clock::scale;
        if (delay <= kSame) Repeat();
    }
}

void LongPressButton::Repeat() {
    if (!std::exchange(handled, true)) onHeld();
    delay = interval;
    pressCount = Grown(pressCount);
    // A listener hides or locks the button when there is nothing more to buy.
    for (int left = pressCount / 60 + 1; left > 0 && Active() && interactable; left--) onLongPress();
}
