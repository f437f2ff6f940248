// The button of a special offer: its price, the one before the discount, and what is saved.
#pragma once

#include <functional>
#include <string>

#include "engine/canvas/Widgets.h"

class PurchaseButton : public Component {
public:
    void AddListener(std::function<void()> action);
    void SetPriceOrigin(std::string text) { priceOrigin->text = std::move(text); }
    void SetPriceCurrent(std::string text) { priceCurrent->text = std::move(text); }
    void SetDescription(std::string text) { butonDesc->text = std::move(text); }
    void SetSaleAmount(std::string text) { saleAmount->text = std::move(text); }

    Button* button{};
    Text *priceOrigin{}, *priceCurrent{}, *butonDesc{}, *saleAmount{};
    Optional<Node> saleTag;
    SCENE(Component, button, priceOrigin, priceCurrent, butonDesc, saleAmount, saleTag)
};
