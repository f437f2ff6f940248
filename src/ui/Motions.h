// How windows, panels and badges come onto the screen.
#pragma once

#include "engine/Tween.h"

// Grows from nothing with a small overshoot, in place of the node's other tweens: `PopIn(panel, 0.15).Real();`
Tween& PopIn(Node* node, double seconds);

// Pops in after a short random delay and then throbs, in real time, until the node's tweens are killed.
void IdlePulse(Node* node);

// Pops its node in whenever that is shown, and whenever its window opens.
class PopupBounce : public Component {
public:
    void Bounce() { PopIn(node, 0.125).Real(); }
    void Shown() override { Bounce(); }
};

// Fades its node's group in whenever that is shown.
class PopupFade : public Component {
public:
    void Shown() override;
};
