// The player's balance of one currency, counting up or down to every new amount. The template ui/CurrencyCounter.
#pragma once

#include "data/player/CurrencyType.h"
#include "engine/Widgets.h"

class CurrencyUIElement : public Component {
public:
    void UpdateCurrencyUI(CurrencyType changed);

    void TemplateFilled() override;
    void Created() override;

    CurrencyType currencyType = CurrencyType::GOLD;
    Text* amount{};
    Optional<Image> icon;
    SCENE(Component, currencyType, amount, icon)

private:
    uint64_t lastAmount = 0;
};
