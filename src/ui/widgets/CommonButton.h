// A button whose look follows a state. It takes taps in every state, so that a disabled one can say why it refuses.
#pragma once

#include "engine/canvas/Widgets.h"

class CommonButton : public Button {
public:
    MEMBER_ENUM(State, Enabled, Disabled, Focused, Positive, Negative, None)

    struct ButtonStateOption {
        State state = State::Enabled;
        std::string key;    // of its text; empty: the text stays
        std::string style;  // of the theme
        Sprite iconSprite;  // none: the icon stays
        FIELDS(state, key, style, iconSprite)
    };

    State ButtonState() const { return buttonState; }
    void SetState(State state);
    void SetText(std::string to) { (buttonText ? buttonText->text : text) = std::move(to); }
    void SetKey(const std::string& key);  // for all states; shown by the next UpdateButton
    void UpdateButton();                  // a state without an option keeps the look

    void AddListener(std::function<void()> action) { OnEventButton = std::move(action); }  // in place of the last one
    void OnClickButton();

    void TemplateFilled() override;
    void Created() override;

    // A template that lists none gets the theme's looks, with its own `style` for Enabled.
    std::vector<ButtonStateOption> buttonStateOptions;
    Optional<Text> buttonText;  // in place of the button's own text
    SCENE(Button, buttonStateOptions, buttonState, buttonText)

private:
    State buttonState = State::Enabled;
    std::function<void()> OnEventButton;
};
