// A button with a price that greys itself out when the player cannot pay. It spends nothing: its screen does.
// The templates ui/CurrencyButton and, repeating while it is held, ui/CurrencyRepeatButton.
#pragma once

#include <optional>

#include "ui/widgets/CommonButton.h"
#include "ui/widgets/CurrencyBox.h"

class CurrencyButton : public Component {
public:
    // With the state None it is Enabled or Disabled by what the player owns.
    void UpdateButton(uint64_t cost, CommonButton::State state = CommonButton::State::None);
    void UpdateButtonText(std::string text) { commonButton->SetText(std::move(text)); }
    void SetCurrencyType(CurrencyType type) { currencyBox->SetCurrencyType(type); }
    CurrencyType GetCurrencyType() const { return currencyBox->currencyType; }
    CommonButton::State ButtonState() const { return commonButton->ButtonState(); }

    void OnClickSubCurrency();
    void OnClickAddCurrency() { OnEventAddCurrency(*this); }
    ControlNotice<CurrencyButton&> OnEventSubCurrency, OnEventAddCurrency;  // spend, in every state; get more

    void TemplateFilled() override;

    double minDelay = 0;  // game seconds between two presses that count
    CommonButton* commonButton{};
    CurrencyBox* currencyBox{};
    Optional<Button> addButton;
    SCENE(Component, minDelay, commonButton, currencyBox, addButton)

private:
    std::optional<double> lastInteracted;
};
