// A button that repeats while it is held, faster and faster.
#pragma once

#include "ui/widgets/CommonButton.h"

class LongPressButton : public CommonButton {
public:
    ControlNotice<> onLongPress;  // at the press, and with every repeat; a press that repeated ends without a click
    ControlNotice<> onHeld;       // once in a press, when it begins to repeat

    void Pressed(Vec2 screen) override;
    void Clicked(Vec2 screen) override;
    void EveryFrame() override;

    double LongPressDuration = 0.4;  // real seconds until it begins to repeat
    SCENE(CommonButton, LongPressDuration, interval)

private:
    void Repeat();

    double interval = 0.01, delay = 0;  // game seconds between repeats, and until the next
    double nextStep = 0;                // in real time
    int pressCount = 0;
    bool handled = false;
};
