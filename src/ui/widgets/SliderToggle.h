// An on/off switch whose knob slides along its track: the template ui/SliderToggle.
#pragma once

#include "engine/canvas/Widgets.h"

class SliderToggle : public Button {
public:
    bool Value() const { return value; }
    void SetValue(bool on);  // raises OnSetToggle; the knob slides, except the first time
    void SetValueWithoutNotify(bool on);
    void OnClickToggle() { SetValue(!value); }

    ControlNotice<bool> OnSetToggle;

    bool Toggles() const override { return true; }
    void TemplateFilled() override;
    SCENE(Button, value, buttonSprites, buttonImage, buttonBg, buttonBgFill)

private:
    void MoveKnob(double seconds);
    void PlaceKnob(double share);

    std::vector<Sprite> buttonSprites;  // of the knob: on, off
    Image* buttonImage{};
    Node *buttonBg{}, *buttonBgFill{};
    double knobAt = 0;  // a share of its travel
    bool value = false, first = true;
};
