// An amount beside the icon of its currency: a price, or what the player owns. The template ui/CurrencyBox.
#pragma once

#include <string>

#include "data/player/CurrencyType.h"
#include "engine/canvas/Widgets.h"

bool CanPay(CurrencyType type, uint64_t cost);
Color CostColor(bool canPay);  // of a price's text: white, or red

class CurrencyBox : public Component {
public:
    void UpdateBox(uint64_t value);
    void ShowPrice(uint64_t price);  // in red if the player cannot pay it
    void UpdateIcon();
    void SetCurrencyType(CurrencyType type);  // and shows what the player owns of it

    void TemplateFilled() override { UpdateIcon(); }
    void Created() override;
    void Shown() override { FollowBalance(); }

    CurrencyType currencyType = CurrencyType::GOLD;
    Text* currencyValue{};
    Image* icon{};
    bool playerDataDependency = false;        // it follows the player's balance by itself while it is shown
    bool showPlayerDataAmountSuffix = false;  // "owned/value"
    std::string separator = "/";
    SCENE(Component, currencyType, currencyValue, icon, playerDataDependency, showPlayerDataAmountSuffix, separator)

private:
    void FollowBalance();
    void ShowBalance();
};
