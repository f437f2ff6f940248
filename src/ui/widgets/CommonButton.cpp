/*
 * Derives the look of a button from its state by way of a list of options. SetState and the end of
 * initialisation both lead to UpdateButton, which copies the matching option's style, icon and
 * text onto the button. Taps go to the one listener that is set.
 */
#include "ui/widgets/CommonButton.h"

#include "core/Lists.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "engine/scene/Template.h"

COMPONENT(CommonButton)

void CommonButton::TemplateFilled() {
    Button::TemplateFilled();
    // Enabled takes over the button's own `style` here, before UpdateButton overwrites it, so that
    // the look can come back after another state.
    if (buttonStateOptions.empty())
        buttonStateOptions = {{State::Enabled, "", style, {}},
                              {State::Disabled, "", "unaffordable", {}},
                              {State::Focused, "", "tabSelected", {}},
                              {State::Positive, "", "good", {}},
                              {State::Negative, "", "danger", {}}};
    for (const ButtonStateOption& option : buttonStateOptions) Theme::Button(option.style);
    onClick += [this] { OnClickButton(); };
}

void CommonButton::Created() {
    // The text needs localized strings, so the first update waits for initialisation.
    WhenInitialized(this, [this] { UpdateButton(); });
}

void CommonButton::SetState(State state) {
    buttonState = state;
    UpdateButton();
}

void CommonButton::SetKey(const std::string& key) {
    for (ButtonStateOption& option : buttonStateOptions) option.key = key;
}

void CommonButton::UpdateButton() {
    const ButtonStateOption* option = FindBy(buttonStateOptions, &ButtonStateOption::state, buttonState);
    if (!option) return;
    style = option->style;
    // An option without an icon leaves the one that an earlier state has set.
    if (option->iconSprite) icon = option->iconSprite;
    if (!option->key.empty()) SetText(ToLocalizedString(option->key));
}

void CommonButton::OnClickButton() {
    if (const auto action = OnEventButton) action();  // a copy: it may put another in its place
}
