/*
 * Keeps the knob in step with `value`, at once or by a tween of knobAt. As the tween starts from
 * knobAt, a tap during a slide turns the knob back from where it is.
 */
#include "ui/widgets/SliderToggle.h"

#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(SliderToggle)

void SliderToggle::TemplateFilled() {
    Button::TemplateFilled();
    onClick += [this] { OnClickToggle(); };
    MoveKnob(0);
}

void SliderToggle::SetValue(bool on) {
    value = on;
    OnSetToggle(on);
    // The first call sets the opening state without a slide, unless SetValueWithoutNotify has
    // already done so.
    MoveKnob(std::exchange(first, false) ? 0 : 0.15);
}

void SliderToggle::SetValueWithoutNotify(bool on) {
    value = on;
    first = false;
    MoveKnob(0);
}

void SliderToggle::MoveKnob(double seconds) {
    Node* knob = buttonImage->node;
    buttonImage->sprite = buttonSprites.at(value ? 0 : 1);
    Tweens::KillAll(knob);
    if (seconds <= 0) return PlaceKnob(value);
    const auto get = [this] { return knobAt; };
    const auto set = [this](double share) { PlaceKnob(share); };
    Change(knob, get, set, value, seconds).Curve(Ease::OutCirc).Real();
}

void SliderToggle::PlaceKnob(double share) {
    constexpr double kFillShortBy = 5;
    const double track = buttonBg->Size().x, knob = buttonImage->node->Size().x;
    knobAt = share;
    buttonImage->node->position = {(track - knob) * share, 0};
    // With a track of 100 and a knob of 40, the fill grows from 40 to 95 while the knob travels
    // 60.
    buttonBgFill->SetWidth(knob + (track - kFillShortBy - knob) * share);
}
