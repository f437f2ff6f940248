// The player's balance of one currency, counting up or down to every new amount. The template ui/CurrencyCounter.
#pragma once

#include "data/player/CurrencyType.h"
#include "engine/canvas/Widgets.h"

class CurrencyUIElement : public Component {
public:
    void UpdateCurrencyUI(CurrencyType changed);

    void TemplateFilled() override;
    void Created() override;

    CurrencyType currencyType = CurrencyType::GOLD;
    Text* amount{};
    Optional<Image> icon;
    int mostDigits = 20;  // that it has room for; a longer amount is shown in millions or billions
    SCENE(Component, currencyType, amount, icon, mostDigits)

private:
    std::string AmountText(uint64_t value) const;
    uint64_t lastAmount = 0;
};
