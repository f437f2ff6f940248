// Values that change over time, and calls that come later. They run in step 4 of the frame, after the routines; they
// live on while their node is hidden and end silently when it is destroyed, or when the life of a pooled node ends in
// which they were made.
//
//     After(0.5, [] { Begin(); }).Id("enter").Real();
//     MoveTo(panel, {0, -50}, 0.4).Curve(Ease::OutBack).Real();
//     Sequence(icon).Then(ScaleTo(icon, 1.25, 0.05)).Then(ScaleTo(icon, 1, 0.05)).Loop();
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/scene/Node.h"

ENUM(Ease, OutQuad, Linear, InSine, OutSine, InOutSine, OutCubic, InCirc, OutCirc, InBack, OutBack, InExpo)
double Curved(Ease ease, double share);

// A tween begins by itself, in game time, in the step 4 after its making. These calls set it up; each returns it.
class Tween {
public:
    Tween& Real();              // real time: goes on while the time scale is 0
    Tween& Id(std::string id);  // several may share an id; a new one never replaces another
    Tween& Curve(Ease ease);
    Tween& Delay(double seconds);
    Tween& Loop(int times = -1, bool backAndForth = false);  // -1: for ever
    Tween& OnEnd(std::function<void()> call);                // not when it was killed
    Tween& OnUpdate(std::function<void()> call);             // in every frame while it runs, delays included
    Tween& For(Component* owner);  // also ends with this component, or with the life its pooled node has now

    // Only for those made by Sequence.
    Tween& Then(Tween& step);  // after all before it
    Tween& With(Tween& step);  // together with the step before it
    Tween& At(double second, Tween& step);
    Tween& Wait(double seconds);
    Tween& Call(std::function<void()> call);

    struct Data;
    explicit Tween(std::unique_ptr<Data> data);
    ~Tween();
    const std::unique_ptr<Data> data;
};

Tween& After(double seconds, std::function<void()> call);
Tween& Sequence(Node* target = nullptr);
Tween& MoveTo(Node* node, Vec2 position, double seconds);  // its own position (on a canvas: the anchored one)
Tween& MoveXTo(Node* node, double x, double seconds);
Tween& MoveYTo(Node* node, double y, double seconds);
Tween& MoveWorldTo(Node* node, Vec3 place, double seconds);
Tween& JumpTo(Node* node, Vec3 position, double height, double seconds);  // one arc
Tween& ScaleTo(Node* node, double scale, double seconds);                 // all axes
Tween& ScaleXTo(Node* node, double scale, double seconds);
Tween& ScaleYTo(Node* node, double scale, double seconds);
Tween& TurnTo(Node* node, double degrees, double seconds);
Tween& Shake(Node* node, Vec2 strength, double seconds, int perSecond = 10);  // ends where it began
// Any number: from what `get` answers when it starts. `target` is what KillAll and its end go by; may be null.
Tween& Change(Node* target, std::function<double()> get, std::function<void(double)> set, double to, double seconds);
// Anything else: `show` is told the share of the way, from 0 to 1.
Tween& Progress(Node* target, double seconds, std::function<void(double share)> show);

namespace Tweens {
void Kill(std::string_view id);      // where they are, without their end calls
void KillAll(const Node* target);    // of this node
void KillMoves(const Node* target);  // only those that move it
bool Running(std::string_view id);   // or waiting
void Restart(std::string_view id);   // from the beginning of its delay
size_t Count();                      // of all, for tests that look for leaks
void RunFrame();                     // step 4
void Clear();                        // a scene ends: all that belong to no node or component
}  // namespace Tweens
