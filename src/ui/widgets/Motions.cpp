/*
 * Builds the tweens that screens share. PopIn and StopPulse clear all tweens of the node, SlideUp
 * and Pulse replace only their own earlier run by id, and FadeTo stops nothing. PopIn and FadeTo
 * leave the choice of real time to the caller.
 */
#include "ui/widgets/Motions.h"

#include "engine/base/Random.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"

COMPONENT(PopupBounce)

Tween& PopIn(Node* node, double seconds) {
    Tweens::KillAll(node);
    node->scale = {0, 0, 0};
    return ScaleTo(node, 1, seconds).Curve(Ease::OutBack);
}

Tween& SlideUp(Node* panel) {
    const std::string id = "SlideUp" + std::to_string(panel->id);
    Tweens::Kill(id);
    panel->position = {0, -500};
    const auto get = [panel] { return panel->position.y; };
    // OutBack runs past its end value before settling. Only that part, above 0, is halved: 40
    // becomes 20, while the climb from -500 stays as it is.
    const auto set = [panel](double y) { panel->position.y = y > 0 ? y / 2 : y; };
    return Change(panel, get, set, 0, 0.4).Curve(Ease::OutBack).Real().Id(id);
}

void IdlePulse(Node* node) {
    // Throb waits for the end of PopIn, as both drive the node's scale.
    PopIn(node, 0.3).Delay(Random::Real(0.15, 0.4)).Real().OnEnd([node] { Throb(node).Curve(Ease::Linear); });
}

Tween& Throb(Node* node) { return ScaleTo(node, 1.2, 0.5).Loop(-1, true).Real(); }

void StopPulse(Node* node) {
    Tweens::KillAll(node);
    // A killed tween leaves the node at whatever size it had reached.
    node->scale = {1, 1, 1};
}

void Pulse(Node* node, double scale, double secondsUp, double secondsBack) {
    const std::string id = "pulse" + std::to_string(node->id);
    Tweens::Kill(id);
    Sequence(node).Then(ScaleTo(node, scale, secondsUp)).Then(ScaleTo(node, 1, secondsBack)).Id(id).Real();
}

Tween& FadeTo(Group* group, double alpha, double seconds) {
    const auto get = [group] { return group->alpha; };
    const auto set = [group](double now) { group->alpha = now; };
    return Change(group->node, get, set, alpha, seconds);
}

Tween& FadeTo(Visual* visual, double alpha, double seconds) {
    // The colour holds alpha from 0 to 255, while the tween runs from 0 to 1.
    const auto get = [visual] { return visual->color.a / 255.0; };
    const auto set = [visual](double now) { visual->color = visual->color.WithAlpha(now); };
    return Change(visual->node, get, set, alpha, seconds);
}
