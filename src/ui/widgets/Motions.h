// The small motions that screens share. `Tweens::KillAll(node)` ends any of them.
#pragma once

#include "engine/scene/Tween.h"

class Group;
class Visual;

// Grows from nothing with a small overshoot, in place of the node's other tweens: `PopIn(panel, 0.15).Real();`
Tween& PopIn(Node* node, double seconds);

// A large panel comes up from below its place. It shoots half as far beyond that as other things, for above lies the
// HUD.
Tween& SlideUp(Node* panel);

// Pops in after a short random delay and then throbs, in real time, until the node's tweens are killed.
void IdlePulse(Node* node);
Tween& Throb(Node* node);    // only the swelling and shrinking
void StopPulse(Node* node);  // back at its full size

// Up to `scale` and back in real time, in place of one that still runs: an icon that a pickup hits.
void Pulse(Node* node, double scale, double secondsUp, double secondsBack);

Tween& FadeTo(Group* group, double alpha, double seconds);
Tween& FadeTo(Visual* visual, double alpha, double seconds);

// Pops its node in whenever that is shown, and whenever its window opens.
class PopupBounce : public Component {
public:
    void Bounce() { PopIn(node, 0.125).Real(); }
    void Shown() override { Bounce(); }
};
